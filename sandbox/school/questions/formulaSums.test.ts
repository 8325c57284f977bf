/*
 * Plays formula drills from the form's settings to the finished questions, then checks the rows by
 * replaying them rod by rod. Settings go through genFormulasParams and playDrill with the request
 * module replaced, and moves splits the rows of a question into single digit changes that the
 * expectations can match. The rows are drawn at random, so the tests assert what must hold for
 * every question instead of fixed numbers.
 */
import { chunk } from 'es-toolkit'
import { expect, it, vi } from 'vitest'
import { techniqueOf } from '../../../src/questions/formulas/beads'
import { genFormulasParams } from '../../../src/questions/requests/formulasV2'
import type { FormulasV2Params, FormulaTag } from '../../../src/questions/requests/formulasV2Params'
import { playDrill } from './playDrill'

// Vitest hoists this call above the imports, so modules that import the request helper get the
// replacement from the start.
vi.mock('@/utils/request', () => import('./testRequest'))

/**
 * Even, so that the comparison test can split the questions into full pairs.
 */
const COUNT = 20

const tag = (parentLabel: string, label = parentLabel): FormulaTag => ({
  parentLabel,
  label,
  parentName: '',
  name: '',
})

const settings = (tags: FormulaTag[], changes: Partial<FormulasV2Params>): FormulasV2Params => ({
  formulaType: 'new',
  order: 0,
  formulasBaseGroup: [],
  selectedGroup: { name: '', label: [], group: [] },
  tags,
  index: 0,
  digits: 2,
  strokes: 2,
  param2: { digit2: 2 },
  multiSort: 2,
  advance: false,
  contrast: false,
  sameNum: 0,
  ...changes,
})

const play = (tags: FormulaTag[], changes: Partial<FormulasV2Params> = {}) =>
  playDrill('formulasV2', '口诀训练', genFormulasParams(COUNT, settings(tags, changes)))

/** All digits that the rows add or take, with what their rod and the next higher one show. */
function moves(rows: string[]) {
  let result = 0
  return rows.flatMap((row) => {
    const digits = row.replace('-', '')
    return Array.from(digits, (digit, index) => {
      const value = 10 ** (digits.length - 1 - index)
      const change = Number(digit) * (row.startsWith('-') ? -1 : 1)
      const rod = Math.floor(result / value) % 10
      const above = Math.floor(result / value / 10) % 10
      // The sum grows digit by digit from the highest place, so a lower digit already sees what
      // the higher ones did. After 45, the row 17 first adds 1 to a rod showing 4, which makes 55,
      // then adds 7 to a rod showing 5 with 5 above it.
      result += change * value
      return { change, above, technique: change ? techniqueOf(rod, change) : undefined }
    })
  })
}

/** The formula, further settings, and what at least one move of every question is like. */
it.each<[FormulaTag, Partial<FormulasV2Params>, Partial<ReturnType<typeof moves>[number]>]>([
  [tag('09b', '04b'), {}, { technique: 'direct' }],
  [tag('09b', '+6'), {}, { technique: 'direct', change: 6 }],
  [tag('09b', '-9'), { digits: 3 }, { technique: 'direct', change: -9 }],
  [tag('5p', '+1'), { order: 3 }, { technique: 'five', change: 1 }],
  [
    tag('5m', '-4'),
    { index: 1, param2: { digit1: 3, digit3: 2 } },
    { technique: 'five', change: -4 },
  ],
  [tag('10m', '-3'), { strokes: 6 }, { technique: 'ten', change: -3 }],
  [tag('69p', '+8'), { order: 5 }, { technique: 'sixToNine', change: 8 }],
  [tag('4050p'), { strokes: 5 }, { above: 4 }],
])('practises a formula: %j %j', async (chosen, changes, move) => {
  const made = await play([chosen], changes)
  expect(made).toHaveLength(COUNT)
  // One matching move in each question is enough. A digit 0 has no technique, so it can't satisfy
  // a case that names one.
  for (const { rows } of made) expect(moves(rows)).toContainEqual(expect.objectContaining(move))
})

it('gives rows of the lengths and in the order that were set', async () => {
  // Each key names a row length and its value how many rows have it: two of 1 digit, one of 2 and
  // one of 4, which reads 1124 with the shortest first.
  const param2 = { digit1: 2, digit2: 1, digit4: 1 }
  const changes = { index: 1, param2, advance: true } as const
  const lengths = async (multiSort: number) => {
    const made = await play([tag('10p', '+9'), tag('10p', '+8')], { ...changes, multiSort })
    return made.map(({ rows }) => rows.map((row) => row.replace('-', '').length).join(''))
  }
  expect(new Set(await lengths(3))).toEqual(new Set(['1124']))
  expect(new Set(await lengths(4))).toEqual(new Set(['4211']))
  expect((await lengths(2)).every((each) => each.startsWith('4'))).toBe(true)
})

it('repeats digits, and whole questions to compare', async () => {
  const made = await play([tag('5p', '+3')], { advance: true, contrast: true, digits: 3 })
  const questions = made.map(({ rows }) => rows.join())
  for (const [one, other] of chunk(questions, 2)) expect(other).toBe(one)
  // The backreference demands three equal digits in each row, as in 444 or -333.
  expect(questions.join()).toMatch(/^(-?(\d)\2\2,?)+$/)
})

it('refuses a formula for which the rows are too short', async () => {
  await expect(play([tag('90100p')], { digits: 1 })).rejects.toThrow('出不了所选口诀的题')
  await expect(play([tag('5p', '+1')], { index: 1, param2: { digit3: 1 } })).rejects.toThrow(
    '至少设置2笔',
  )
})
