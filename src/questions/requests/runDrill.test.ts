/*
 * Runs saved drills from request to questions, with the network call replaced by a mock. A test
 * first sets the reply with `answerWith`, then runs a family's function, and then looks at the
 * questions made or at the bodies recorded by the mock. The cases cover the address, the count
 * asked for with one and two streams, the reading of answers, and replies that are missing or
 * broken.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { parseQaData } from '../answerText'
import type { CalcType } from '../types/calcTypes'
import type { DrillBody } from '../types/drillRequest'
import type { ExerciseConfig, ExerciseMode } from '../types/exerciseConfig'
import { request } from '@/utils/request'
import { getDividedrillV2Qa } from './dividedrillV2'
import { genLevldrillParams, getLeveldrillV2Qa } from './leveldrillV2'
import { getMultidrillV2Qa } from './multidrillV2'
import { getPlminusV2Qa } from './plminusV2'
import type { FrontEndTraits } from '@/utils/host'
import { hostWith } from '@/testing/hostWith'

// Vitest moves this call above the imports, so the drills imported here get the mock too.
vi.mock('@/utils/request', () => ({ request: vi.fn() }))

const openAs = (terminal: FrontEndTraits['terminal']) => hostWith({}, { terminal })

beforeEach(() => {
  // Drops the replies and recorded calls of the test before; `posted` and the checks for no
  // request depend on it.
  vi.mocked(request).mockReset()
  // This base ends in a slash and the next one does not; the expected addresses have a single
  // slash in both cases.
  vi.stubEnv('APP_BASE_API_3', 'https://drills/')
  vi.stubEnv('APP_BASE_API_4', 'https://levels')
  openAs('student')
})

/**
 * Each request of a test gets this same reply, so a drill that asks twice receives the same items
 * twice.
 */
const answerWith = (data: unknown) => vi.mocked(request).mockResolvedValue({ code: 0, data })
const posted = () => vi.mocked(request).mock.calls.map(([{ data }]) => data as DrillBody)

/**
 * 'lightningcal' stands for two streams here, and 'marathon' for one.
 */
const drill = (
  exerciseMode: ExerciseMode,
  apiName: string,
  apiParams: DrillBody,
  calcType: CalcType = 'marathon',
): ExerciseConfig => ({
  exerciseMode,
  calcType,
  options: { twins: calcType === 'lightningcal' },
  params: { calsName: '', apiName, apiParams },
})

const levelQuestion = (result: number) => ({
  outputs: { expressionDisplay: ['12', '-5'], result },
})
const quotient = { dividend: 8, divisor: 2, quotient: 4 }
const product = { multiplier: 8, multiplicand: 2, product: 16, answer: 16 }

// The replies keep their items under different fields: `process`, `list`, `topic` and `top_ic`.
// Each item holds an 8, which must turn up in the question.
it.each([
  [getPlminusV2Qa, 'plminusV2', 'fixedLoopApi', 'addSubtract/fixedLoop', 'process', { list: [8] }],
  [
    getMultidrillV2Qa,
    'multidrillV2',
    'placeMultipliApi',
    'testMultiplication/placeMultipli',
    'list',
    product,
  ],
  [
    getDividedrillV2Qa,
    'dividedrillV2',
    'appraiserApi',
    'division/generate_appraiser',
    'topic',
    quotient,
  ],
  [
    getDividedrillV2Qa,
    'dividedrillV2',
    'oneDigitDivisionApi',
    'division/one_digit_division',
    'top_ic',
    quotient,
  ],
] as const)('%o runs a drill of %s', async (run, mode, apiName, path, field, item) => {
  answerWith({ [field]: [item], statistics: [1] })
  const body = { number: 15 }
  const qa = await run(drill(mode, apiName, body))

  expect(request).toHaveBeenCalledWith({
    url: `https://drills/student/${path}`,
    method: 'POST',
    data: body,
  })
  expect(qa.questions).toEqual([expect.arrayContaining(['8'])])
  expect(qa.statistics).toEqual([1])
  // The terminal is changed between two runs, so the path has to be chosen anew on each run.
  openAs('teacher')
  await run(drill(mode, apiName, body))
  expect(vi.mocked(request).mock.lastCall?.[0].url).toBe(`https://drills/classroomv2/${path}`)
})

