/*
 * Runs newGenqFn on settings of each mode and judges the text it returns. Patterns check the shape
 * of the factors, and BigInt arithmetic on the printed digits checks the answers independently of
 * the decimal code. The remaining tests read the settings back, since a call may change the record
 * it is given, or expect a refusal with its message.
 */
import { beforeEach, expect, it } from 'vitest'
import { seedRandom } from '@/testing/seedRandom'
import { decimal } from '@/utils/decimal'
import { parseQaData } from '../answerText'
import { newGenqFn, type MultiCfg } from './multi'

beforeEach(() => seedRandom())

type Size = [digits: number, frac?: string]

const size = ([digits, frac = '0']: Size) => ({ digits, frac })
const diy = (one: Size, other: Size, isMultiSwitch = false) =>
  ({
    mode: 'diy',
    diy: { multiplicand: size(one), multiplier: size(other), isMultiSwitch },
  }) satisfies MultiCfg
const onetick = (one: Size, value: number): MultiCfg => ({
  mode: 'onetick',
  onetick: { mode: 'multiplicand', multiplicand: size(one), multiplier: { value } },
})
const repeat = (mindigits: number, maxdigits: number, strokes: number, frac = '0') =>
  ({ mode: 'repeat', repeat: { mindigits, maxdigits, strokes, frac } }) satisfies MultiCfg

/**
 * One cfg serves all the calls, so what a call changes in it carries over to the next.
 */
const many = (cfg: MultiCfg, count = 300) => Array.from({ length: count }, () => newGenqFn(cfg))

// In `diy` the digits include the decimals: three digits with code 1 are divided by 10, which
// leaves two before the point. A lone 1 is replaced by 2, hence [2-9].
it.each<[string, MultiCfg, RegExp]>([
  ['whole numbers', diy([2], [1]), /^[1-9]{2}x[2-9]$/],
  ['decimals', diy([3, '1'], [1, '2']), /^[1-9]{2}\.[1-9]x0\.0[2-9]$/],
  ['a digit of a set', onetick([3], 259), /^[1-9]\d{2}x[259]$/],
  ['a digit and decimals', onetick([2, '2'], 7), /^[1-9]\d\.[1-9]{2}x7$/],
  ['a digit and mixed decimals', onetick([1, '3'], 7), /^0\.(\d|0\d)x7$/],
  ['a digit and hundredths', onetick([1, '4'], 7), /^0\.0[1-9]x7$/],
  [
    'a digit of a set, the other way round',
    {
      mode: 'onetick',
      onetick: { mode: 'multiplier', multiplicand: { value: 3 }, multiplier: size([1]) },
    },
    /^3x[2-9]$/,
  ],
  ['many factors', repeat(1, 2, 4), /^([2-9]|[1-9]{2})(x([2-9]|[1-9]{2})){3}$/],
  ['one factor', repeat(2, 2, 1), /^[1-9]{2}$/],
])('multiplies %s', (_, cfg, text) => {
  for (const { q } of many(cfg)) expect(q.join('')).toMatch(text)
})

it('takes the exact product of ten digits by ten for right', () => {
  for (const { q, a } of many(diy([10], [10]))) {
    // Ten digits without a 0 make at least 1111111111, whose square has 19 digits, more than a
    // plain number holds exactly.
    const typed = String(BigInt(q[0]) * BigInt(q[1].slice(1)))
    expect(typed.length).toBeGreaterThan(18)
    expect(parseQaData(q, a, typed).status).toBe('correct')
  }
})

it('rounds the exact product of many factors once, to hundredths', () => {
  const cents = (text: string) => BigInt(text.replace(/\D/g, ''))
  for (const strokes of [2, 4, 10]) {
    // For 1.23 x 4.56 the whole numbers give 123 * 456 = 56088. With unit 100, adding 50 and
    // dividing leaves 561, which is 5.61.
    const unit = 100n ** BigInt(strokes - 1)
    for (const { q, a } of many(repeat(3, 3, strokes, '2'))) {
      const product = q.map(cents).reduce((one, other) => one * other)
      expect(decimal(a).times(100).toFixed()).toBe(String((product + unit / 2n) / unit))
    }
  }
})

it('exchanges the settings of the factors before every question', () => {
  const cfg = diy([2], [1], true)
  const lengths = many(cfg, 3).map(({ q }) => q.map((row) => row.replace('x', '').length))
  expect(lengths).toEqual([
    [1, 2],
    [2, 1],
    [1, 2],
  ])
  expect(cfg.diy.multiplicand.digits).toBe(1)
})

it('raises the greatest length to the least', () => {
  const cfg = repeat(3, 1, 3)
  expect(newGenqFn(cfg).q[0]).toHaveLength(3)
  expect(cfg.repeat.maxdigits).toBe(3)
})

// Digits are checked before the single digit is picked, so NaN only matters once they pass. Zero
// strokes and an absent record both end in an empty list of factors.
it.each<[string, MultiCfg]>([
  ['请选择被乘数位数！', diy([0], [0])],
  ['请选择乘数位数！', diy([1], [0])],
  ['请选择被乘数位数！', onetick([0], NaN)],
  ['数据异常', onetick([1], NaN)],
  ['没有此配置！', onetick([1, '9'], 5)],
  ['请选择被乘数位数！', repeat(0, 3, 3)],
  ['无效参数', repeat(1, 3, 0)],
  ['无效参数', { mode: 'diy' }],
])('refuses with "%s": %j', (text, cfg) => {
  expect(() => newGenqFn(cfg)).toThrow(text)
})
