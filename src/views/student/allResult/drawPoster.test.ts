import { expect, it } from 'vitest'
import { figuresText, getDesignation, type SharePosterRecord } from './drawPoster'

it.each([
  ['59%', ''],
  ['60%', '心算新手'],
  ['79%', '心算新手'],
  ['80%', '心算熟手'],
  ['90%', '心算能手'],
  ['99%', '心算能手'],
  ['100%', '心算达人'],
  ['-', ''],
])('who got %s right is a "%s"', (rate, designation) =>
  expect(getDesignation(rate)).toBe(designation),
)

it('sums a homework up in one line', () => {
  const data = { totalSmallCount: 12, incorrectTotalCount: 2, totalTime: '3725' }
  expect(figuresText({ data } as SharePosterRecord)).toBe('总题数12题 答对10题 用时01时02分05秒')
})
