/*
 * Checks how rows split into sign and grouped number, and how they join again. The twenty-digit
 * row would lose digits if it passed through a JavaScript number.
 */
import { expect, it } from 'vitest'
import { isEquationMDSymbol, joinRows, readRow } from './equationRows'

it.each([
  ['1234', '+', '1,234'],
  ['-56', '-', '56'],
  ['7.50', '+', '7.50'],
  ['+8', '+', '8'],
  ['x1200.0', 'x', '1,200.0'],
  ['÷12', '÷', '12'],
  ['12345678901234567890', '+', '12,345,678,901,234,567,890'],
])('reads the row %s', (row, symbol, txt) => {
  expect(readRow(row)).toEqual({ symbol, txt })
})

it('writes a question in one line, and knows whether it multiplies or divides', () => {
  const sum = ['1234', '-56', '7.50'].map(readRow)
  expect(joinRows(sum)).toBe('1,234-56+7.50')
  expect(isEquationMDSymbol(sum)).toBe('')
  // The -5 is passed over, and ÷7 wins because it stands before x3.
  expect(isEquationMDSymbol(['12', '-5', '÷7', 'x3'].map(readRow))).toBe('÷')
})
