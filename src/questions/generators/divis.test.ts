/*
 * Draws quotients through `genqFn` and checks them from outside, by their written form and by
 * their arithmetic. Small builders turn a `[digits, frac]` pair into the settings of one mode, and
 * `many` draws a few hundred questions from them, so that rare draws are likely to turn up. One
 * table pins the look of operands and answers for each kind of setting, the middle part multiplies
 * back to prove the answers, and the last table holds the error texts for refused settings.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { seedRandom } from '@/testing/seedRandom'
import { decimal } from '@/utils/decimal'
import { genqFn, type DivisCfg } from './divis'

beforeEach(() => seedRandom())

type Size = [digits: number, frac?: string]

const size = ([digits, frac = '0']: Size) => ({ digits, frac })
const diy1 = (
  one: Size,
  other: Size,
  quotient: 'divisible' | 'indivisible' = 'divisible',
  visibleType: 'frac' | 'rem' = 'frac',
): DivisCfg => ({
  mode: 'diy1',
  diy1: { dividend: size(one), divisor: size(other), quotient, visibleType },
})
const diy2 = (divisor: Size, quotient: Size): DivisCfg => ({
  mode: 'diy2',
  diy2: { divisor: size(divisor), quotient: size(quotient) },
})
const onetick = (one: Size, divisor: number): DivisCfg => ({
  mode: 'onetick',
  onetick: { dividend: size(one), divisor },
})
const guess = (digits: number, divisorDigits: number, first1 = false): DivisCfg => ({
  mode: 'guessfisrtquotient',
  guessfisrtquotient: { dividend: { digits }, divisor: { digits: divisorDigits, first1 } },
})
const nengshou = (one: Size, other: Size): DivisCfg => ({
  mode: 'nengshou',
  nengshou: { dividend: size(one), divisor: size(other) },
})

/**
 * Beside the joined line it returns the bare operands. `slice(1)` drops the `÷` in front of the
 * divisor, so that it can be read as a number again.
 */
const many = (cfg: DivisCfg, count = 300) =>
  Array.from({ length: count }, () => {
    const { q, a } = genqFn(cfg)
    const [dividend, divisor] = [q[0], q[1].slice(1)]
    return { line: `${q.join('')}=${a}`, a, dividend, divisor }
  })

// The ranges follow from the way pairs are built. Three digits by three draws a divisor from 112
// to below 500, so the quotient is at least 2 and at most 8, as 8 × 112 = 896 still has three
// digits.
it.each<[string, DivisCfg, RegExp]>([
  ['whole numbers', diy1([3], [1]), /^[1-9]\d\d÷[2-9]=\d+$/],
  ['numbers of one length', diy1([3], [3]), /^[1-9]\d\d÷[1-4]\d\d=[2-8]$/],
  ['decimals of one length', diy1([2, '1'], [2, '1']), /^\d(\.\d)?÷[1-4](\.\d)?=[2-8]$/],
  ['hundredths of one length', diy1([1, '2'], [1, '2']), /^0\.0\d÷0\.0[2-4]=[2-4]$/],
  ['a product', diy2([1], [2]), /^\d{2,3}÷[2-9]=[1-9]\d$/],
  ['a product with decimals', diy2([3, '1'], [3, '1']), /^\d+(\.\d+)?÷\d\d\.\d0=\d\d(\.\d)?$/],
  ['by a digit of a set', onetick([4], 259), /^[1-9]\d{3}÷[259]=\d+(\.\d\d?)?$/],
  ['for the first digit', guess(4, 2), /^[1-9]\d{3}÷[1-9]\d=[1-9]$/],
  ['by a longer number', guess(2, 3), /^[1-9]\d÷[1-9]\d\d=0$/],
  ['by a number that begins with 1', guess(4, 2, true), /^[1-9]\d{3}÷1\d=[1-9]$/],
  ['of experts', nengshou([3, '****'], [1, '2']), /^\d{3}\.\d{4}÷\d\.\d\d=\d+(\.\d\d?)?$/],
  ['of fractions', nengshou([0, '****'], [0, '2']), /^0\.\d{4}÷0\.\d\d=\d(\.\d\d?)?$/],
])('divides %s', (_, cfg, line) => {
  for (const made of many(cfg)) expect(made.line).toMatch(line)
})

describe('the quotient', () => {
  // Answers are rounded to two decimals, so an exact product also shows that nothing was lost
  // there. In the last case the operands have four and two places, which leaves a quotient of at
  // most two.
  it.each([diy1([5], [2]), diy1([5, '2'], [2, '2']), diy2([2], [3]), nengshou([3, '4'], [1, '2'])])(
    'divides out: %j',
    (cfg) => {
      for (const { a, dividend, divisor } of many(cfg)) {
        expect(decimal(a).times(divisor).eq(dividend)).toBe(true)
      }
    },
  )

  // The remainder starts at 1 because pairs that divide evenly are drawn again in this mode.
  it('comes with its remainder', () => {
    for (const { a, dividend, divisor } of many(diy1([3], [1], 'indivisible', 'rem'))) {
      const [quotient, remainder] = a.split('余').map(Number)
      expect(quotient * Number(divisor) + remainder).toBe(Number(dividend))
      expect(remainder).toBeGreaterThanOrEqual(1)
      expect(remainder).toBeLessThan(Number(divisor))
    }
  })

  // With two places in the dividend the remainder has decimals too, so this sum is done in
  // decimals; binary fractions could miss the equality.
  it('has a remainder with decimals, or decimals itself', () => {
    for (const { a, dividend, divisor } of many(diy1([3, '2'], [1], 'indivisible', 'rem'))) {
      const [quotient, remainder] = a.split('余')
      expect(decimal(quotient).times(divisor).plus(remainder).eq(dividend)).toBe(true)
    }
    for (const { a, dividend, divisor } of many(diy1([3], [2], 'indivisible'))) {
      expect(Number(divisor)).toBeGreaterThan(1)
      expect(Number(dividend) % Number(divisor)).not.toBe(0)
      // Rounding to two places is off by 0.005 at most; the rest of the bound leaves room for
      // floating point error.
      expect(Math.abs(Number(a) - Number(dividend) / Number(divisor))).toBeLessThanOrEqual(0.00501)
    }
  })
})

// The order of the checks shows here: a divisor of no digits is not longer than its dividend, so
// `nengshou([2], [0])` passes the length check and fails on the missing digits instead.
it.each<[string, DivisCfg]>([
  ['请选择被除数位数！', diy1([0], [0])],
  ['请选择除数位数！', diy1([1], [0])],
  ['没有此配置！', diy1([1, '4'], [1])],
  ['没有此配置！', diy2([1, '7'], [1])],
  ['除数大于被除数，不能生成出得尽的数', diy1([1], [2])],
  ['除数大于被除数，不能生成出得尽的数', nengshou([2, '1'], [2, '2'])],
  ['请选择除数位数！', nengshou([2], [0])],
  ['请选择除数位数！', diy2([0], [0])],
  ['请选择商位数！', diy2([1], [0])],
  ['数据异常', onetick([2], NaN)],
  ['请选择除数位数！', guess(2, 0)],
  ['无效参数', { mode: 'nengshou' }],
])('refuses with "%s": %j', (text, cfg) => {
  expect(() => genqFn(cfg)).toThrow(text)
})
