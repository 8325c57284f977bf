/*
 * Checks the multiplication drills from the form's settings to the finished products. Each case
 * names a kind, the builder of its request and a change to fresh settings; play sends these
 * through playDrill and splits the two rows into factors. Since the numbers are random, a case
 * brings a predicate that each question has to meet, and the answer is then worked out again from
 * the factors. Further tests cover blanks, factors that swap places and settings that must be
 * refused.
 */
import { uniq } from 'es-toolkit'
import { expect, it, vi } from 'vitest'
import { isRight } from '../../../src/questions/answerText'
import { freshMultidrill } from '../../../src/drills/multidrillV2/settings'
import * as requests from '../../../src/questions/requests/multidrillV2'
import type { MultidrillV2Params } from '../../../src/questions/requests/multidrillV2Params'
import { numMulti } from '../../../src/utils/decimal'
import { playDrill } from './playDrill'

vi.mock('@/utils/request', () => import('./testRequest'))

const COUNT = 40

type Made = Awaited<ReturnType<typeof playDrill>>[number] & { one: string; other: string }
type Build = (count: number, params: MultidrillV2Params) => { apiName: string; apiParams: object }

/** The kind, its request and further settings. */
type Drill = [string, Build, (params: MultidrillV2Params) => void]

/**
 * Each call changes its own fresh settings, so no case sees the changes of another. The second row
 * begins with its sign, which is cut off to leave the bare factor.
 */
async function play([kind, build, change]: Drill): Promise<Made[]> {
  const params = freshMultidrill()
  change(params)
  const made = await playDrill('multidrillV2', kind, build(COUNT, params))
  return made.map((each) => ({
    ...each,
    one: each.rows[0],
    other: each.rows[1].slice(1),
  }))
}

/**
 * Splitting at each 0 gives one piece more than there are zeros: 1005 falls into three pieces and
 * has 2.
 */
const zeros = (text: string) => text.split('0').length - 1

/** The sum of rows that stand one place further right each. */
const staggeredSum = (rows: string[]) =>
  rows.reduce((sum, row) => sum * 10n + BigInt(row), 0n).toString()

const oneDigit: Build = (count, params) => requests.placeMultipli(1, count, params)
const twoDigits: Build = (count, params) => requests.placeMultipli(2, count, params)

it.each<[Drill, (made: Made) => boolean]>([
  [
    [
      '九九口诀',
      requests.jiujiuFormula,
      ({ nineNineFormula }) => {
        // Either factor may be the chosen one, so the check looks for 3 or 7 in both together.
        nineNineFormula.formulas = ['7', '3']
      },
    ],
    ({ one, other }) => /[37]/.test(one + other) && one.length + other.length === 2,
  ],
  [
    [
      '错位相加',
      requests.dislocationAdd,
      ({ offsidePlus }) => {
        // There is one row for each of the 12 digits, and each step shifts the sum one place left.
        // For 321 times 4 the rows 12, 8 and 4 give 12, then 128, then 1284.
        Object.assign(offsidePlus, { strokes: 12, formulas: ['4'] })
      },
    ],
    ({ other, info: { disCol }, answer }) =>
      other === '4' && disCol.length === 12 && staggeredSum(disCol) === answer,
  ],
  [
    [
      '错位相加',
      requests.dislocationAdd,
      ({ offsidePlus }) => {
        // Leading zeros are dropped before the digits are counted, so all three rows must be true
        // five-digit numbers.
        Object.assign(offsidePlus, { type: 2, oneProductDigit: 5, oneProductStroke: 3 })
      },
    ],
    ({ info: { disCol }, answer }) =>
      `${disCol.map((row) => String(Number(row)).length)}` === '5,5,5' &&
      staggeredSum(disCol) === answer,
  ],
  [
    [
      '1位乘2位',
      requests.oneMultipliTwo,
      ({ oneDigitMultiTwoDigit }) => {
        // The second digit of the two-digit factor must carry while the product stays below 100:
        // 12 times 8 fits, with 16 from the units and 96 in all.
        Object.assign(oneDigitMultiTwoDigit, { carry: 3, multiplier: ['2', '8'] })
      },
    ],
    ({ one, other, answer }) =>
      /^[28]$/.test(other) && Number(one[1]) * Number(other) > 9 && answer.length === 2,
  ],
  [
    [
      '1位数乘',
      oneDigit,
      ({ oneDigitMulti }) => {
        Object.assign(oneDigitMulti, { multiplicand: 10, includeZeroNum: 4, multiplier: ['6'] })
      },
    ],
    ({ one, other }) => one.length === 10 && zeros(one) === 4 && other === '6',
  ],
  [
    [
      '2位数乘',
      twoDigits,
      ({ twoDigitMulti }) => {
        // A number can't begin with 0, so the digits 0 and 5 leave only 50 and 55 as multipliers.
        Object.assign(twoDigitMulti, { multiplicandType: 2, multiplier: ['0', '5'] })
      },
    ],
    ({ one, other }) => /^[1-9]{2}$/.test(one) && /^5[05]$/.test(other),
  ],
  [
    [
      '乘算综合',
      requests.synthesisMultipli,
      ({ multiSynthesis }) => {
        // Type 1 asks for exactly one 0, which can't stand first or as the last decimal: 10.25 and
        // 12.05 fit, 12.50 doesn't.
        multiSynthesis.multiplicand = { digits: 2, frac: 2, type: 1 }
        // No digits before the point still shows a 0 there, as in 0.375; type 2 allows no 0 among
        // the decimals.
        multiSynthesis.multiplier = { digits: 0, frac: 3, type: 2 }
        // Rounding to 2 places moves the product by 0.005 at most; the tiny surplus in the check
        // absorbs floating-point error.
        multiSynthesis.answerRetain = 2
      },
    ],
    ({ one, other, answer }) =>
      /^[1-9]\d\.\d[1-9]$/.test(one) &&
      zeros(one) === 1 &&
      /^0\.[1-9]{3}$/.test(other) &&
      Math.abs(Number(numMulti(one, other)) - Number(answer)) <= 0.005000001,
  ],
  [
    [
      '本个后进',
      requests.behindMultipli,
      ({ unitLastCarry }) => {
        // The second row of ansCol stands one place further left, so it counts ten times: 24 and
        // 12 make 24 + 120 = 144, which is 36 times 4.
        unitLastCarry.multiplicand.digits = 12
      },
    ],
    ({ one, other, info: { ansCol }, answer }) =>
      one.length === 12 &&
      /^[2458]$/.test(other) &&
      String(BigInt(ansCol[0]) + 10n * BigInt(ansCol[1])) === answer,
  ],
  [
    ['单积一口清', requests.onetick, () => {}],
    ({ one, other }) => one.length === 3 && zeros(one) <= 2 && /^[25]$/.test(other),
  ],
])('makes products as asked: %j', async (drill, isAsAsked) => {
  const made = await play(drill)
  expect(made).toHaveLength(COUNT)
  // Comparing the failing questions with an empty list makes the test report show them.
  expect(made.filter((each) => !isAsAsked(each))).toEqual([])
  // These answers may be rounded, so they needn't equal the exact product.
  if (drill[0] === '乘算综合') return
  for (const { one, other, answer } of made)
    expect(isRight(numMulti(one, other), answer)).toBe(true)
})

