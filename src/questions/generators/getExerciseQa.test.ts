/*
 * Runs whole exercises through `getExerciseQa`, from the stored config to the finished lists, and
 * checks which generator answers, how many questions come and what they look like. Other parts
 * cover the caller's settings staying untouched, the second stream for twins, first numbers made
 * long enough for subtraction, and giving up on sets that take too long. The last test uses the
 * helper beneath directly, since `qalist` needs answers from a user.
 */
import { countBy } from 'es-toolkit'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { seedRandom } from '@/testing/seedRandom'
import type { ExerciseConfig } from '../types/exerciseConfig'
import { newQa } from '../types/qa'
import { createExerciseHelperFromParams } from './exerciseMaker'
import { getExerciseQa, type SettopicParams } from './getExerciseQa'
import type { RowCounts } from '../formulas/rowLengths'
import type { LevelDrillParams } from '../levels/levelPapers'

// The lengths and patterns below hold for many draws, but a fixed seed makes a failure repeatable.
beforeEach(() => seedRandom())

const size = (digits: number) => ({ digits, frac: '0' })
/**
 * With `isMultiSwitch` the factors trade places from one question to the next, which the generator
 * does by changing these settings. That makes this the sample for tests about copying and carrying
 * on.
 */
const switching: SettopicParams = {
  calc: '乘算',
  multi: {
    mode: 'diy',
    diy: { multiplicand: size(2), multiplier: size(1), isMultiSwitch: true },
  },
}
const dividing: SettopicParams = {
  calc: '除算',
  divis: { mode: 'diy2', diy2: { divisor: size(1), quotient: size(2) } },
}
const sums = { mode: 'plmin', digits: { digit1: 3 } } as const
const assessment: LevelDrillParams = {
  standard: '珠心算等级鉴定(2020)',
  mode: '级别鉴定',
  level: 10,
}

/**
 * The settings are spread last, so a case can replace any default, such as the mode.
 */
const config = (settings: object): ExerciseConfig => ({
  exerciseMode: 'settopic',
  calcType: 'watchheartcal',
  numberOfQuestion: 3,
  ...settings,
})

describe('an exercise', () => {
  // The third entry is the number of questions expected, 3 unless given. A level paper brings its
  // own 30, whatever the config asks for, and a drill without a valid operation gives none, not an
  // error.
  it.each<[object, RegExp, number?]>([
    [{ params: { calc: '加减算', plmin: sums } as SettopicParams }, /^\d( -?\d){2}$/],
    [{ params: { calc: '加减算2', plmin: sums } as SettopicParams }, /^\d( -?\d){2}$/],
    [{ params: switching, exerciseMode: 'drawbead' }, /^\d+ x\d+$/],
    [{ params: dividing }, /^\d+ ÷\d$/],
    [{ params: assessment, exerciseMode: 'leveldrill' }, /^\d( -?\d){3}$/, 30],
    [{ params: assessment, exerciseMode: 'expertdrill' }, /^\d( -?\d){3}$/, 30],
    [{ options: { min: 2, max: 2 }, exerciseMode: 'basic' }, /^\d\d$/],
    [
      {
        options: { plminus: 'plus', plus: { destiny: 5, count: 2, startNumber: 0 } },
        exerciseMode: 'dsjj',
      },
      /^\+5 \+5$/,
    ],
    [
      {
        options: { plminus: 'plus', nType: 'sbz', plus: { start: 1, end: 2, basics: 0 } },
        exerciseMode: 'dbz',
      },
      /^\+1 \+2$/,
    ],
    [{ options: { plminus: 'else' }, exerciseMode: 'dbz' }, /^$/, 0],
  ])('gets its questions: %j', (settings, text, count = 3) => {
    const { questions, answers, ...others } = getExerciseQa(config(settings))
    expect(questions).toHaveLength(count)
    expect(answers).toHaveLength(count)
    for (const question of questions) expect(question.join(' ')).toMatch(text)
    // The other four lists of a question set stay empty, as there is one stream and nobody has
    // answered.
    expect(Object.values(others)).toEqual([[], [], [], []])
  })

  // The first has a known mode but a calculation without an entry, the second a mode without a
  // generator; both lookups end in the same error.
  it.each([{ params: { calc: '开方' } }, { exerciseMode: 'plminusV2' }] as const)(
    'that has no generator is refused: %j',
    (settings) => expect(() => getExerciseQa(config(settings))).toThrow('无效参数'),
  )

  it('keeps its settings, even those that change from question to question', () => {
    const data = config({ params: switching })
    // The copy is taken before the run, because comparing the config with itself would hide a
    // change.
    const before = structuredClone(data)
    const { questions } = getExerciseQa(data)
    expect(questions.map(([one]) => one.length)).toEqual([1, 2, 1])
    expect(data).toEqual(before)
  })
})

