/*
 * Checks how the settings of the three drill forms become request bodies, without sending
 * anything. The first table calls one builder per row, on default settings or on settings changed
 * for that row, and compares the endpoint name and the body. The second table and the last test
 * cover settings that a builder must refuse, with the text of the failure. Expected values that a
 * row does not set itself come from the default settings, so a change of those defaults shows up
 * here too.
 */
import { expect, it } from 'vitest'
import type { DrillRequest } from '../types/drillRequest'
import * as divis from './dividedrillV2'
import { freshDividedrill } from '@/drills/dividedrillV2/settings'
import { freshMultidrill } from '@/drills/multidrillV2/settings'
import { freshPlminus } from '@/drills/plminusV2/settings'
import * as multi from './multidrillV2'
import * as plmin from './plminusV2'

/** Fresh settings with a change. */
const changed =
  <Settings>(fresh: () => Settings) =>
  (change: (settings: Settings) => void = () => {}) => {
    // Asks `fresh` on each call instead of keeping one record, because `change` alters the record
    // it is given.
    const settings = fresh()
    change(settings)
    return settings
  }
const sums = changed(freshPlminus)
const products = changed(freshMultidrill)
const quotients = changed(freshDividedrill)

/**
 * Numbers on purpose: the multiplication form holds its digits as texts, and `toEqual` tells '1'
 * from 1, so the conversion is checked as well.
 */
const ONE_TO_NINE = [1, 2, 3, 4, 5, 6, 7, 8, 9]
/**
 * The place of a count gives its length: `strokes(3, 2, 1)` means three rows of one digit, two of
 * two digits and one of three.
 */
const strokes = (...counts: number[]) =>
  counts.map((few_strokes, place) => ({ few_digits: place + 1, few_strokes }))
const flags = { big: 1, small: 1, zero: 1, no_zero: 0, random: 0 }

