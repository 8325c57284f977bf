/*
 * Checks the rounding of rates, the pass mark of 60 and the search for a part's last submission.
 */
import { expect, it } from 'vitest'
import { isPassRate, lastSubmission, percent } from './results'

// 1 of 8 is 12.5 and rounds up to 13. `toBe` compares like `Object.is`, so NaN matches NaN.
it.each([
  [1, 8, 13],
  [1, 3, 33],
  [119, 200, 60],
  [35, 44, 80],
  [0, 0, NaN],
])('%i right of %i are %i %%', (right, all, rate) => expect(percent(right, all)).toBe(rate))

it.each([
  ['59%', false],
  ['60%', true],
  ['100%', true],
  ['-', false],
  ['', false],
])('a rate of "%s" passes: %s', (rate, passes) => expect(isPassRate(rate)).toBe(passes))

it('finds what was handed in last for a part, whether its id is a number or a text', () => {
  const studentSubHomework = [
    { sub_homework_id: '12', duration: 1 },
    { sub_homework_id: 12, duration: 2 },
    { sub_homework_id: 112, duration: 3 },
  ]
  expect(lastSubmission({ studentSubHomework }, '12')?.duration).toBe(2)
  // Ids must match whole: 2 is not found in 12 or 112.
  expect(lastSubmission({ studentSubHomework }, 2)).toBeUndefined()
})
