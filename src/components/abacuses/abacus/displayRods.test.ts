/*
 * Runs values through readValue and then displayRods, as one chain, and compares the drawn rods
 * and the number they stand for. Brackets in the expected text mark rods with a unit dot.
 */
import { describe, expect, it } from 'vitest'
import { displayRods, readValue } from './displayRods'

const cut = { isDecimals: true, isDecimalsRound: false, precision: 2 }
const rounded = { ...cut, isDecimalsRound: true }
/**
 * Without decimals the precision no longer matters: 12.7 gives 12.
 */
const whole = { ...cut, isDecimals: false }

/** The digits of the rods; those with a unit dot in brackets. */
const drawn = (digits = '') =>
  displayRods(digits)
    .map(({ digit, isPoint }) => (isPoint ? `[${digit}]` : digit))
    .join('')

describe('the rods of a value', () => {
  // For example, 12.346 cut to two places is 12.34: its rods have the places 1, 0, -1 and -2, so
  // only the 2 has a dot. A 0.05 loses its leading zeros and leaves a single rod.
  it.each([
    [0, whole, '', 0],
    ['', whole, '', 0],
    [5, whole, '[5]', 5],
    [1000, whole, '[1]00[0]', 1000],
    ['1,234', whole, '[1]23[4]', 1234],
    [12.7, whole, '1[2]', 12],
    [-12.7, whole, '1[2]', 12],
    [12.346, cut, '1[2]34', 12.34],
    [12.346, rounded, '1[2]35', 12.35],
    ['1.005', rounded, '[1]01', 1.01],
    [0.5, cut, '50', 0.5],
    [0.5, rounded, '50', 0.5],
    [0.05, cut, '5', 0.05],
    [7, cut, '[7]', 7],
    [0.004, cut, '', 0],
    [12.346, { ...cut, precision: 1 }, '1[2]30', 12.3],
    [1.239, { ...cut, precision: 3 }, '[1]239', 1.239],
    ['20.0270', { ...cut, precision: undefined }, '2[0]027', 20.027],
    ['1234567890123', whole, '[1]23[4]56[7]89[0]12[3]', 1234567890123],
  ])('%j %o: %s', (value, options, rods, number) => {
    const digits = readValue(value, options)
    expect(drawn(digits)).toBe(rods)
    expect(Number(digits)).toBe(number)
  })

  // An empty text counts as 0, but these have no finite number, so there is nothing to draw.
  it.each([['abc'], [null], [undefined], [NaN], [Infinity]])('%s has none', (value) => {
    expect(readValue(value, cut)).toBeUndefined()
  })
})
