/*
 * Checks what single generated items become under each exercise source: the question rows, the
 * answer and the record that goes with them. Tests build a config with `played`, pass it with an
 * item to `questionsOf` and match the result, which covers the dispatch by source and the
 * converter behind it together. Sums are also tested directly through `calcAnswer`. For quotients
 * the record goes on through `parseQaData`, since the line in the result lists is derived from it.
 */
import { expect, it } from 'vitest'
import { decimal } from '@/utils/decimal'
import { parseQaData } from '../answerText'
import type { ExerciseConfig, ExerciseMode, ExerciseParams } from '../types/exerciseConfig'
import type { CalcType } from '../types/calcTypes'
import { calcAnswer } from './sums'
import { questionsOf } from './questionsOf'

const played = (
  exerciseMode: ExerciseMode,
  params?: ExerciseParams,
  calcType: CalcType = 'watchheartcal',
): ExerciseConfig => ({ exerciseMode, calcType, params })

// Where the third value is undefined, the default parameter steps in and any string passes as the
// format. The 30-digit sum would lose digits as a floating-point number, and "-8.00" has to keep
// its zeros in the format though the answer is a plain 0.
it.each([
  [['12', '-5', '7.5'], '14.5', '12-5+7.5='],
  [['0.1', '0.2'], '0.3', '0.1+0.2='],
  [['5', '+3', '-8.00'], '0', '5+3-8.00='],
  [['3', '-7'], '-4', '3-7='],
  [['123456789012345678901234567890', '1'], '123456789012345678901234567891', undefined],
  [['5', 'x'], 'NaN', undefined],
  [[], '0', ''],
])('adds %j up to %s', (rows, a, f = expect.any(String)) => {
  expect(calcAnswer(rows)).toEqual({ a, f })
})

it.each<[ExerciseMode, CalcType, number]>([
  ['plminusV2', 'lightningcal', 2],
  ['plminus', 'watchheartcal', 2],
  ['plminus', 'watchbeadcal', 2],
  ['plminus', 'marathon', 1],
  ['plminus', 'listenheartcal', 1],
  ['leveldrill', 'lightningcal', 2],
  ['leveldrillV2', 'marathon', 2],
  ['leveldrill', 'watchheartcal', 1],
  ['leveldrill', 'watchbeadcal', 1],
])('plays a pair of a %s exercise in %s as %i', (exerciseMode, calcType, count) => {
  // The level sources need `spacial` to find a converter; 1 leads them to sums.
  const config = played(exerciseMode, { data: { spacial: 1 } }, calcType)
  const made = questionsOf({ list: [1, 2], difficult: [10, -20] }, config)
  const easier = { question: ['1', '2'], answer: '3' }
  const harder = { question: ['10', '-20'], answer: '-10' }

  expect(made).toMatchObject(count === 2 ? [easier, harder] : [harder])
  // Where only the harder half is asked, the easier one travels along in its record as `contrast`.
  // The harder half comes last in both cases, so `at(-1)` finds it.
  const contrast = count === 2 ? {} : { ...easier, format: '1+2=' }
  expect(made.at(-1)?.info).toMatchObject({ format: '10-20=', contrast })

  // Without a harder half the easier one is asked alone, whatever the mode would do with a pair.
  expect(questionsOf({ list: [1, 2], difficult: null }, config)).toMatchObject([easier])
  expect(questionsOf({ list: [1, 2], difficult: [] }, config)).toMatchObject([easier])
})

/**
 * 1200 is long enough to show that the format gets thousands separators while the question rows
 * stay without them.
 */
const times = { multiplier: 8, multiplicand: 1200, product: 9600, answer: 9600 }
const fill = { apiParams: { isFill: true } }

