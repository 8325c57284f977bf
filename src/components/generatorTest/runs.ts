/*
 * Defines the runs behind a developer page for the question generators and writes their results as
 * text. `runExercise` takes an entry of `exerciseRuns`, builds its parameters, generates and logs;
 * whether the questions are shown is left to the caller through `isShown`. The engine runs
 * construct `NewFormulas` directly and return the engines, which the line functions then read.
 * `engineLine` extends `shortLine`, which uses `rowsOf`, so a change to the shorter form shows in
 * the longer one.
 */
import { range } from 'es-toolkit'
import { initFormulasParams } from '@/questions/formulas/formulaExercise'
import { NewFormulas } from '@/questions/formulas/newFormulas'
import { createExerciseHelperFromParams, type Exercise } from '@/questions/generators/exerciseMaker'
import { initDivis, initMulti, initPlminParams } from '@/questions/generators/freshParams'
import type { LevelDrillParams } from '@/questions/levels/levelPapers'

/** What the page lets a developer set. */
export interface TestSettings {
  /** Rows of each length, the shortest first. */
  param2: number[]
  /** The teaching order, from 0. */
  order: number
  digits: number
  strokes: number
  /** The place of the formula in its teaching order, from 1. */
  fIndex: number
}

/**
 * Places count from 1, so this is also the last place.
 */
const FORMULAS = 45

interface ExerciseRun extends Pick<Exercise, 'exerciseMode' | 'exerciseSubMode'> {
  label: string
  /**
   * Called anew for each run; only 级别出题 hands out the same object every time.
   */
  params(): object
  /** Its questions replace those on the page; all are on the console. */
  isShown: boolean
}

const paper: LevelDrillParams = {
  standard: '珠心算等级鉴定(2020)',
  level: 10,
  mode: '级别鉴定',
}

/** Runs of the generators by which the app makes its exercises. */
export const exerciseRuns: readonly ExerciseRun[] = [
  {
    label: '加减算',
    exerciseMode: 'settopic',
    exerciseSubMode: 'plmin',
    params() {
      // `digits` is merged, not replaced: its other entries keep their defaults. The overrides
      // stand after the spreads because later keys win.
      const { digits, ...others } = initPlminParams()
      return { ...others, mode: 'plmin', digits: { ...digits, digit2: 10, digit3: 10 } }
    },
    isShown: true,
  },
  {
    label: '乘算',
    exerciseMode: 'settopic',
    exerciseSubMode: 'multi',
    params() {
      const { diy, ...others } = initMulti('diy')
      // Gives a multiplicand of 2 digits and a multiplier of 1, both with `frac` '0'.
      const [multiplicand, multiplier] = [2, 1].map((digits) => ({ digits, frac: '0' }))
      return { ...others, diy: { ...diy, multiplicand, multiplier } }
    },
    isShown: false,
  },
  {
    label: '除算',
    exerciseMode: 'settopic',
    exerciseSubMode: 'divis',
    params() {
      const { diy1, ...others } = initDivis('diy1')
      // The dividend gets 2 digits and the divisor 1, the shape that the page's test expects.
      const [dividend, divisor] = [2, 1].map((digits) => ({ digits, frac: '0' }))
      return { ...others, diy1: { ...diy1, dividend, divisor } }
    },
    isShown: true,
  },
  {
    label: '口诀出题',
    exerciseMode: 'formulas',
    exerciseSubMode: '',
    params: () => ({
      ...initFormulasParams(),
      formulasSelected: ['0-4下珠'],
      params1: { digits: 2, strokes: 2 },
    }),
    isShown: false,
  },
  {
    label: '级别出题',
    exerciseMode: 'leveldrill',
    exerciseSubMode: '',
    params: () => paper,
    isShown: true,
  },
]

export function runExercise({ exerciseMode, exerciseSubMode, params }: ExerciseRun) {
  const { exercise, genQA } = createExerciseHelperFromParams({
    exerciseMode,
    exerciseSubMode,
    exerciseParams: params(),
    exerciseQuantity: 10,
  })
  // Must come before the exercise is read: the log and the caller both take its questions from
  // here on.
  genQA()
  console.info(exercise.questions, exercise.answers)
  return exercise
}

