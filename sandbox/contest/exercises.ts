/*
 * Holds the fixed list of exercises from which contest and training papers are made, each with a
 * practice mode and its options. `MODES` is derived from that list and names each mode once, in
 * order of first appearance, so a second variant of a mode adds none. The trainings take their ids
 * from the positions in `MODES`, so a new mode in the middle of the list shifts the ids after it.
 * `exercisesOf` picks by mode and keeps the list's order; 'lightningcal' alone gives two
 * exercises.
 */
import { uniq } from 'es-toolkit'
import type { CalcType } from '../../src/questions/types/calcTypes'
import type { ExerciseConfig } from '../../src/questions/types/exerciseConfig'

export interface Exercise extends ExerciseConfig {
  title: string
  /**
   * Required here, though optional in the base type, so that code using an exercise need not check
   * for it.
   */
  options: NonNullable<ExerciseConfig['options']>
}

const flash = { disturb: 'none', stayduration: 1, duration: 0.5, rollupduration: 8 }
/**
 * Three exercises hold this very object, not copies, so changing it at run time would change them
 * all.
 */
const rolling = { rollupdirect: 'column', rollupduration: 8, columnRow: 'column', imagestrokes: 0 }
const heard = { speechspeed: 2, duration: 1, isHideQuestion: true, columnRow: 'row' }

/** Those of all papers. Each practice mode among them gets a training of its own. */
const exercises: readonly Exercise[] = [
  {
    title: '看数写数',
    calcType: 'timer',
    exerciseMode: 'basic',
    options: { min: 3, max: 4, duration: 1.5 },
  },
  {
    title: '看珠写数',
    calcType: 'kanzhuxieshu',
    exerciseMode: 'basic',
    options: { min: 2, max: 3, duration: 2, isFlicker: true, graph: 'cherry' },
  },
  {
    title: '听数写数',
    calcType: 'tingshuxieshu',
    exerciseMode: 'basic',
    options: { min: 2, max: 3, readTopicMode: 'join', speed: 2 },
  },
  {
    title: '听数拨珠',
    calcType: 'tingshubozhu',
    exerciseMode: 'basic',
    options: { min: 2, max: 2, readTopicMode: 'single', speed: 2, duration: 2, duboqu: true },
  },
  {
    title: '闪电算',
    calcType: 'lightningcal',
    exerciseMode: 'plminus',
    options: {
      ...flash,
      speedControl: true,
      speedControlParam: 'stayduration',
      staydurationList: [0.5, 1, 1.5],
    },
  },
  {
    title: '闪电算 · 一脑双算',
    calcType: 'lightningcal',
    exerciseMode: 'plminus',
    options: { ...flash, twins: true },
  },
  { title: '看心算', calcType: 'watchheartcal', exerciseMode: 'plminus', options: rolling },
  {
    title: '看心算 · 乘算',
    calcType: 'watchheartcal',
    exerciseMode: 'multidrill',
    options: rolling,
  },
  { title: '马拉松', calcType: 'marathon', exerciseMode: 'plminus', options: rolling },
  {
    title: '看珠算 · 除算',
    calcType: 'watchbeadcal',
    exerciseMode: 'dividedrill',
    options: { columnRow: 'row' },
  },
  {
    title: '听心算',
    calcType: 'listenheartcal',
    exerciseMode: 'plminus',
    options: {
      ...heard,
      speedControl: true,
      speedControlParam: 'speechspeed',
      speechspeedList: [1, 2, 3],
    },
  },
  {
    title: '听心算 · 乘算',
    calcType: 'listenheartcal',
    exerciseMode: 'multidrill',
    options: heard,
  },
]

/** The practice modes that papers use. */
export const MODES: readonly CalcType[] = uniq(exercises.map(({ calcType }) => calcType))

/** What a paper of these modes is made of. */
export const exercisesOf = (modes: readonly CalcType[] = MODES) =>
  exercises.filter(({ calcType }) => modes.includes(calcType))
