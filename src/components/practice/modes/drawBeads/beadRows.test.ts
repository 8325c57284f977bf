/*
 * Checks the pure rules of the bead mode: the total each row expects, the rods that takes, how
 * beads are read as a number, and how rows are judged.
 */
import { expect, it } from 'vitest'
import { readings } from '../../../abacuses/abacusBox/readings'
import { chosenReading } from '../../modeKit/chosenReading'
import { columnNum, expectedValues, judgedAnswer } from './beadRows'

it.each([
  [['12', '35', '-8'], '', ['12', '47', '39'], 2],
  [['8', '-12', '007'], '', ['8', '-4', '3'], 2],
  [['10', '÷3', 'x3'], '', ['10', '3.33', '9.99'], 5],
  [['1.2', '3.4'], '', ['1.2', '4.6'], 4],
  [['12345678901', '0.5'], '', ['12345678901', '12345678901.5'], 13],
  [['99999', 'x99999999', 'x9'], '', ['99999', '9999899900001', '89999099100009'], 13],
  [['12'], '12', ['12'], 2],
])('%j expects %s%j on %d rods', (rows, answer, expected, rods) => {
  expect(expectedValues(rows, answer)).toEqual(expected)
  // Whole numbers need their longest text, minus sign included. With decimals it is the longest
  // whole part plus 3: 10 beside 3.33 gives 5.
  expect(columnNum(expected)).toBe(rods)
})

// Beads carry no point: 12500 passes for 12.5 only where that is expected.
it.each([
  ['12500', '12.5', '12.5'],
  ['12400', '12.5', '12400'],
  ['7500', '7.50', '7.50'],
  // The last reading would be 1.234.
  ['0001234', '5', '1234'],
  ['00', '0', '0'],
])('beads at %s where %s is expected are read as %s', (digits, expected, value) => {
  expect(chosenReading(readings(Array.from(digits, Number), true), expected)).toBe(value)
})

it('judges each row by itself', () => {
  expect(judgedAnswer(['12', '40', '39'], ['12', '47', '39'])).toBe('t_12__f_40__t_39')
})
