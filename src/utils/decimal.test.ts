/*
 * Runs tables of inputs and expected texts through rounding, cutting, multiplying and grouping,
 * where floating point, exponents or signs could spoil the result.
 */
import { expect, it } from 'vitest'
import {
  formatDecimal,
  isNumberText,
  numMulti,
  numMulti1,
  parseNdecimals,
  separateThousands,
  toPrecision,
} from './decimal'

// With 1 decimal asked, 0.0005 has two more zeros before its 5, so 1 + 2 + 1 = 4 places are kept.
// In 0.000005 the four extra places hold only zeros, and it falls back to 0.0.
it.each([
  ['0.05', 0, '0.05'],
  ['0.0005', 1, '0.0005'],
  ['0.000005', 1, '0.0'],
  ['1.25', 0, '1.3'],
  ['-1.25', undefined, '-1.3'],
  ['2.5', 2, '2.50'],
  ['7', 2, '7'],
  [1.00001, 0, '1'],
  [-0.00001, 0, '0'],
  [1e-7, 2, '0.00'],
  [1e21, 0, '1000000000000000000000'],
  ['x', 0, 'NaN'],
])('keeps a small fraction of %s visible with %s decimals: %s', (value, min, text) => {
  expect(parseNdecimals(value, min)).toBe(text)
})

it.each([
  [3.14159, 2, '3.14'],
  [2.999, 0, '2'],
  [5, 2, '5.00'],
  [-1.27, 1, '-1.2'],
  ['12.', 1, '12.0'],
  [1e-7, 2, '0.00'],
  [1e21, 1, '1000000000000000000000.0'],
])('cuts %s to %i decimals: %s', (value, places, text) => {
  expect(formatDecimal(value, places)).toBe(text)
})

// Halves go towards positive infinity, as in `Math.round`: -2.5 becomes -2.
it.each([
  [12.346, 2, '12.35'],
  [-2.5, 0, '-2'],
  [1.999, 2, '2'],
  [0.0000001, 7, '0.0000001'],
])('rounds %s to %i decimals: %s', (value, places, text) => {
  expect(toPrecision(value, places)).toBe(text)
})

it.each([
  ['0.1', 3, '0.3'],
  ['-1.10', '2', '-2.2'],
  ['123456789012345.67', '987654321.01', '121932631126063091211263.5267'],
  [0.0000001, 0.1, '0.00000001'],
])('multiplies %s by %s exactly: %s', (one, other, product) => {
  expect(numMulti(one, other)).toBe(product)
  // The expected text is converted too, since a long product loses digits as a number.
  expect(numMulti1(one, other)).toBe(Number(product))
})

it.each([
  ['1', '1'],
  ['123', '123'],
  ['-1234', '-1,234'],
  ['123456.7891', '123,456.7891'],
  ['1234567', '1,234,567'],
  ['.1234', '.1234'],
])('writes %s as %s', (text, separated) => expect(separateThousands(text)).toBe(separated))

it('reads a text of any length in no time', () => {
  // 300,000 digits divide evenly by three, so the first group is full and 99,999 more follow.
  const digits = '123'.repeat(100_000)
  expect(separateThousands(digits)).toBe(`123${',123'.repeat(99_999)}`)
  expect([digits, `${digits}x`].map(isNumberText)).toEqual([true, false])
})
