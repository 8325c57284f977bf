/*
 * Sets the two judges side by side: '7.0' for '7' is not right as a stored answer, yet costs no
 * life, because `isWrong` compares plain numbers by value.
 */
import { expect, it } from 'vitest'
import { isCorrect, isWrong } from './judge'

it.each([
  ['1,234', '1234', true],
  ['7.0', '7', false],
  ['t_12__t_40', '7', true],
  ['t_12__f_40', '40', false],
  ['12--13', '13', true],
  ['13--12', '13', false],
  ['3余1', '3余1', true],
  [undefined, '', false],
])('the stored answer %s to %s is right: %s', (given, expected, right) => {
  expect(isCorrect(given, expected)).toBe(right)
})

// An empty answer counts as 0, so it costs a life against '5' but not against '0'.
it.each([
  ['12', undefined, false],
  ['12', '', false],
  ['7.0', '7', false],
  ['1234', '1,234', false],
  ['', '0', false],
  ['', '5', true],
  ['12', '13', true],
  ['3余1', '3余1', false],
  ['8......3', '8......3', false],
  ['3余1', '3', true],
])('the answer %s costs a life where %s is right: %s', (given, expected, costs) => {
  expect(isWrong(given, expected)).toBe(costs)
})
