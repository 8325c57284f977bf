/*
 * Covers the arithmetic behind the tapped abacus without mounting anything: which rods carry dots,
 * which numbers a row of digits may mean, and how one tap changes a digit.
 */
import { range } from 'es-toolkit'
import { describe, expect, it } from 'vitest'
import { posPoint, readings, tapped } from './readings'

const digits = (text: string) => Array.from(text, Number)

describe('posPoint', () => {
  // With 4 rods the last dot is on rod 1, or on rod 3 if the units stand last, which leaves room
  // for another on rod 0.
  it.each([
    [1, [], [0]],
    [2, [], [1]],
    [3, [0], [2]],
    [4, [1], [0, 3]],
    [9, [0, 3, 6], [2, 5, 8]],
    [13, [1, 4, 7, 10], [0, 3, 6, 9, 12]],
    [14, [], []],
  ])('%d rods', (columnNum, withDecimals, unitsLast) => {
    expect(posPoint(columnNum, false)).toEqual(withDecimals)
    expect(posPoint(columnNum, true)).toEqual(unitsLast)
  })
})

describe('readings', () => {
  // In 000120000 the dots on rods 0, 3 and 6 give 0.0012, 1.2 and 1200; dropping the point adds
  // 12, and the plain row 120000. Duplicates go, and the order of finding stays.
  it.each([
    ['000012345', false, [0.00012345, 12345, 0.12345, 123.45]],
    ['000001200', false, [0.000012, 12, 0.012, 1200]],
    ['000120000', false, [0.0012, 12, 1.2, 1200, 120000]],
    ['0001234', true, [0.001234, 1234, 1.234]],
    ['1234', true, [1.234, 1234]],
    ['12000', true, [12, 12000]],
    ['12', false, [12]],
    ['00000000000001', true, []],
    ['', true, []],
  ])('%s, units last: %s', (text, unitsLast, expected) => {
    expect(readings(digits(text), unitsLast)).toEqual(expected)
  })

  it('is 0 alone on every empty abacus', () => {
    for (const count of range(1, 14))
      for (const unitsLast of [true, false])
        expect(readings(Array<number>(count).fill(0), unitsLast)).toEqual([0])
  })
})

describe('a tap', () => {
  // Bead 0 adds or takes away 5. Another bead sets the lower count, or clears it when it is the
  // last one counted: 8 with bead 3 gives 5, and 6 with bead 4 gives 9.
  it.each([
    [0, 3, 3],
    [3, 3, 0],
    [3, 1, 1],
    [8, 3, 5],
    [6, 4, 9],
    [3, 0, 8],
    [8, 0, 3],
  ])('on a rod at %d, bead %d, gives %d', (digit, bead, expected) => {
    expect(tapped(digit, bead)).toBe(expected)
  })
})
