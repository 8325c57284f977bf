/*
 * Plays a saved record of each listed exercise mode through makeExercise, then checks how it
 * fails. Requests are answered by a mock, so no test needs a network. The records at the top are
 * shared: the first test runs them all, a second just those of the formulas, and the failure tests
 * bend single ones. Because they are shared, makeExercise must not change what it is given, and
 * the first test checks that as well.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { seedRandom } from '@/testing/seedRandom'
import { hostWith } from '@/testing/hostWith'
import { request } from '@/utils/request'
import { ServerFailure } from '@/utils/serverFailure'
import { formulasOrder } from './formulas/drillOrders'
import { drawQuestions } from './formulas/drawQuestions'
import { makeExercise } from './makeExercise'
import { jiujiuFillGap } from './requests/dividedrillV2'
import { genFormulasParams } from './requests/formulasV2'
import { freshDividedrill } from '@/drills/dividedrillV2/settings'
import { freshMultidrill } from '@/drills/multidrillV2/settings'
import { freshPlminus } from '@/drills/plminusV2/settings'
import { genLevldrillParams } from './requests/leveldrillV2'
import { jiujiuFormula } from './requests/multidrillV2'
import { comprehensive } from './requests/plminusV2'
import type { SavedExercise } from './savedExercise'

// Spying keeps the real drawing of questions in place, so a test can replace the result of a
// single call and leave the rest as they are.
vi.mock('./formulas/drawQuestions', { spy: true })
vi.mock('@/utils/request', () => ({ request: vi.fn() }))

/** What the services answer, whatever is asked. */
const generated = {
  process: [{ list: [12, -5] }],
  list: [{ multiplier: 8, multiplicand: 2, product: 16, answer: 16 }],
  topic: [{ dividend: 8, divisor: 2, quotient: 4, type: 'cs' }],
}
/**
 * The level service answers with a list of question sets, the others with one object; the mock
 * below tells them apart by the start of the address.
 */
const levelSet = [{ outputs: { expressionDisplay: ['12', '-5'], result: 7 } }]

beforeEach(() => {
  seedRandom()
  vi.stubEnv('APP_BASE_API_3', 'https://drills')
  vi.stubEnv('APP_BASE_API_4', 'https://levels')
  hostWith({}, { terminal: 'student' })
  // Set again before every test, because the last test makes all requests fail and that would
  // otherwise carry over.
  vi.mocked(request).mockImplementation(async ({ url }) => ({
    code: 0,
    data: url?.startsWith('https://levels') ? levelSet : generated,
  }))
})

/**
 * Common to all records; the modes add their own `params` or `options`.
 */
const asked = { calcType: 'watchheartcal', numberOfQuestion: 2 } as const
const size = (digits: number) => ({ digits, frac: '0' })

/** The factors change places before every question. */
const settopic: SavedExercise = {
  ...asked,
  exerciseMode: 'settopic',
  params: {
    calc: '乘算',
    multi: {
      mode: 'diy',
      diy: { multiplicand: size(2), multiplier: size(1), isMultiSwitch: true },
    },
  },
}
const plminusV2: SavedExercise = {
  ...asked,
  exerciseMode: 'plminusV2',
  params: { calsName: '均匀题型', ...comprehensive(1, 2, freshPlminus()) },
}

const { name, label, formulas } = formulasOrder[0][0]
/**
 * The list of formulas is copied, so the group does not share its array with the table of
 * formulas.
 */
const group = { name, label, group: [...formulas] }
const onDevice = genFormulasParams(2, {
  formulaType: 'old',
  order: 0,
  formulasBaseGroup: [group],
  selectedGroup: group,
  tags: [{ ...formulas[0], parentName: name, parentLabel: label[0] }],
  index: 0,
  digits: 1,
  strokes: 3,
  param2: {},
  multiSort: 1,
  advance: false,
  contrast: false,
  sameNum: 0,
})

/**
 * Several records hold nested lists and objects on purpose, as these are what a shallow copy would
 * still share. The kinds of special training are such a case: specialTraining sorts the list it
 * gets in place.
 */
const records: SavedExercise[] = [
  settopic,
  {
    ...asked,
    exerciseMode: 'drawbead',
    params: { calc: '加减算', plmin: { mode: 'plus', digits: { digit1: 3 } } },
  },
  {
    ...asked,
    exerciseMode: 'formulas',
    params: {
      mode: 'param1',
      formulasGroup: name,
      formulasSelected: [formulas[0].name],
      params1: { digits: 1, strokes: 3 },
      params2: {},
      sameNum: 0,
      order: 0,
    },
  },
  {
    ...asked,
    exerciseMode: 'leveldrill',
    // The kinds are put into the order of the paper.
    params: {
      standard: '珠心算等级鉴定(2020)',
      mode: '级别专项',
      level: 6,
      spacial: ['divis', 'multi'],
    },
  },
  {
    ...asked,
    exerciseMode: 'expertdrill',
    params: { standard: '新少儿能手鉴定', mode: '能手鉴定', level: 8 },
  },
  { ...asked, exerciseMode: 'basic', options: { min: 1, max: 3 } },
  {
    ...asked,
    exerciseMode: 'dbz',
    options: { plminus: 'plus', nType: 'sbz', plus: { start: 1, end: 5, basics: 0 } },
  },
  {
    ...asked,
    exerciseMode: 'dsjj',
    options: { plminus: 'plus', plus: { destiny: 25, count: 3, startNumber: 0 } },
  },
  { ...asked, exerciseMode: 'twins', options: { min: 1, max: 2, strokes: 3, mode: '0' } },
  { ...asked, exerciseMode: 'formulasV2', params: { calsName: '口诀训练', ...onDevice } },
  plminusV2,
  {
    ...asked,
    exerciseMode: 'multidrillV2',
    params: { calsName: '九九口诀', ...jiujiuFormula(2, freshMultidrill()) },
  },
  {
    ...asked,
    exerciseMode: 'dividedrillV2',
    params: { calsName: '九九填空', ...jiujiuFillGap(2, freshDividedrill()) },
  },
  {
    ...asked,
    exerciseMode: 'leveldrillV2',
    params: {
      calsName: '级别鉴定',
      ...genLevldrillParams(2, {
        modecfgParams: {},
        data: { standard: '', mode: '级别鉴定', level: '10', spacial: [], issueSetId: 10 },
      }),
    },
  },
]

