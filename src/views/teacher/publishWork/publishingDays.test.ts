/*
 * Checks how a range of days becomes periods to publish, with today reckoned on the clocks of
 * UTC+8. The clock is frozen where the result depends on today, and real time returns after each
 * test; the other cases give both ends of the range themselves.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { daysAhead, initWorkConfig, publishingDays, type WorkConfig } from './publishingDays'

afterEach(() => vi.useRealTimers())

const daysOf = (fields: Partial<WorkConfig>) =>
  publishingDays({ ...initWorkConfig(), ...fields }).map((day) => Object.values(day))

it('begins with today and tomorrow in China', () => {
  // In UTC+8 this is already 01:00 on 6 May.
  vi.useFakeTimers({ now: new Date('2024-05-05T17:00:00Z') })
  expect(daysOf({})).toEqual([['2024-05-06 00:00:00', '2024-05-07 23:59:59']])
})

it.each([
  ['2024-05-06', '2024-05-10', '2024-05-08', '2024-05-10'],
  ['2024-05-06', '2024-05-07', '2024-05-08', '2024-05-09'],
  ['2024-05-08', '2024-05-08', '2024-05-08', '2024-05-08'],
])('publishes nothing for a day that is over: %s to %s on 8 May', (start, end, first, last) => {
  // Midnight of 8 May in UTC+8. A range that has begun loses its past days, one that ended on the
  // 7th becomes today and tomorrow, and a day still counts while it lasts.
  vi.useFakeTimers({ now: new Date('2024-05-07T16:00:00Z') })
  const days = daysAhead({ start_time: start, end_time: end })
  expect(Object.values(days)).toEqual([first, last])
})

it('gives a homework for each day, or for each ticked weekday', () => {
  const range = { start_time: '2024-05-06', end_time: '2024-05-26' }
  const daily = daysOf({ ...range, ruls: 'dayOnce', arrange_week: [3] })
  // The ticked weekday is ignored here, and the list may be longer than `MOST_DAYS`.
  expect(daily).toHaveLength(21)
  expect(daily[1]).toEqual(['2024-05-07 00:00:00', '2024-05-08 00:00:00'])

  const weekly = { ...range, ruls: 'weekly' as const, arrange_week: [3] }
  // 6 May 2024 is a Monday, so the Wednesdays are the 8th, 15th and 22nd.
  expect(daysOf(weekly).map(([start]) => start.slice(8, 10))).toEqual(['08', '15', '22'])
  expect(daysOf({ ...weekly, end_time: '2024-05-07' })).toEqual([])
})

// New York puts its clocks back on 3 November 2024, Santiago skips the midnight of 8 September.
it.each([
  ['America/New_York', '2024-11-02', '2024-11-04', '2024-11-05'],
  ['America/Santiago', '2024-09-07', '2024-09-09', '2024-09-10'],
])('ends each day where the next one begins in %s', (zone, first, last, next) => {
  vi.stubEnv('TZ', zone)
  const days = daysOf({ start_time: first, end_time: last, ruls: 'dayOnce' })
  expect(days).toHaveLength(3)
  expect(days.flat().every((time) => time.endsWith(' 00:00:00'))).toBe(true)
  expect(days.map(([start]) => start).slice(1)).toEqual(days.map(([, end]) => end).slice(0, 2))
  expect([days[0][0], days[2][1]]).toEqual([`${first} 00:00:00`, `${next} 00:00:00`])
})
