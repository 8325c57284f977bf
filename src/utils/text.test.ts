import { expect, it } from 'vitest'
import { replaceStr, rtrim } from './text'

it.each([
  [1, 'x', 'axc'],
  [1, '', 'ac'],
  [5, 'x', 'abcx'],
])('replaces the character at %i of abc by "%s"', (index, char, text) => {
  expect(replaceStr('abc', index, char)).toBe(text)
})

it('trims both ends', () => {
  expect(rtrim('  b \n')).toBe('b')
})