it('leaves each chosen value blank in turn', async () => {
  const made = await play([
    '九九口诀',
    requests.jiujiuFormula,
    ({ nineNineFormula }) => {
      Object.assign(nineNineFormula, { fill: true, fillTypes: ['product', 'multiplicand'] })
    },
  ])
  // uniq keeps the order of first appearance, so this also proves that the product is left blank
  // first.
  expect(uniq(made.map(({ info }) => info.fillCol.key))).toEqual(['tt', 't'])
  for (const { one, other, info, answer } of made) {
    expect(answer).toBe(info.fillCol.key === 't' ? other : numMulti(one, other))
  }
})

it('lets the factors take turns, and keeps an exact answer where nothing is set', async () => {
  const made = await play([
    '乘算综合',
    requests.synthesisMultipli,
    ({ multiSynthesis }) => {
      multiSynthesis.multiplicand = { digits: 1, frac: 2, type: 2 }
      multiSynthesis.multiplier = { digits: 1, frac: 0, type: 3 }
      multiSynthesis.alternate = true
    },
  ])
  made.forEach(({ one, other, answer }, index) => {
    // The point counts as a character: 1.23 has 4 and a single digit 1. At odd positions the two
    // factors have changed places.
    expect([one, other].map((factor) => factor.length)).toEqual(index % 2 ? [1, 4] : [4, 1])
    expect(answer).toBe(numMulti(one, other))
  })
})

it.each<[string, Drill]>([
  [
    '没有这样进位的题',
    [
      '1位乘2位',
      requests.oneMultipliTwo,
      (params) => {
        // No digit times 1 exceeds 9, so nothing can ever carry.
        params.oneDigitMultiTwoDigit.multiplier = ['1']
      },
    ],
  ],
  [
    '不能只有0',
    [
      '2位数乘',
      twoDigits,
      (params) => {
        // With 0 as the only digit, nothing is left for the first place of a two-digit multiplier.
        params.twoDigitMulti.multiplier = ['0']
      },
    ],
  ],
  [
    '位数不能为0',
    [
      '单积一口清',
      requests.onetick,
      (params) => {
        params.onetick.multiplicand.digits = 0
      },
    ],
  ],
])('refuses what no product can meet: %s', async (sentence, drill) => {
  await expect(play(drill)).rejects.toThrow(sentence)
})