it('says in its line when a division asks for the remainder', async () => {
  // 7 × 1294 = 9058, which leaves 1. With a remainder the quotient is shown and the 1 is asked
  // for; with null the quotient itself is the answer.
  const item = { dividend: 9059, divisor: 7, quotient: 1294, remainder: 1, lines: [9059, -7] }
  answerWith({ top_ic: [item, { ...item, remainder: null }] })
  const config = drill('dividedrillV2', 'dislocationMinusApi', {})
  config.params!.calsName = '错位相减'
  const { questions, answers, qaInfo } = await getDividedrillV2Qa(config)
  expect(answers).toEqual(['1', '1294'])
  const lines = answers.map((answer, at) => parseQaData(questions[at], answer, answer, qaInfo![at]))
  expect(lines.map(({ text }) => text)).toEqual(['9,059÷7=1,294......( )', '9,059÷7='])
})

it('asks for twice the questions of two streams, every time anew', async () => {
  // Seven items are dealt in turn: the even ones to the first stream, the odd ones to the second,
  // which ends up one short.
  answerWith({ process: Array.from({ length: 7 }, (_, index) => ({ list: [index] })) })
  const config = drill('plminusV2', 'comprehensiveApi', { number: 4 }, 'lightningcal')
  await getPlminusV2Qa(config)
  // The second run of the same config must ask for 8 again. If doubling changed the saved body, it
  // would ask for 16.
  const { answers, answers1 } = await getPlminusV2Qa(config)
  expect(posted()).toEqual([{ number: 8 }, { number: 8 }])
  expect([answers, answers1]).toEqual([
    ['0', '2', '4', '6'],
    ['1', '3', '5'],
  ])
})

const paper = { standard: '', level: '10', spacial: [], issueSetId: 10 }
const level = (mode: '级别鉴定' | '级别专项', calcType: CalcType = 'lightningcal') => {
  const settings = { modecfgParams: { mode: '闪电算' }, data: { ...paper, mode } }
  const { apiName, apiParams } = genLevldrillParams(4, settings)
  return drill('leveldrillV2', apiName, apiParams, calcType)
}
const asked = () => posted().map(({ modecfgParams }) => modecfgParams)

it('asks for a level paper twice, and for twice the questions of a practice', async () => {
  // The result 0 is left out, so two replies give 7, 9, 8, 7, 9, 8. Dealt in turn, that is 7, 8, 9
  // and 9, 7, 8.
  const questions = [levelQuestion(7), levelQuestion(0), levelQuestion(9), levelQuestion(8)]
  answerWith(questions)
  expect(await getLeveldrillV2Qa(level('级别鉴定'))).toMatchObject({
    answers: ['7', '8', '9'],
    answers1: ['9', '7', '8'],
  })
  // A paper keeps its number of questions and is asked for twice instead.
  const four = { mode: '闪电算', numberOfQuestion: 4 }
  expect(asked()).toEqual([four, four])
  expect(vi.mocked(request).mock.lastCall?.[0].url).toBe('https://levels/core/gen')

  const practice = level('级别专项')
  await getLeveldrillV2Qa(practice)
  // Three usable questions from one reply stay together in the first stream, and the second is
  // empty.
  const odd = await getLeveldrillV2Qa(practice)
  expect(odd).toMatchObject({ answers: ['7', '9', '8'], answers1: [] })
  const eight = { ...four, numberOfQuestion: 8 }
  expect(asked().slice(2)).toEqual([eight, eight])

  // With one stream the paper is asked for once; `slice(4)` skips the four requests made above.
  await getLeveldrillV2Qa(level('级别鉴定', 'marathon'))
  expect(asked().slice(4)).toEqual([four])
})

