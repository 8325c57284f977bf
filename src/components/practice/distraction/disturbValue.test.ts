/*
 * Checks how a row splits into sign and number; a plus, written or implied, is left out of the
 * shown texts.
 */
import { expect, it } from 'vitest'
import { disturbValue } from './disturbValue'

it.each([
  ['-1234.567', '-', '1234.567', '-1,234.567', '-1234.567'],
  ['x3', 'x', '3', 'x3', 'x3'],
  ['÷40', '÷', '40', '÷40', '÷40'],
  ['+5', '+', '5', '5', '5'],
  ['7.50', '+', '7.5', '7.5', '7.5'],
])('reads the row %s', (row, symbol, txt, qtxt, stxt) => {
  expect(disturbValue(row)).toMatchObject({ symbol, txt, qtxt, stxt })
})
