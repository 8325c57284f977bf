/*
 * Checks how numbers and question rows become text, and how rows are split into operator and
 * number. Each table gives inputs and the exact text expected. The tables differ mainly in what
 * survives: numberToFormat writes the value, textToFormat keeps the decimals as typed.
 */
import { expect, it } from 'vitest'
import {
  levelFormat,
  numberFormatInfo,
  numberToFormat,
  parseDigitsFormas,
  setNumSymbol,
  splitSymbols,
  textToFormat,
  thisBehindNumberFillZero,
} from './numberText'

it.each([
  ['1234.50', '1,234.5'],
  [-1234567.125, '-1,234,567.125'],
  [' +0.50 ', '0.5'],
  [1e-7, '0.0000001'],
  [1e21, '1,000,000,000,000,000,000,000'],
  ['1e3', 'NaN'],
  ['1,234', 'NaN'],
])('writes the value %s as %s', (value, text) => {
  expect(numberToFormat(value)).toBe(text)
})

// Old commas are removed before new ones are set, so "1,2345" becomes "12,345". A text that is no
// number loses its commas too, as "a,b" shows, while quotients with a remainder return before that
// step.
it.each([
  ['1234.5670', '1,234.5670'],
  ['1,234,567.10', '1,234,567.10'],
  ['1,2345', '12,345'],
  ['-0.5', '-0.5'],
  ['.5', '0.5'],
  ['123456789012345678901234', '123,456,789,012,345,678,901,234'],
  ['1234余3', '1234余3'],
  ['5678......3', '5678......3'],
  ['a,b', 'ab'],
  ['', ''],
  [1234, 1234],
  [undefined, undefined],
])('separates the thousands of the answer %s: %s', (text, shown) => {
  expect(textToFormat(text)).toBe(shown)
})

it.each([
  ['-1234.50', '-', '1,234.50'],
  ['x1234', 'x', '1,234'],
  ['1234', '+', '1,234'],
  ['1234余5', '+', '1234余5'],
  ['1234......5', '+', '1234......5'],
])('takes the operator off %s', (row, symbol, number) => {
  expect(setNumSymbol(row)).toEqual({ symbol, number })
})

// Only "-", "x" and "÷" count as shown operators. A "+" therefore stays in `av`, and disappears
// from `value` when the number is written.
it.each([
  ['x1234', { symbol: 'x', av: '1234', value: '1,234', text: 'x1,234' }],
  [-1234.5, { symbol: '-', av: '1234.5', value: '1,234.5', text: '-1,234.5' }],
  ['+5', { symbol: '', av: '+5', value: '5', text: '5' }],
])('describes the row %s', (row, info) => {
  expect(numberFormatInfo(row)).toEqual(info)
})

it.each([
  ['-12', 1, '12'],
  ['x12', 2, '12'],
  ['÷12', 3, '12'],
  ['+12', 0, '+12'],
  ['12', 0, '12'],
  ['', 0, ''],
])('splits the row "%s"', (row, fhi, num) => {
  expect(splitSymbols(row)).toEqual({ fhi, num })
})

it.each([
  [1, '一'],
  ['10', '十'],
  [12, '12'],
  [0, '0'],
  ['段位', '段位'],
])('writes the level %s as %s', (level, text) => {
  expect(levelFormat(level)).toBe(text)
})

it('lists the counts of the digits asked for', () => {
  expect(parseDigitsFormas({ digit1: 3, digit2: 0, digit3: 5 })).toBe('3个1位数,5个3位数,')
  expect(parseDigitsFormas()).toBe('')
})

// Padding needs a longer neighbour: "7" is shorter than "012", but "12" is as long as "01" and
// stays. With no neighbours the longest length is -Infinity, so nothing is added.
it.each([
  [['012', '045'], '7', '07'],
  [['012', '45'], '7', '7'],
  [['01'], '12', '12'],
  [[], '7', '7'],
])('fills up behind %j the text %s: %s', (others, text, filled) => {
  expect(thisBehindNumberFillZero(others, text)).toBe(filled)
})
