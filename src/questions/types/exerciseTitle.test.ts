/*
 * Checks the title made from an exercise's config. The parts of its source come first, then the
 * display mode and the mark for two streams, which both need a source of calculations.
 */
import { expect, it } from 'vitest'
import type { ExerciseConfig } from './exerciseConfig'
import { getExerciseTitle } from './exerciseTitle'

/**
 * Has no effect on the `dbz` and `plminus` rows below, as neither is a source of calculations.
 */
const twins = { twins: true }
/**
 * The level is text here and a number in the 能手鉴定 row; both get 级 added.
 */
const paper = { mode: '级别鉴定', level: '10' }

it.each<[string, ExerciseConfig]>([
  [
    '综合题型 · 加减算 · 闪电算 · 一脑双算',
    {
      exerciseMode: 'settopic',
      calcType: 'lightningcal',
      params: { calc: '加减算' },
      options: twins,
    },
  ],
  [
    '能手出题 · 能手鉴定 · 8级 · 看珠算',
    {
      exerciseMode: 'expertdrill',
      calcType: 'watchbeadcal',
      params: { mode: '能手鉴定', level: 8 },
    },
  ],
  [
    '级别训练 · 级别鉴定 · 10级 · 马拉松',
    {
      exerciseMode: 'leveldrillV2',
      calcType: 'marathon',
      params: { apiParams: { data: paper } },
      options: twins,
    },
  ],
  ['基本功 · 看数写数', { exerciseMode: 'basic', calcType: 'timer' }],
  ['一脑双算', { exerciseMode: 'twins', calcType: 'twins' }],
  ['闪电算', { exerciseMode: 'dbz', calcType: 'lightningcal', options: twins }],
  ['口诀训练', { exerciseMode: 'formulasV2', calcType: 'timer' }],
  ['', { exerciseMode: 'plminus', calcType: 'lightningcal', options: twins }],
])('names an exercise %s', (title, config) => {
  expect(getExerciseTitle(config)).toBe(title)
})
