/*
 * Plays division drills from changed settings and works their answers out again. play lays a
 * test's changes over fresh settings, builds a request for COUNT questions, and takes what
 * playDrill returns apart into dividend, divisor, quotient and remainder. These stay strings, so
 * that digit counts and zeros can be tested and long numbers keep all their digits; decimal or
 * BigInt does the sums. The last test expects play to reject settings that leave no possible
 * question.
 */
import { uniq } from 'es-toolkit'
import { expect, it, vi } from 'vitest'
import * as requests from '../../../src/questions/requests/dividedrillV2'
import type { DividedrillV2Params } from '../../../src/questions/requests/dividedrillV2Params'
import { freshDividedrill } from '../../../src/drills/dividedrillV2/settings'
import { decimal, numMulti } from '../../../src/utils/decimal'
import { playDrill } from './playDrill'

// Vitest lifts this above the imports, so the request builders already get ./testRequest when they
// load.
vi.mock('@/utils/request', () => import('./testRequest'))

const COUNT = 40

type Kind = Exclude<keyof DividedrillV2Params, 'calc'>

/** Each kind by its settings. */
const drills = {
  nineNineFill: ['九九填空', requests.jiujiuFillGap],
  remainderFill: ['有余填空', requests.fillInRemainder],
  guessfisrtquotient: ['估商训练', requests.appraiser],
  offsideMinus: ['错位相减', requests.dislocationMinus],
  oneDigitDivide: ['1位数除', requests.oneDigitDivision],
  multidigitDivide: ['多位数除', requests.multiDigitDivision],
  remainderDivide: ['有余除算', requests.remainderDivision],
  divideSynthesis: ['除算综合', requests.divisionQuestions],
} as const

async function play(kind: Kind, changes: object) {
  const params = freshDividedrill()
  const settings: Record<string, unknown> = { ...params[kind] }
  // The two ways have a record each.
  for (const [name, change] of Object.entries(changes)) {
    // Merging keeps the fields that a case leaves out: `{ diy1: { answerRetain: 0 } }` leaves the
    // digit counts alone. Other settings, such as `formulas`, are replaced whole.
    settings[name] = /^diy/.test(name) ? { ...(settings[name] as object), ...change } : change
  }
  const [calsName, build] = drills[kind]
  const changed = { ...params, [kind]: settings } as DividedrillV2Params
  const made = await playDrill('dividedrillV2', calsName, build(COUNT, changed))
  return made.map(({ rows: [one, other], answer, info }) => {
    const by = other.slice(1)
    // A remainder follows six dots, as in `7......3`. Without them it counts as 0, so isExact can
    // treat both kinds alike.
    const [quotient, remainder = '0'] = answer.split('......')
    return { one, by, answer, quotient, remainder, info }
  })
}
type Made = Awaited<ReturnType<typeof play>>[number]

/**
 * Multiplying back avoids a division that may not end. The remainder must also be below the
 * divisor: for 59 by 8, a quotient of 6 with 11 left passes the sum but not this.
 */
const isExact = ({ one, by, quotient, remainder }: Made) =>
  decimal(numMulti(by, quotient)).plus(remainder).eq(decimal(one)) &&
  decimal(remainder).lt(decimal(by))

/** Whether as many digits of the dividend as the divisor has are enough for it. */
const isHeadBig = ({ one, by }: Made) => one.slice(0, by.length) >= by

