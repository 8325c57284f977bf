/*
 * Checks the least and greatest length for the first number, both when rows are subtracted from it
 * and when they are added.
 */
import { expect, it } from 'vitest'
import { firstRowBounds } from './firstRowBounds'

// Five rows of one digit and two of three: log10(2) + 3 + 1 is about 4.3, rounded up to 5.
it.each([
  [{ digit2: 10 }, 3, 8],
  [{ digit2: 2 }, 3, 8],
  [{ digit1: 5, digit3: 2 }, 5, 8],
  [{ digit8: 20 }, 10, 10],
  // Up to 189, which two digits can't hold.
  [{ digit1: 10, digit2: 1 }, 3, 8],
  [{ digit9: 4 }, 10, 10],
])('lets the first number hold all that is subtracted: %j', (digits, min, max) => {
  expect(firstRowBounds({ mode: 'minus', digits })).toEqual({ min, max })
  expect(firstRowBounds({ mode: 'plus', digits })).toEqual({ min: 0, max: 8 })
})

it('leaves out longer rows where it is told to', () => {
  expect(firstRowBounds({ mode: 'minus', digits: { digit2: 2, digit9: 4 } }, 8).min).toBe(3)
})