it.each(records)('plays $exerciseMode, and leaves the record as it is', async (record) => {
  // A deep copy, taken first, since a changed record would otherwise be compared with itself.
  const before = structuredClone(record)
  const { qa, title, data } = await makeExercise(record)

  expect(qa.questions.length).toBeGreaterThan(0)
  expect(qa.answers).toHaveLength(qa.questions.length)
  expect(title).not.toBe('')
  // Compares both at once: the record is unchanged, and the returned data has the same content.
  expect([record, data]).toEqual([before, before])
  // Equal content is not enough: the data must be another object, so that later changes to it do
  // not replace fields of the record.
  expect(data).not.toBe(record)
})

// Picks the two formula modes, `formulas` and `formulasV2`, from the shared records.
it.each(records.filter(({ exerciseMode }) => exerciseMode.startsWith('formulas')))(
  'names the formulas that gave no question, and keeps them out of the set: $exerciseMode',
  async (record) => {
    const made = [{ questions: [1, 4], sum: 5 }]
    // Two formulas are reported missing although one question was made, so the exercise still
    // succeeds and has to carry a notice.
    vi.mocked(drawQuestions).mockReturnValueOnce({ made, missing: ['50退40', '100退90'] })
    const { notice, qa } = await makeExercise(record)
    // Each name stands in its own quotation marks, with nothing between them, at the start of the
    // notice.
    expect(notice).toMatch(/^“50退40”“100退90”/)
    expect(qa).not.toHaveProperty('missing')
  },
)

/** Settings of the formula drill whose questions the device makes. */
const formulasWith = (fields: object) => ({
  ...asked,
  exerciseMode: 'formulasV2',
  params: { ...onDevice, apiParams: { ...onDevice.apiParams, ...fields } },
})
/**
 * The spread is shallow: a `digits` passed in replaces the default of two rows altogether and is
 * not merged with it.
 */
const sumsWith = (plmin: object) => ({
  ...settopic,
  params: { calc: '加减算2', plmin: { mode: 'plus', digits: { digit2: 2 }, ...plmin } },
})

// Each case has one huge number in a different place: the count, digits, a range, decimals, rows
// or formula settings. Two of them are text, so a check of numbers alone would let them through,
// and one is negative, so its size counts and not just its upper end.
it.each([
  { ...settopic, numberOfQuestion: 1e9 },
  { ...asked, exerciseMode: 'basic', options: { min: 1, max: '1000000000' } },
  {
    ...asked,
    exerciseMode: 'dbz',
    options: { plminus: 'plus', nType: 'sbz', plus: { start: -1e9, end: 5, basics: 0 } },
  },
  sumsWith({ frac: { mode: '1000000000' } }),
  sumsWith({ digits: { digit2: 1e9 } }),
  formulasWith({ digits: 1e9, sameNum: 1 }),
  formulasWith({ param2: [1, 1e9] }),
])('refuses a size that would keep the device busy for ever: %j', async (record) => {
  await expect(makeExercise(record as SavedExercise)).rejects.toThrow('无效参数')
})

const NONE = '没有生成题目，请调整设置后再试'

// The first two have a mode that is not known, which is an invalid parameter. The others lack
// something to draw from, such as a count of 0, a calculation without its settings or no record at
// all, and they share the general message.
it.each([
  ['无效参数', { ...settopic, exerciseMode: 'quiz' }],
  ['无效参数', { ...settopic, exerciseMode: 'plminus' }],
  [NONE, { ...settopic, numberOfQuestion: 0 }],
  [NONE, { ...settopic, params: { calc: '除算' } }],
  [NONE, { ...asked, exerciseMode: 'dsjj', options: { plminus: 'plus', plus: { count: 3 } } }],
  [NONE, null],
])('says why there is no exercise: %s', async (reason, record) => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // An Error object has the whole message compared; a plain string would match a part of it.
  await expect(makeExercise(record as SavedExercise)).rejects.toThrow(new Error(reason))
})

// A message of the service is kept if it was already told. The bare "Error" with code 500 says
// nothing to a user and gives way to the general message, and a lost connection has its own text
// even though it was told.
it.each([
  ['参数错误', new ServerFailure('参数错误', { code: 1, told: true })],
  [NONE, new ServerFailure('Error', { code: 500 })],
  ['网络连接失败，请稍后再试', new ServerFailure('Network Error', { isLost: true, told: true })],
])('keeps what is known of a failed request: %s', async (message, failure) => {
  vi.mocked(request).mockRejectedValue(failure)
  // The fields are read from the failure itself, so the new error must carry the same values, also
  // where a case sets none.
  const { code, told, isLost } = failure
  await expect(makeExercise(plminusV2)).rejects.toMatchObject({ message, code, told, isLost })
})