// With `small` the dividend's first digit must be below the divisor, so of `['1', '7']` just 7 can
// come up. Ten digits by ten give a quotient of one digit, and comparing it as text with '1' rules
// out a number divided by itself.
it.each<[Kind, object, (made: Made) => boolean]>([
  [
    'oneDigitDivide',
    { mode: 2, diy2: { divisor: ['1', '5', '3'], quotient: 3, type2: 'noZero' } },
    ({ by, quotient }) => /^[135]$/.test(by) && /^[1-9]{3}$/.test(quotient),
  ],
  [
    'oneDigitDivide',
    { diy1: { divisor: ['1', '7'], dividend: 4, type1: ['small'] } },
    (made) => made.by === '7' && /^[1-6]\d{3}$/.test(made.one) && made.one.includes('0'),
  ],
  [
    'multidigitDivide',
    { diy1: { dividend: 10, divisor: 10, type1: ['big'], type2: 'noZero' } },
    (made) => /^[1-9]{10}$/.test(made.one) && /^[1-9]{10}$/.test(made.by) && made.quotient > '1',
  ],
  [
    'multidigitDivide',
    { mode: 2, diy2: { quotient: 10, divisor: 10, type1: ['small'], type2: 'zero' } },
    (made) =>
      made.quotient.length === 10 && !isHeadBig(made) && `${made.one}${made.by}`.includes('0'),
  ],
  [
    'remainderDivide',
    { diy1: { type2: 'random' } },
    ({ one, by, remainder }) => one.length === 3 && by.length === 2 && remainder !== '0',
  ],
  [
    'remainderDivide',
    { mode: 2 },
    ({ by, quotient, remainder }) => by.length === 2 && quotient.length === 1 && remainder !== '0',
  ],
  [
    'divideSynthesis',
    {},
    ({ one, by, quotient }) =>
      `${[one, by].map(({ length }) => length)}` === '3,1' && /^\d+$/.test(quotient),
  ],
  [
    'divideSynthesis',
    { diy1: { dividend: 2, divisor: 2, dividendFrac: 1, divisorFrac: 2, type: 'cj' } },
    ({ one, by }) => /^\d\d\.[1-9]$/.test(one) && /^\d\d\.\d[1-9]$/.test(by),
  ],
  [
    'divideSynthesis',
    { diy1: { dividend: 1, divisor: 3, answerRetain: 3, type: 'cj' } },
    ({ quotient }) => /^0\.\d{1,3}$/.test(quotient),
  ],
  [
    'divideSynthesis',
    {
      mode: 2,
      diy1: { type: 'cbj' },
      diy2: { quotient: 2, divisor: 1, quotientFrac: 2, divisorFrac: 1 },
    },
    ({ by, quotient }) => /^\d\.[1-9]$/.test(by) && /^\d\d\.\d[1-9]$/.test(quotient),
  ],
])('makes exact quotients as asked: %s %j', async (kind, changes, isAsAsked) => {
  const made = await play(kind, changes)
  expect(made).toHaveLength(COUNT)
  expect(made.filter((each) => !isAsAsked(each) || !isExact(each))).toEqual([])
})

it('rounds quotients that do not end', async () => {
  for (const answerRetain of [0, 2]) {
    const made = await play('divideSynthesis', { diy1: { answerRetain, type: 'cbj' } })
    expect(made).toHaveLength(COUNT)
    for (const { one, by, answer } of made) {
      // A whole number divided by 1, 2, 4, 5 or 8 ends after at most three decimals, so a quotient
      // without end needs one of these.
      expect([3, 6, 7, 9]).toContain(Number(by))
      expect(answer).toBe(decimal(one).div(decimal(by)).toDecimalPlaces(answerRetain).toFixed())
    }
  }
})

it.each(['nineNineFill', 'remainderFill'] as const)('leaves each value blank: %s', async (kind) => {
  const made = await play(kind, { formulas: ['1', '8'] })
  expect(uniq(made.map(({ info }) => info.fillCol.key)).sort()).toEqual(['o', 't', 'tt'])
  for (const { one, by, answer, info } of made) {
    const { o, t, tt, f, key } = info.fillCol
    const values: Record<string, string> = { o, t, tt }
    expect([one, by]).toEqual([o, t])
    expect(answer).toBe(values[key])
    // The chosen digit may be the divisor or the quotient: 8 and 7 pass as `87`, 7 and 8 as `78`.
    expect(`${t}${tt}`).toMatch(/^([18]\d|\d[18])$/)
    expect(Number(t) * Number(tt) + Number(f)).toBe(Number(o))
    expect(Number(f) > 0).toBe(kind === 'remainderFill')
  }
})