it('shows a level question by its operators', async () => {
  const operators = ['x', 'x', 'x'].map((s) => ({ s }))
  // The operator of the first row is dropped, so 'x12' is shown as '12'. The item with no rows at
  // all gives no question.
  const product = { expressionDisplay: ['x12', 'x3', 'x2'], result: 72, expressionData: operators }
  answerWith([levelQuestion(7), { outputs: product }, { outputs: { result: 5 } }])
  const { questions, qaInfo } = await getLeveldrillV2Qa(level('级别鉴定', 'marathon'))
  expect(questions).toEqual([
    ['12', '-5'],
    ['12', 'x3', 'x2'],
  ])
  expect(qaInfo).toMatchObject([
    { type: 'plminus', format: '12-5=' },
    { type: 'multi', symbol: 'x', format: '12x3x2=' },
  ])
})

// Each row has the expression, the result received and the answer expected. 0.74 × 0.25 is 0.185,
// so a received 0.18 becomes 0.19; 1.15 ÷ 2 is 0.575 and becomes 0.58. A whole 4 for 4.5 stays,
// and so does 0.17 for 0.175 in the row with a sum. A text with a remainder is kept as it is.
it.each([
  ['x0.74 x0.25', 0.18, '0.19'],
  ['1.15 ÷2', '0.57', '0.58'],
  // A third of it is no finite decimal, the answer is.
  ['0.1 ÷3 x0.15', 0.01, '0.01'],
  ['15 ÷7', 2.143, '2.143'],
  ['9 ÷2', 4, '4'],
  ['0.5 x0.15 +0.1', 0.17, '0.17'],
  ['59 ÷7', '8......3', '8......3'],
])('reads the answer to the level question %s from %j', async (rows, result, answer) => {
  answerWith([{ outputs: { expressionDisplay: rows.split(' '), result } }])
  expect((await getLeveldrillV2Qa(level('级别专项', 'marathon'))).answers).toEqual([answer])
})

// The first name belongs to the multiplication drill. The second is inherited by every plain
// object, so the lookup must accept own entries only.
it.each(['jiujiuFormulaApi', 'toString', ''])('runs no request named "%s"', async (apiName) => {
  const failure = getPlminusV2Qa(drill('plminusV2', apiName, { number: 4 }))
  await expect(failure).rejects.toThrow('【加减综合】系统内部数据传递错误')
  expect(request).not.toHaveBeenCalled()
})

const runSums = () => getPlminusV2Qa(drill('plminusV2', 'comprehensiveApi', { number: 4 }))

it('names a missing setting', async () => {
  vi.stubEnv('APP_BASE_API_3', '')
  await expect(runSums()).rejects.toThrow('APP_BASE_API_3')
  expect(request).not.toHaveBeenCalled()
})

// Neither a wrong type nor a missing list may throw: both families give an empty set.
it.each([undefined, null, '<html></html>', {}, { process: null }, { process: {} }, []])(
  'finds no questions in a reply without any: %j',
  async (data) => {
    answerWith(data)
    expect((await runSums()).questions).toEqual([])
    expect((await getLeveldrillV2Qa(level('级别鉴定'))).questions).toEqual([])
  },
)

it('leaves out broken items', async () => {
  // One bad number spoils its whole item: `[1, null]` gives no question, not a shorter one.
  const broken = [null, 7, 'x', {}, { list: null }, { list: [] }, { list: [1, null] }]
  answerWith({ process: [...broken, { list: [5, -2] }] })
  expect((await runSums()).questions).toEqual([['5', '-2']])

  const bad = [null, {}, { outputs: null }, { outputs: { expressionDisplay: 5, result: 5 } }]
  answerWith([...bad, levelQuestion(7)])
  expect((await getLeveldrillV2Qa(level('级别专项', 'marathon'))).answers).toEqual(['7'])
})
