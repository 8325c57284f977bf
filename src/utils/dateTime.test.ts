/*
 * Pins down how times are read, written and counted: formats, names of days, steps of a month,
 * durations and ranges. The results depend on the clock and the time zone, so some tests set these
 * themselves, and both are put back after each test.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import {
  durationText,
  createNowDate,
  endDay,
  getFormatDate,
  getPreMonthDay,
  getRangeDate,
  parseTime,
  timeFormat,
} from './dateTime'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

/**
 * Months count from 0, so this is 7 January, a Sunday. Its single digits show whether zeros are
 * put in front.
 */
const moment = new Date(2024, 0, 7, 8, 3, 9)
const seconds = moment.getTime() / 1000

// Numbers may be seconds or milliseconds, also as text, and fractions of a second are cut off.
// Zero and the empty text give null, an unreadable text gives NaN.
it.each([
  [moment, undefined, '2024-01-07 08:03:09'],
  [seconds, '', '2024-01-07 08:03:09'],
  [seconds * 1000 + 638, undefined, '2024-01-07 08:03:09'],
  [String(seconds * 1000), undefined, '2024-01-07 08:03:09'],
  ['2024-01-07 08:03:09', '{yyyy}/{mm}/{dd}', '2024/01/07'],
  ['2024-01-07', '{m}-{d} {a} {h}', '01-07 日 00'],
  ['no date', '{y}-{m}', 'NaN-NaN'],
  [0, undefined, null],
  ['', undefined, null],
])('writes the time %s by the format %s as %s', (time, format, text) => {
  expect(parseTime(time, format)).toBe(text)
})

it('reads the times of answers on iPads too, whose dates have no fractions', () => {
  // Stands in for a browser that finds any text with a dot invalid, so the fraction must be gone
  // before the date is made.
  class PadDate extends Date {
    constructor(text: string) {
      super(text.includes('.') ? NaN : text)
    }
  }
  vi.stubGlobal('Date', PadDate)
  expect(parseTime('2026-12-23 10:11:12.345')).toBe('2026-12-23 10:11:12')
})

// The calendar day decides, not the hours passed: 23:59 on 29 February is only 65 seconds ago and
// already yesterday.
it.each([
  [new Date(2024, 2, 1, 0, 0, 1), '今天'],
  [new Date(2024, 1, 29, 23, 59), '昨天'],
  [new Date(2024, 1, 28, 23, 59), '2024-02-28'],
  [null, null],
  // A server's text, on the clocks of UTC+8.
  ['2024-03-01 00:00:00', '今天'],
])('just after midnight on 1 March, %s is %s', (time, text) => {
  vi.useFakeTimers({ now: new Date(2024, 2, 1, 0, 0, 5) })
  expect(getFormatDate(time)).toBe(text)
})

// An end at midnight sharp belongs to the day before, while a date without a time lasts through
// its own day.
it.each([
  ['2024-03-01 00:00:00', '2024-02-29'],
  ['2024-03-01 00:00:01', '2024-03-01'],
  ['2024-03-01 23:59:59', '2024-03-01'],
  ['2024-03-01', '2024-03-01'],
  ['', null],
])('what ends at "%s" lasts until %s', (end, day) => {
  expect(endDay(end)).toBe(day)
})

// A day that the earlier month lacks becomes its last one: 31 March gives 29 February in a leap
// year.
it.each([
  ['2024-01-15', '2023-12-15'],
  ['2024-03-31', '2024-02-29'],
  ['2023-3-31', '2023-02-28'],
  ['2024-11-05', '2024-10-05'],
])('one month before %s is %s', (date, earlier) => {
  expect(getPreMonthDay(date)).toBe(earlier)
})

it.each(['2024-13-01', '2024-00-01', '2024-01-32', '2024/01/01', ''])('refuses "%s"', (date) => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  expect(getPreMonthDay(date)).toBe('')
  expect(log).toHaveBeenCalledOnce()
})

it.each([
  [5.7, '00:00:05'],
  [59, '00:00:59'],
  ['60', '00:01:00'],
  [3599.9, '00:59:59'],
  [3600, '01:00:00'],
  [360_000, '100:00:00'],
  ['soon', '00:00:00'],
])('writes %s seconds as %s', (time, text) => {
  expect(timeFormat(time)).toBe(text)
})

it('says a duration in words', () => expect(durationText(3725)).toBe('01时02分05秒'))

describe('the days of a range', () => {
  const monday = new Date(2024, 0, 1, 10)
  const sunday = new Date(2024, 0, 7, 10)

  // Weekdays count from 0 for Sunday and may be texts. An empty list or none lets every day
  // through, and a range that ends before it starts is empty.
  it.each([
    [monday, sunday, [], [1, 2, 3, 4, 5, 6, 7]],
    [monday, sunday, [0, '6'], [6, 7]],
    [monday, monday, undefined, [1]],
    [sunday, monday, undefined, []],
  ])('from %s to %s on the weekdays %s', (start, end, weekdays, days) => {
    expect(getRangeDate(start, end, weekdays).map((day) => day.getDate())).toEqual(days)
  })
})

it('counts every day once where a clock is put back', () => {
  // Clocks there go back on 3 November 2024, a day of 25 hours; steps of 24 hours would land on
  // 23:00 of that same day.
  vi.stubEnv('TZ', 'America/New_York')
  const days = getRangeDate(new Date(2024, 10, 2), new Date(2024, 10, 5))
  expect(days.map((day) => parseTime(day, '{d} {h}'))).toEqual(['02 00', '03 00', '04 00', '05 00'])
})

it.each(['UTC', 'America/New_York', 'Asia/Shanghai'])('reads the clock of UTC+8 in %s', (zone) => {
  vi.stubEnv('TZ', zone)
  // 20:30 UTC is 04:30 of the next day at UTC+8, so the date has to change along with the hour.
  vi.useFakeTimers({ now: Date.UTC(2024, 0, 5, 20, 30) })
  expect(parseTime(createNowDate())).toBe('2024-01-06 04:30:00')
})