/** The kind of question, its request, and the body without the settings that it carries. */
it.each<[string, Omit<DrillRequest, 'calsName'>, string, object]>([
  [
    '均匀题型',
    plmin.comprehensive(1, 15, sums()),
    'comprehensiveApi',
    {
      number: 15,
      uniform_random: 1,
      question_type: 1,
      sort: 2,
      multiple_gear: [1],
      basic_advanced: false,
      several: [0, 2, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0],
    },
  ],
  [
    '随机题型',
    plmin.comprehensive(
      2,
      15,
      sums(({ random }) => {
        // The twelfth length is the last one, so the 7 must end up at the end of the twelve counts
        // in `several`.
        random.digits.digit12 = 7
        random.mode = 3
        random.multiNum = 5
        random.advance = true
      }),
    ),
    'comprehensiveApi',
    {
      number: 15,
      uniform_random: 2,
      question_type: 3,
      sort: 2,
      multiple_gear: [5],
      basic_advanced: true,
      several: [0, 2, 0, 0, 0, 0, 0, 0, 0, 0, 0, 7],
    },
  ],
  [
    '小数训练',
    plmin.smallTraining(
      15,
      sums(({ decimal }) => Object.assign(decimal, { mindigits: 0, maxdigits: 2, decimal: 3 })),
    ),
    'smallTrainingApi',
    {
      number: 15,
      question_type: 1,
      sort: 2,
      uniform_random: 1,
      num_min: 0,
      num_max: 2,
      num_total: 1,
      radix_point: 3,
      basic_advanced: false,
      digits_strokes: strokes(1, 1),
    },
  ],
  [
    '易错易混',
    plmin.easyWrongMix(
      15,
      sums(({ fallibleMix }) => Object.assign(fallibleMix, { option: 3, pattern: 2 })),
    ),
    'easyWrongMixApi',
    {
      many_less_ten: 2,
      number: 15,
      sort: 2,
      question_type: 3,
      num_min: 1,
      num_max: 3,
      num_total: 6,
      basic_advanced: false,
      digits_strokes: strokes(3, 2, 1),
    },
  ],
  [
    '易错易混, 易混动珠',
    plmin.easyWrongMix(
      15,
      sums(({ fallibleMix }) => Object.assign(fallibleMix, { option: 4, group: [2, 5] })),
    ),
    'easyMixBeadsApi',
    { number: 15, strokes_num: 2, type: 1, groups_and: [2, 5] },
  ],
  [
    '扩位提速',
    plmin.increaseSpeed(
      15,
      sums(({ extendDigit }) => Object.assign(extendDigit, { maxdigits: 1, addNum: 4 })),
    ),
    'increaseSpeedApi',
    {
      number: 15,
      sort: 2,
      identical: false,
      question_type: 1,
      add_number: 4,
      how_many: 2,
      num_min: 1,
      num_max: 1,
      num_total: 5,
      digits_strokes: [],
    },
  ],
  [
    '扩位提速, 定数循环',
    plmin.increaseSpeed(
      15,
      sums(({ extendDigit }) => Object.assign(extendDigit, { option: 4, array: ['12', '345'] })),
    ),
    'fixedLoopApi',
    { number: 15, question_type: 1, num_array: '12,345', loop_count: 1, type: 1 },
  ],
  [
    '九九口诀',
    multi.jiujiuFormula(15, products()),
    'jiujiuFormulaApi',
    { totalCount: 15, formula: ONE_TO_NINE, isFill: false, fillValue: ['multiplier'] },
  ],
  [
    '错位相加',
    multi.dislocationAdd(15, products()),
    'dislocationAddApi',
    {
      totalCount: 15,
      formula: ONE_TO_NINE,
      questionType: 1,
      questionCount: 3,
      placeCount: 3,
      penCount: 2,
    },
  ],
  [
    '1位乘2位',
    multi.oneMultipliTwo(15, products()),
    'oneMultipliTwoApi',
    { totalCount: 15, formula: ONE_TO_NINE, carryType: 1 },
  ],
  [
    '1位数乘',
    multi.placeMultipli(1, 15, products()),
    'placeMultipliApi',
    {
      totalCount: 15,
      formula: ONE_TO_NINE,
      multiplierCount: 2,
      keepZero: 1,
      zeroCount: 1,
      placeType: 1,
    },
  ],
  [
    '2位数乘',
    multi.placeMultipli(2, 15, products()),
    'placeMultipliApi',
    {
      totalCount: 15,
      formula: [...ONE_TO_NINE, 0],
      multiplierCount: 2,
      keepZero: 1,
      zeroCount: 1,
      placeType: 2,
    },
  ],
  [
    '乘算综合',
    multi.synthesisMultipli(
      15,
      products(({ multiSynthesis }) => {
        // The names cross over: this factor of 5 digits is expected in `multiplierConfig`, and the
        // one of 2 digits in `multiplicandConfig`. The sizes differ so that a mix-up would fail.
        multiSynthesis.multiplicand = { digits: 5, frac: 1, type: 3 }
        multiSynthesis.multiplier = { digits: 2, frac: 0, type: 2 }
        multiSynthesis.alternate = true
        // Four is the largest number of decimals accepted for the answer; the table of refusals
        // tries 5.
        multiSynthesis.answerRetain = 4
      }),
    ),
    'synthesisMultipliApi',
    {
      totalCount: 15,
      multiplierConfig: { numberCount: 5, decimalCount: 1, keepZero: 3, zeroCount: 1 },
      multiplicandConfig: { numberCount: 2, decimalCount: 0, keepZero: 2, zeroCount: 1 },
      answerDecimalCount: 4,
      isInterchange: true,
    },
  ],
  [
    '本个后进',
    multi.behindMultipli(15, products()),
    'behindMultipliApi',
    { totalCount: 15, formula: [2, 4, 5, 8], multiplierCount: 3, keepZero: 3, zeroCount: 0 },
  ],
  [
    '单积一口清',
    multi.onetick(15, products()),
    'placeMultipliApi',
    {
      totalCount: 15,
      formula: [2, 5],
      multiplierCount: 3,
      keepZero: 3,
      zeroCount: 2,
      placeType: 1,
    },
  ],
  [
    '九九填空',
    divis.jiujiuFillGap(15, quotients()),
    'jiujiuFillGapApi',
    {
      question_count: 15,
      counting_options: ONE_TO_NINE,
      filling_options: ['bcs', 'cs', 's'],
    },
  ],
  [
    '有余填空',
    divis.fillInRemainder(
      15,
      quotients(({ remainderFill }) => {
        // A single digit, given as text, must arrive as the number 7.
        remainderFill.formulas = ['7']
        remainderFill.fill = ['s']
      }),
    ),
    'fillInRemainderApi',
    { question_count: 15, counting_options: [7], filling_options: ['s'] },
  ],
  [
    '估商训练',
    divis.appraiser(
      15,
      quotients(({ guessfisrtquotient }) => {
        // Emptying one group and choosing a single entry of the other shows that `options` names
        // each flag, with 0 for what is not chosen. The setting `csgs1` becomes the flag `csgs_1`.
        guessfisrtquotient.type1 = []
        guessfisrtquotient.type2 = ['csgs1']
      }),
    ),
    'appraiserApi',
    {
      question_count: 15,
      bcs_count: 2,
      cs_count: 2,
      options: { big: 0, small: 0, csgs: 0, csgs_1: 1, csgs_2: 0 },
    },
  ],
  [
    '错位相减',
    divis.dislocationMinus(
      15,
      quotients(({ offsideMinus }) => Object.assign(offsideMinus, { type: 2, cStrokes: 9 })),
    ),
    'dislocationMinusApi',
    { question_count: 15, model: 2, line_count: 9, cs_count: 2, cs_list: ONE_TO_NINE },
  ],
  [
    '1位数除, 模式二',
    divis.oneDigitDivision(
      15,
      quotients(({ oneDigitDivide }) => {
        // Mode 2 takes its values from `diy2`, so the changes below go there: divisor '3' becomes
        // `cs_list` [3], and 'noZero' sets `no_zero` while `zero` and `random` stay 0.
        oneDigitDivide.mode = 2
        Object.assign(oneDigitDivide.diy2, { divisor: ['3'], type1: ['small'], type2: 'noZero' })
      }),
    ),
    'oneDigitDivisionApi',
    {
      question_count: 15,
      model: 2,
      bcs_count: 3,
      quotient: 2,
      cs_list: [3],
      options: { big: 0, small: 1, zero: 0, no_zero: 1, random: 0 },
    },
  ],
  [
    '多位数除',
    divis.multiDigitDivision(15, quotients()),
    'multiDigitDivisionApi',
    {
      question_count: 15,
      model: 1,
      bcs_count: 4,
      cs_count: 2,
      quotient_count: 2,
      options: flags,
    },
  ],
  [
    '有余除算',
    divis.remainderDivision(15, quotients()),
    'remainderDivisionApi',
    {
      question_count: 15,
      model: 1,
      bcs_count: 3,
      cs_count: 2,
      quotient_count: 1,
      options: flags,
    },
  ],
  [
    '除算综合',
    divis.divisionQuestions(
      15,
      quotients(({ divideSynthesis }) => {
        // The mode stays at 1, so the decimals set in `diy1` are sent, and `quotient_count` and
        // `quotient_decimal` are 0.
        Object.assign(divideSynthesis.diy1, { dividendFrac: 2, divisorFrac: 1, answerRetain: 3 })
      }),
    ),
    'divisionQuestionsApi',
    {
      question_count: 15,
      model: 1,
      bcs_count: 3,
      cs_count: 1,
      quotient_count: 0,
      dividend_decimal: 2,
      divisor_decimal: 1,
      quotient_decimal: 0,
      answer_decimal: 3,
      single_choice: { cj: 0, cbj: 0, zc: 1 },
    },
  ],
  [
    '除算综合, 模式二',
    divis.divisionQuestions(
      15,
      quotients(({ divideSynthesis }) => {
        // In mode 2 the sizes and decimals come from `diy2`, but the choice of answer still comes
        // from `diy1`.
        divideSynthesis.mode = 2
        // The 2 and the 3 set here must not reach the body, where `dividend_decimal` and
        // `answer_decimal` are expected to be 0. Only 'cbj' does, as the flag in `single_choice`.
        Object.assign(divideSynthesis.diy1, { dividendFrac: 2, answerRetain: 3, type: 'cbj' })
        Object.assign(divideSynthesis.diy2, { divisor: 4, quotientFrac: 1, divisorFrac: 3 })
      }),
    ),
    'divisionQuestionsApi',
    {
      question_count: 15,
      model: 2,
      bcs_count: 1,
      cs_count: 4,
      quotient_count: 2,
      dividend_decimal: 0,
      divisor_decimal: 3,
      quotient_decimal: 1,
      answer_decimal: 0,
      single_choice: { cj: 0, cbj: 1, zc: 0 },
    },
  ],
])('asks for %s', (_, built, apiName, body) => {
  // The settings are split off so that the tables need not repeat them; it is enough that they are
  // there, which `calc` shows.
  const { params, ...sent } = built.apiParams
  // Compares the whole body, so a field too many fails as much as a missing one.
  expect(sent).toEqual(body)
  expect(params).toHaveProperty('calc')
  expect(built.apiName).toBe(apiName)
})

