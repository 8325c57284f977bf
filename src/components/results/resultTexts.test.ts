/*
 * Pins the result texts at the values where their output changes.
 */
import { expect, it } from 'vitest'
import { demonstrationOf, isDemonstrable, praiseOf, summaryText } from './resultTexts'

// `-` and the empty text parse to NaN, which fails every comparison and so earns no praise.
it.each([
  ['59%', '仍需努力哦！'],
  ['60%', '继续加油哦！'],
  ['79%', '继续加油哦！'],
  ['80%', '你真棒！'],
  ['99%', '你真棒！'],
  ['100%', '你太优秀了！'],
  ['-', ''],
  ['', ''],
])('a rate of "%s" earns "%s"', (rate, praise) => expect(praiseOf(rate)).toBe(praise))

it('sums a run up, with its time where there is one', () => {
  const figures = { total: 5, wrong: 1, rate: '80%' }
  const text = '共 5 题，做对 4 题，做错 1题，正确率：80%'
  expect(summaryText({ ...figures, duration: 0 })).toBe(text)
  expect(summaryText({ ...figures, duration: 62 })).toBe(`${text}，用时00时01分02秒`)
})

// Only the question loses commas and the sign of the first row; the text keeps both.
it.each([
  [['1,234', '-56', '789'], '1234-56+789', '1,234-56+789='],
  [['1,234', 'x56'], '1234x56', '1,234x56='],
  [['-5', '6'], '5+6', '-5+6='],
  [['12.5'], '12.5', '12.5='],
])('the abacus works %j as %s', (rows, question, text) =>
  expect(demonstrationOf(rows)).toEqual({ question, text }),
)

// Commas take no room but a decimal point does: `1234567.5` has 9 characters, and fewer than 9 are
// allowed.
it.each([
  ['12,345,678', true],
  ['1,234.5', true],
  ['123,456,789', false],
  ['1,234,567.5', false],
  ['18......16', true],
  ['12345678余12', true],
  ['123456789......1', false],
])('the abacus has room for %s: %s', (answer, fits) => expect(isDemonstrable(answer)).toBe(fits))
