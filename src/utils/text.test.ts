/*
 * Checks replacing one character, trimming, and texts built around values that may be missing.
 */
import { expect, it } from 'vitest'
import { known, replaceStr, rtrim } from './text'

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

it('says nothing around what a server has left out', () => {
  const left = (count?: number | null) => known`${count}人未完成`
  // A count of 0 is a value and is shown; undefined and null empty the whole text.
  expect([left(0), left(), left(null)]).toEqual(['0人未完成', '', ''])
})