/**
 * A factor that passes the checks, even with zeros at random, so that a row can put the other
 * factor or the answer to the test.
 */
const OPEN = { digits: 2, frac: 0, type: 3 }
// The rows also fix the order of the checks. In the second, 10 + 4 digits are too many, yet the
// untouched multiplier is reported: both factors must have digits before totals are compared with
// 12. In the fourth, a multiplicand of one digit cannot hold a zero, yet the multiplier's 9 + 4 =
// 13 is reported first. Zeros need a total of at least 2, and 1 + 1 is refused all the same.
it.each([
  [{}, '乘算1和小数位数不能同时为0'],
  [{ multiplicand: { digits: 10, frac: 4, type: 1 } }, '乘算2和小数位数不能同时为0'],
  [
    { multiplicand: { digits: 10, frac: 4, type: 1 }, multiplier: OPEN },
    '乘算1和小数总位数小于等于12',
  ],
  [
    { multiplicand: { digits: 1, frac: 0, type: 1 }, multiplier: { digits: 9, frac: 4, type: 2 } },
    '乘算2和小数总位数小于等于12',
  ],
  [
    { multiplicand: { digits: 1, frac: 0, type: 1 }, multiplier: OPEN },
    '含“0”必须要乘算1和小数总位数大于等于2',
  ],
  [
    { multiplicand: { digits: 1, frac: 1, type: 1 }, multiplier: OPEN },
    '乘算1和小数都为1时不能含0',
  ],
  [
    { multiplicand: OPEN, multiplier: { digits: 0, frac: 1, type: 1 } },
    '含“0”必须要乘算2和小数总位数大于等于2',
  ],
  [
    { multiplicand: OPEN, multiplier: { digits: 1, frac: 1, type: 1 } },
    '乘算2和小数都为1时不能含0',
  ],
  [{ multiplicand: OPEN, multiplier: OPEN, answerRetain: 5 }, '答案保留最大4位'],
])('refuses 乘算综合 with %j', (settings, reason) => {
  // `Object.assign` replaces a factor as a whole, so each row spells out `digits`, `frac` and
  // `type`. A factor that is not named keeps its default.
  const params = products(({ multiSynthesis }) => Object.assign(multiSynthesis, settings))
  // An error object is compared by its whole message, where a plain text would match a part of it.
  // That matters here, as the messages resemble each other.
  expect(() => multi.synthesisMultipli(15, params)).toThrow(new Error(reason))
})

it('refuses 定数循环 without numbers', () => {
  // Only the option is changed: the list of numbers is empty by default, and this is what must be
  // refused.
  const params = sums(({ extendDigit }) => Object.assign(extendDigit, { option: 4 }))
  expect(() => plmin.increaseSpeed(15, params)).toThrow('数组不能为空')
})
