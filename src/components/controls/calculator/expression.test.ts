/*
 * Presses keys by their labels and checks the text that applyKey builds, the keys it refuses and
 * the texts that count as complete.
 */
import { expect, it } from 'vitest'
import { applyKey, btnList, isComplete } from './expression'

const keyOf = (label: string) => btnList.find((key) => key.label === label)!

/** The text after some keys; refused ones leave it as it is. */
const type = (text: string, labels: string) =>
  labels.split(' ').reduce((typed, label) => applyKey(typed, keyOf(label)) ?? typed, text)

it.each([
  ['', '00', '0'],
  ['0', '5', '5'],
  ['0', '. 5', '0.5'],
  ['1.5', '.', '1.5'],
  ['12+', '-', '12-'],
  ['12+3', '-', '12+3-'],
  ['12x3', '. 5', '12x3.5'],
  ['1234567', '8', '1234567'],
  ['123456', '00', '1234560'],
  ['1234567', '. 8 9 1', '1234567.89'],
  ['3.1', '00', '3.10'],
  ['12+0', '5', '12+5'],
  ['12-', '00', '12-0'],
  ['1.05', '撤回 撤回 撤回', '1'],
  ['', '撤回', ''],
  ['12x3', '清空', ''],
])('%s and the keys %s give %s', (text, labels, expected) => {
  // Only the number at the end is trimmed: 1234567 with the keys . 8 9 1 becomes 1234567.89,
  // without the third decimal.
  expect(type(text, labels)).toBe(expected)
})

it.each([
  ['', '+ - x ÷ .'],
  ['1.', '+ .'],
  ['12+', '.'],
  ['12+3-', 'x ÷'],
  ['12x', '+ - ÷'],
  ['12x3', '-'],
])('after "%s" the keys %s are refused', (text, labels) => {
  // Refusal is undefined, not an empty string, which 清空 gives as a proper result.
  for (const label of labels.split(' ')) expect(applyKey(text, keyOf(label))).toBeUndefined()
})

it('takes an expression only when it ends with a number', () => {
  // 12÷0 passes, for only the last character is looked at.
  expect(['', '12+', '3.', '12÷0', '12+3'].filter(isComplete)).toEqual(['12÷0', '12+3'])
})