interface EngineRun {
  label: string
  make(settings: TestSettings): NewFormulas[]
}

/**
 * Takes only two fields, so full settings and a bare pair both fit. `as const` keeps `type` the
 * literal 1 instead of widening it to number.
 */
const alike = ({ strokes, digits }: Pick<TestSettings, 'strokes' | 'digits'>) =>
  ({ type: 1, strokes, digits }) as const

/** Runs of the engine that makes sums for a formula. */
export const engineRuns = {
  param2Formulas: {
    label: '单测参数2',
    // The same settings go into ten separate engines; the numbers of the range are not used.
    make: ({ order, fIndex, param2 }) =>
      range(10).map(() => new NewFormulas(order, fIndex, { type: 2, param2 })),
  },
  singleFormulas: {
    label: '单测口诀',
    make: (settings) =>
      range(10).map(() => new NewFormulas(settings.order, settings.fIndex, alike(settings))),
  },
  allFormulas: {
    label: '重新初始化',
    // `range` leaves out its end, hence the + 1: the places run from 1 to 45.
    make: (settings) =>
      range(1, FORMULAS + 1).map(
        (place) => new NewFormulas(settings.order, place, alike(settings)),
      ),
  },
} satisfies Record<string, EngineRun>

/** Direct moves with rows of so many digits. */
export const directRuns = (digits: number) =>
  [1, 2, 3].map((place) => new NewFormulas(0, place, alike({ strokes: 15, digits })))

/** Engines that only show what they start from. Rows counted by length come in a new order each time. */
export const newSetUps = () => [
  ...range(1, 5).map((place) => new NewFormulas(0, place, alike({ strokes: 4, digits: 2 }))),
  new NewFormulas(1, 7, alike({ strokes: 8, digits: 4 })),
  new NewFormulas(0, 3, { type: 2, param2: [1, 1, 2, 1, 1, 1] }),
  new NewFormulas(0, 7, { type: 2, param2: [2, 3, 4, 1, 1, 1] }),
  ...[11, FORMULAS].map(
    (place) => new NewFormulas(0, place, { type: 2, param2: [2, 3, 7, 1, 1, 1, 2, 2, 2, 2] }),
  ),
]

/**
 * Joined with commas: rows of 12, 5 and -3 become `12,5,-3`.
 */
export const rowsOf = ({ strokeResult }: NewFormulas) => strokeResult.map(({ num }) => num).join()

export const shortLine = (engine: NewFormulas) =>
  `${engine.lesson.mainFormulas.name}: ${rowsOf(engine)} 重生:${engine.regenerateCount}` +
  ` 展题:${engine.displayCount} 结果: ${engine.result}`

/**
 * `displayDigit` counts from 0 but is written from 1, without separators: 0, 2 and 1 become `132`.
 */
export const engineLine = (engine: NewFormulas) =>
  `${shortLine(engine)} 位置:${engine.strokeResult.map(({ displayDigit }) => displayDigit + 1).join('')}` +
  ` 数值分布:${engine.numberCounter.join('')}`

const names = (rules: NewFormulas['lesson']['formulasSequence']) =>
  rules.map(({ name }) => name).join()

/**
 * Reads only what the engine starts from, not its rows or result.
 */
export function setUpLines({ lesson, strokeSettings }: NewFormulas) {
  // An entry with `d` 3, `p` [1, 2] and `n` [-1] becomes `3(1,2,-1)`. An absent entry passes
  // through `&&` and leaves an empty place between the commas.
  const numbers = Object.values(lesson.availableNumbers).map(
    (entry) => entry && `${entry.d}(${[...entry.p, ...entry.n].join()})`,
  )
  // Here `displayDigit` keeps its count from 0, unlike in `engineLine`.
  const rows = strokeSettings.map(
    ({ digitsQuantity, type, displayDigit }) => `[${digitsQuantity},${type},${displayDigit}]`,
  )
  return [
    `formulasSequence:${names(lesson.formulasSequence)}`,
    `availableFormulasSequence:${names(lesson.availableFormulasSequence)}`,
    `availableNumbers:${numbers.join()}`,
    `strokeSettings:${rows.join()}`,
  ]
}
