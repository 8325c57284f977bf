/*
 * Checks the requests that the kinds of multiplication make, the limits on zeros in a factor, and
 * the reasons for refusing a request. Each test begins with a student's fresh drill, picks a kind
 * and then sets fields by label or path, in order, since a limit acts on what earlier steps left
 * behind.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { MultidrillV2Params } from '@/questions/requests/multidrillV2Params'
import { setField } from '@/testing/setField'
import { toast } from '@/utils/toast'
import { openDrill, type OpenDrill } from '../openDrill'
import { multidrillV2 } from '.'

vi.mock('@/utils/toast')

let drill: OpenDrill<MultidrillV2Params>
beforeEach(() => {
  drill = openDrill(multidrillV2, 'student')
})

it.each([
  ['九九口诀', 'jiujiuFormulaApi', { isFill: false, fillValue: ['multiplier'] }],
  ['错位相加', 'dislocationAddApi', { questionCount: 3 }],
  ['1位乘2位', 'oneMultipliTwoApi', { carryType: 1 }],
  ['1位数乘', 'placeMultipliApi', { placeType: 1, multiplierCount: 2, zeroCount: 1 }],
  ['2位数乘', 'placeMultipliApi', { placeType: 2, multiplierCount: 2, zeroCount: 1 }],
  ['本个后进', 'behindMultipliApi', { formula: [2, 4, 5, 8], zeroCount: 0 }],
  ['单积一口清', 'placeMultipliApi', { placeType: 1, formula: [2, 5], zeroCount: 2 }],
])('asks for %s', (calsName, apiName, apiParams) => {
  drill.chooseKind(calsName)
  expect(drill.getConfigData()).toMatchObject({
    isColumnRow: true,
    options: { columnRow: calsName === '错位相加' ? 'column' : 'row' },
    params: { calsName, apiName, apiParams: { ...apiParams, totalCount: 15 } },
  })
})

type Step = [field: string, value: unknown]
const SOME = 1
const NONE = 2
// The fresh record has 2 digits and 1 zero. Three digits ask for 1 or 2, so 1 stays; one digit
// forces 0, and going back to two keeps that 0, as it is within 0 to 1. After 4 digits with 3
// zeros, 2 digits cut the count to 1. Without zeros the hidden count stays 0 until the choice
// brings its minimum back.
it.each<[Step[], zeroCount: number]>([
  [[['乘数1', 3]], 1],
  [[['乘数1', 1]], 0],
  [
    [
      ['乘数1', 1],
      ['乘数1', 2],
    ],
    0,
  ],
  [
    [
      ['乘数1', 4],
      ['含零档数', 3],
      ['乘数1', 2],
    ],
    1,
  ],
  [
    [
      ['multiplicandType', NONE],
      ['乘数1', 5],
    ],
    0,
  ],
  [
    [
      ['multiplicandType', NONE],
      ['乘数1', 5],
      ['multiplicandType', SOME],
    ],
    1,
  ],
])('counts only zeros that the first factor has room for: %j', (steps, zeroCount) => {
  drill.chooseKind('1位数乘')
  for (const step of steps) setField(drill, ...step)
  expect(drill.settings.oneDigitMulti.includeZeroNum).toBe(zeroCount)
})

it('counts the zeros of 单积一口清 whatever is chosen, and none where there are no digits', () => {
  drill.chooseKind('单积一口清')
  const { multiplier } = drill.settings.onetick
  setField(drill, 'multiplicand.type', NONE)
  // The fresh count of 2 stays, as this kind has no reset on the choice of zeros.
  expect(multiplier.includeZeroNum).toBe(2)
  setField(drill, '乘数1', 0)
  expect(multiplier.includeZeroNum).toBe(0)
})

// Fresh factors have neither digits nor decimals, which gives the first reason. In the second case
// 10 + 4 = 14 places exceed 12. The third relies on the fresh choice of zeros, which is the one
// that includes them.
it.each<[Step[], string]>([
  [[], '乘算1和小数位数不能同时为0'],
  [
    [
      ['乘数2', 2],
      ['乘数1', 10],
      ['multiplicand.frac', 4],
    ],
    '乘算1和小数总位数小于等于12',
  ],
  [
    [
      ['乘数2', 2],
      ['乘数1', 1],
      ['multiplicand.frac', 1],
    ],
    '乘算1和小数都为1时不能含0',
  ],
])('tells why 乘算综合 can’t be asked for: %j', (steps, reason) => {
  drill.chooseKind('乘算综合')
  for (const step of steps) setField(drill, ...step)
  expect(drill.getConfigData()).toBeUndefined()
  expect(toast).toHaveBeenLastCalledWith('warning', reason)
})
