/*
 * Checks that a repeated value comes out marked as new, that unmarking restores it, and that other
 * values pass through untouched.
 */
import { expect, it } from 'vitest'
import { numAddID, numRemoveID } from './repeatMark'

it.each([
  ['5', '5'],
  [
    ['1', '2'],
    ['1', '2'],
  ],
])('makes a repeated %j a new value that shows the same', (before, now) => {
  const marked = numAddID(before, now)
  expect(marked).not.toEqual(now)
  expect(numRemoveID(marked)).toEqual(now)
})

it.each([
  ['5', '6'],
  ['5', ['5']],
  [['5'], '5'],
  [['1', '2'], ['1']],
])('leaves what follows %j as it is: %j', (before, now) => {
  expect(numAddID(before, now)).toBe(now)
})

it('removes nothing but its own mark', () => {
  // A cut needs three pieces between underscores: '5_a' has two and stays whole.
  expect(numRemoveID(['5_a', '25_different_1700000000000'])).toEqual(['5_a', '25'])
})
