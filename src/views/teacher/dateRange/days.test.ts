/*
 * Pins down the ranges of days under a faked clock: they end with the day in China, wherever the
 * device is, and a newly chosen day never leaves them reversed.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { lastMonth, lastWeek, rangeWith } from './days'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

// One month before 31 March would be 31 February, so it falls back to the 29th in a leap year.
it.each([
  ['2024-03-31T02:00:00Z', '2024-03-24', '2024-02-29', '2024-03-31'],
  // Already the next day in China.
  ['2025-01-14T16:30:00Z', '2025-01-08', '2024-12-15', '2025-01-15'],
])('counts back from the day in China at %s', (now, week, month, today) => {
  vi.useFakeTimers({ now: new Date(now) })
  expect([lastWeek(), lastMonth()]).toEqual([
    { start: week, end: today },
    { start: month, end: today },
  ])
})

it('counts seven days where one of them lost an hour', () => {
  vi.stubEnv('TZ', 'America/New_York')
  // New York's clocks went forward on 10 March. There, 168 hours before 00:30 on the 14th is 23:30
  // on the 6th, so only counting by calendar days gives the 7th.
  vi.useFakeTimers({ now: new Date('2024-03-13T16:30:00Z') })
  expect(lastWeek()).toEqual({ start: '2024-03-07', end: '2024-03-14' })
})

it.each([
  ['start', '2024-03-30', '2024-03-30', '2024-03-31'],
  ['start', '2024-04-02', '2024-03-31', '2024-04-02'],
  ['end', '2024-03-28', '2024-03-24', '2024-03-28'],
  ['end', '2024-03-20', '2024-03-20', '2024-03-24'],
] as const)('a new %s of %s gives %s to %s', (place, day, start, end) => {
  expect(rangeWith({ start: '2024-03-24', end: '2024-03-31' }, place, day)).toEqual({ start, end })
})