describe('two streams', () => {
  const flash = { calcType: 'lightningcal', options: { twins: true } } as const

  it('are two runs, the second going on from the first', () => {
    // Both runs work on one copy of the settings. Three questions leave the factors switched, so
    // the second stream starts with length 2; a new copy for each run would repeat 1, 2, 1.
    const qa = getExerciseQa(config({ ...flash, params: switching }))
    const lengths = [qa.questions, qa.questions1].map((list) => list.map(([one]) => one.length))
    expect(lengths).toEqual([
      [1, 2, 1],
      [2, 1, 2],
    ])
    expect(qa.answers1).toHaveLength(3)
  })

  it('for two heads have the same lengths of rows', () => {
    const options = { min: 2, max: 4, strokes: 8, mode: '1' }
    const qa = getExerciseQa(config({ exerciseMode: 'twins', calcType: 'twins', options }))
    // The sign is removed so that it does not count as a digit. Number-like keys come in ascending
    // order, so equal spreads give equal JSON whatever the order of the rows.
    const spreads = [...qa.questions, ...qa.questions1].map((question) =>
      countBy(question, (row) => row.replace('-', '').length),
    )
    expect(spreads).toHaveLength(6)
    expect(new Set(spreads.map((spread) => JSON.stringify(spread))).size).toBe(1)
  })
})

// Each case subtracts its rows from a first number set to three digits, which is too short for
// them. Two hundred rows of 10 or more, for instance, take away at least 2000.
it.each<[RowCounts, string?]>([
  [{ digit1: 1, digit2: 1, digit3: 1 }],
  [{ digit1: 1, digit2: 1, digit3: 1 }, '加减算2'],
  [{ digit2: 200 }],
  [{ digit9: 2, digit4: 3 }],
  [{ digit12: 200 }],
])(
  'lengthens a first number from which its rows %j can not be taken',
  (digits, calc = '加减算') => {
    const plmin = { mode: 'minus', digits, fdigits: 3, frac: { mode: '0' } }
    const subtracting = { params: { calc, plmin } as SettopicParams, numberOfQuestion: 100 }
    const { questions, answers } = getExerciseQa(config(subtracting))
    expect(questions).toHaveLength(100)
    // A negative answer would have a minus sign and fail the pattern. Comparing the leftovers with
    // an empty list shows the wrong answers when the test fails.
    expect(answers.filter((answer) => !/^\d+$/.test(answer))).toEqual([])

    // Students set it themselves in 画珠训练.
    const drawing = config({ ...subtracting, exerciseMode: 'drawbead' })
    // The same settings are refused in this mode, since `source` lengthens the first number for
    // `settopic` alone.
    expect(() => getExerciseQa(drawing)).toThrow('首笔位数不够大，请把首笔调大')
  },
)

it.each<object>([
  { params: { calc: '加减算', plmin: { ...sums, mode: 'plus' } } as SettopicParams },
  { params: switching },
  { exerciseMode: 'basic', options: { min: 2, max: 2 } },
  { exerciseMode: 'twins', options: { min: 1, max: 2, strokes: 3, mode: '0' } },
])('gives up a set that takes too long: %j', (settings) => {
  let now = 0
  // The clock jumps 10 ms at each reading, so the time limit is reached without waiting for it.
  vi.spyOn(performance, 'now').mockImplementation(() => (now += 10))
  expect(() => getExerciseQa(config({ ...settings, numberOfQuestion: 9999 }))).toThrow(
    '出题失败超过次数限制',
  )
  // Puts the real clock back for the tests that follow.
  vi.restoreAllMocks()
})

it('lists the questions once all are answered', () => {
  const helper = createExerciseHelperFromParams({
    exerciseMode: 'settopic',
    exerciseSubMode: 'divis',
    exerciseParams: dividing.divis,
    exerciseQuantity: 1,
  })
  expect(helper.exercise).toMatchObject(newQa())
  helper.genQA()
  // The second run adds to the first, since quotients are made one by one and joined to the
  // questions already there.
  helper.genQA()
  expect(helper.exercise.questions).toHaveLength(2)
  // Two questions and no user answers: the lengths differ, so listing fails. The method can be
  // passed without its object because it reads `exercise` from the closure.
  expect(helper.qalist).toThrow('题目和答案长度不一致')
  helper.exercise.userAnswers = ['1', '2']
  const [question, answer] = [helper.exercise.questions[1], helper.exercise.answers[1]]
  expect(helper.qalist()[1]).toEqual({ question, answer, userAnswer: '2' })
})
