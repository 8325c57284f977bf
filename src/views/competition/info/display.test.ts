/*
 * Checks the figures of the waiting screen, including a status beyond the table and a record
 * without statistics.
 */
import { expect, it } from 'vitest'
import { competitionProgress, dayDigits, waitingProgress } from './display'

it('shows how far the contest and the other players have come', () => {
  expect([0, 2, 3, 4, 8, 9, 10].map(competitionProgress)).toEqual([0, 20, 40, 80, 80, 100, 0])

  const statistics = {
    eventPlayersFinishedCount: 1,
    eventPlayersTotalCount: 8,
    schedulePlayersFinishedCount: 2,
    schedulePlayersTotalCount: 3,
  }
  // One of 8 is 12.5 per cent, rounded up to 13; 2 of 3 is 67. Missing counts give 0 rather than a
  // division by zero.
  expect(waitingProgress({ statistics }, true)).toBe(13)
  expect(waitingProgress({ statistics }, false)).toBe(67)
  expect(waitingProgress({}, false)).toBe(0)
})

it('counts days on three places or more', () => {
  expect([7, 125, 1000].map((days) => dayDigits(days).join(''))).toEqual(['007', '125', '1000'])
})