it.each<[string, ExerciseParams, object, string[], string, object]>([
  ['1位数乘', {}, {}, ['8', 'x1200'], '9600', { format: '8x1,200=', isFill: false }],
  [
    '九九口诀',
    fill,
    { multiplier: '', answer: 8 },
    ['8', 'x1200'],
    '8',
    { isFill: true, format: '( )x1,200=9,600', fillCol: { o: '8', key: 'o', fs: '( )' } },
  ],
  [
    '九九口诀',
    fill,
    { multiplicand: null, answer: 1200 },
    ['8', 'x1200'],
    '1200',
    { isFill: true, format: '8x( )=9,600', fillCol: { t: '1200', key: 't', fs: '( )' } },
  ],
  [
    '九九口诀',
    fill,
    { product: '' },
    ['8', 'x1200'],
    '9600',
    { isFill: true, format: '8x1,200=', fillCol: { tt: '9600', key: 'tt', fs: '' } },
  ],
  ['九九口诀', fill, {}, ['8', 'x1200'], '9600', { isFill: false, fillCol: { key: '' } }],
  [
    '错位相加',
    {},
    { topic: ['16', '24'] },
    ['8', 'x1200'],
    '9600',
    { isDislocation: true, disCol: ['16', '24'] },
  ],
  ['错位相加', {}, { topic: null }, ['8', 'x1200'], '9600', { isDislocation: true, disCol: [] }],
  [
    '本个后进',
    {},
    { thisNumber: 0, behindNumber: '6' },
    ['8', 'x1200'],
    '9600',
    { isAnsCol: true, ansCol: ['0', '6'] },
  ],
  [
    '本个后进',
    {},
    { thisNumber: 4, behindNumber: null },
    ['8', 'x1200'],
    '9600',
    { isAnsCol: false },
  ],
  ['constructor', {}, {}, ['8', 'x1200'], '9600', { isFill: false }],
])('makes a product of the kind %s: %#', (calsName, params, fields, question, answer, info) => {
  const config = played('multidrillV2', { calsName, ...params })
  // The expected record of a case is laid over what all products share. `toMatchObject` ignores
  // fields that are not listed, so a case names just what its kind changes.
  const shown = { type: 'multi', symbol: 'x', ...info }
  expect(questionsOf({ ...times, ...fields }, config)).toMatchObject([
    { question, answer, info: shown },
  ])
})

it.each([
  ['577429.244', '667956.376', 4],
  ['577429.244', '667956.376', 0],
  ['98765432.1234', '12345678.9876', 1],
  ['1.25', '0.1', 2],
])('keeps of %s x %s %i decimals, and no digit that the server has lost', (one, other, places) => {
  const exact = decimal(one).times(other)
  const right = places > 0 ? exact.toDecimalPlaces(places) : exact
  const item = { multiplier: one, multiplicand: other, product: exact.toNumber() }
  const config = played('multidrillV2', {
    calsName: '乘算综合',
    apiParams: { answerDecimalCount: places },
  })
  // The answer is sent once as a number, which may have lost its last digits, and once written out
  // in full. Both have to come out as the same text.
  const answers = [right.toNumber(), right.toFixed()].map(
    (answer) => questionsOf({ ...item, answer }, config)[0].answer,
  )
  expect(answers).toEqual([right.toFixed(), right.toFixed()])
})

// The exact 1.5 x 1.15 is 1.725, so with two decimals 1.72 is about 0.005 away, within the
// tolerance, and becomes 1.73; 1.7 is 0.025 away and stays. For 59÷7, 8.42 is more than 0.008 off
// and stays too. In the long product the tolerance is relative: about 3.9 at 3.9e15, enough to
// bridge the missing 0.48. 59÷0 has no finite value to correct towards.
it.each([
  ['1.5x1.15', 2, '1.72', '1.73'],
  ['1.5x1.15', 2, 1.73, '1.73'],
  ['1.5x1.15', 2, '1.7', '1.7'],
  ['1.5x1.15', 2, '1.725', '1.725'],
  ['1.5x1.15', 0, '1.7249999999999999', '1.725'],
  ['12.5x0.2', 2, '2.50', '2.50'],
  ['68391115.2x57633832.6', 4, 3941642084764116, '3941642084764115.52'],
  ['1.15÷2', 2, '0.57', '0.58'],
  ['59÷7', 2, '8.43', '8.43'],
  ['59÷7', 2, '8.42', '8.42'],
  ['59÷7', 0, 8.428571428571429, '8.428571428571429'],
  ['59÷0', 2, '0', '0'],
])('tells of %s with %i decimals what a server means by %j', (line, places, given, answer) => {
  const isProduct = line.includes('x')
  const [one, other] = line.split(/[x÷]/)
  const item = isProduct
    ? { multiplier: one, multiplicand: other, product: given, answer: given }
    : { dividend: one, divisor: other, quotient: given }
  // Products read `answerDecimalCount` and quotients `answer_decimal`, so setting both lets one
  // config serve either.
  const config = played(isProduct ? 'multidrillV2' : 'dividedrillV2', {
    calsName: isProduct ? '乘算综合' : '除算综合',
    apiParams: { answerDecimalCount: places, answer_decimal: places },
  })
  expect(questionsOf(item, config)[0].answer).toBe(answer)
})