it.each([
  { strokes: 2, formulas: ['1', '7'] },
  { strokes: 50, formulas: ['2'] },
  { type: 2, cDigit: 3, cStrokes: 4 },
])('writes the working of a division down: %j', async (changes) => {
  const made = await play('offsideMinus', changes)
  const rows = changes.strokes ?? changes.cStrokes
  for (const { one, by, answer, info } of made) {
    const [dividend, ...products] = info.disCol
    expect(dividend).toBe(one)
    expect(info.disCol).toHaveLength(rows!)
    expect(BigInt(one) % BigInt(by)).toBe(BigInt(answer))
    // As the rows stand on the screen: the last digit of the last product below that of the dividend.
    const start = products[0].startsWith('-0') ? 2 : 1
    const end = start + dividend.length
    const left = products.reduce((rest, product, index) => {
      // Each product moves one column right, and its minus sign takes up a column too. For 95 / 7
      // the products are `-07` and `-21`: start is 2 and end 4, so the first stands 4 - (0 + 3) =
      // 1 place up and counts as -70, the second 4 - (1 + 3) = 0 places up, as -21. That leaves 95
      // - 70 - 21 = 4, the remainder.
      const places = end - (index + product.length)
      return rest + BigInt(product) * 10n ** BigInt(places)
    }, BigInt(one))
    expect(String(left)).toBe(answer)
  }
})

it.each<{ dividend: number; divisor: number; type1?: string[]; type2?: string[] }>([
  { dividend: 3, divisor: 1, type1: ['small'] },
  { dividend: 4, divisor: 2, type2: ['csgs'] },
  { dividend: 5, divisor: 3, type2: ['csgs1', 'csgs2'] },
  { dividend: 2, divisor: 2, type2: [] },
])('asks for the first digit of a quotient: %j', async (changes) => {
  const { dividend, divisor, type1, type2 } = changes
  const made = await play('guessfisrtquotient', changes)
  expect(made).toHaveLength(COUNT)
  for (const { one, by, answer } of made) {
    expect([one.length, by.length]).toEqual([dividend, divisor])
    expect(answer).toBe(String(BigInt(one) / BigInt(by))[0])
    expect(answer).not.toBe('0')
    // With a divisor of one digit, text comparison is decided by the first digit: 345 by 7 passes,
    // 700 by 7 does not.
    if (type1) expect(one < by).toBe(true)

    const isLonger = one.slice(0, by.length) < by
    const estimate = Math.floor(Number(one.slice(0, isLonger ? 2 : 1)) / Number(by[0]))
    // A digit cannot exceed 9: 1800 / 19 is estimated as 18 / 1, capped to 9, and 94 does begin
    // with 9. But 7300 / 25 is estimated as 7 / 2 = 3 while 292 begins with 2, so it does not
    // count as `csgs`.
    const isFound = String(Math.min(estimate, 9)) === answer
    if (type2?.length) expect(isFound).toBe(type2.includes('csgs'))
  }
})

it.each<[Kind, object]>([
  ['oneDigitDivide', { diy1: { dividend: 1, type1: ['small'] } }],
  ['multidigitDivide', { diy1: { dividend: 2, divisor: 3 } }],
  ['offsideMinus', { strokes: 1 }],
  ['divideSynthesis', { diy1: { dividend: 1, divisor: 2 } }],
])('refuses what no quotient can meet: %s %j', async (kind, changes) => {
  // play is async, so an error thrown while building also arrives as a rejection. The second
  // wording is for a single row, which would hold the dividend and no product.
  await expect(play(kind, changes)).rejects.toThrow(/请调整设置|至少要2笔/)
})