/** 59 ÷ 7: the kind, further fields, the answer, the line that the result lists show, the record. */
it.each<[string, object, string, string, object]>([
  ['1位数除', { remainder: 3 }, '8', '59÷7=', { isRemainderBtn: false }],
  ['有余除算', { remainder: 3 }, '8......3', '59÷7=', { isRemainderBtn: true }],
  ['有余除算', { remainder: 0 }, '8......0', '59÷7=', { isRemainderBtn: true }],
  ['有余除算', { remainder: null }, '8', '59÷7=', { isRemainderBtn: false }],
  ['九九填空', { type: 'bcs' }, '59', '( )÷7=8', { format: '( )÷7=8' }],
  ['九九填空', { type: 's', remainder: 3 }, '8', '59÷7=( )......3', { format: '59÷7=' }],
  ['有余填空', { type: 'cs', remainder: 3 }, '7', '59÷( )=8......3', { format: '59÷( )=8......3' }],
  ['有余填空', { type: 's', remainder: 3 }, '8', '59÷7=( )......3', { format: '59÷7=( )......3' }],
  ['有余填空', { type: 's', remainder: null }, '8', '59÷7=( )', { format: '59÷7=( )' }],
  ['有余填空', { type: 'toString' }, '8', '59÷7=', { isFill: false }],
  ['错位相减', { lines: [59, -56], remainder: 3 }, '3', '59÷7=', { disCol: ['59', '-56'] }],
  ['错位相减', { lines: null }, '8', '59÷7=', { isDislocation: true, disCol: [] }],
  ['除算综合', { answer_str: '8.43' }, '8.43', '59÷7=', {}],
  ['除算综合', { answer_str: null }, '8', '59÷7=', {}],
])('makes a quotient of the kind %s: %#', (calsName, fields, answer, text, record) => {
  const item = { dividend: 59, divisor: 7, quotient: 8, ...fields }
  const [{ question, info, ...made }] = questionsOf(item, played('dividedrill', { calsName }))
  expect(made.answer).toBe(answer)
  expect(info).toMatchObject({ type: 'divis', symbol: '÷', ...record })
  // The answer is passed as both the given and the right one, so the status must be correct. The
  // text may differ from the record's format: 九九填空 with type "s" stores "59÷7=" but is listed as
  // "59÷7=( )......3".
  expect(parseQaData(question, answer, answer, info)).toMatchObject({ text, status: 'correct' })
})

// Kind 0 adds, 2 multiplies and 3 divides. The two long products arrive with digits lost to
// floating point and must come back exact. The text '2' finds no converter, because the kinds are
// looked up in a Map, which tells it from the number 2.
it.each([
  [0, { list: [1, '-2'] }, [{ question: ['1', '-2'], answer: '-1' }]],
  [2, { list: [12, 3], product: 36, answer: 36 }, [{ question: ['12', 'x3'], answer: '36' }]],
  [
    2,
    { list: [123456789012, 1234567890123], answer: Number('152415787531905209728476') },
    [{ answer: '152415787531905209728476' }],
  ],
  [
    2,
    { list: [1234567890, 9876543210], answer: String(1234567890 * 9876543210) },
    [{ answer: '12193263111263526900' }],
  ],
  [3, { list: [7, 2], answer: 3.5 }, [{ question: ['7', '÷2'], answer: '3.5' }]],
  ['2' as never, { list: [12, 3], product: 36, answer: 36 }, []],
])('reads the level items of kind %j', (spacial, item, made) => {
  expect(questionsOf(item, played('leveldrill', { data: { spacial } }))).toMatchObject(made)
})

it('makes nothing of a source or a level that it does not know', () => {
  // `valueOf` exists on every plain object, so this fails if the lookup ever accepts inherited
  // names.
  expect(questionsOf({ list: [1] }, played('valueOf' as ExerciseMode))).toEqual([])
  expect(questionsOf({ list: [1] }, played('leveldrill', {}))).toEqual([])
})
