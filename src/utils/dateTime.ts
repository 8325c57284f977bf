const HOUR = 3_600_000
const MINUTE = 60_000
const CHINA = 8
const WEEKDAYS = '日一二三四五六'

const twoDigits = (value: number) => String(value).padStart(2, '0')

function toDate(time: Date | number | string): Date {
  if (time instanceof Date) return time
  if (typeof time === 'string' && !/^\d+$/.test(time)) {
    // With slashes the platform reads a bare date as local time, with hyphens as UTC. iPads then
    // take no fraction of a second.
    return new Date(time.replaceAll('-', '/').replace(/\.\d+$/, ''))
  }
  const isSeconds = String(time).length === 10
  return new Date(Number(time) * (isSeconds ? 1000 : 1))
}

/** The time written by a format such as "{y}-{m}-{d} {h}:{i}:{s}"; {a} is the weekday. */
export function parseTime(time?: Date | number | string | null, cFormat?: string): string | null {
  if (!time) return null
  const date = toDate(time)
  const fields: Record<string, string> = {
    y: twoDigits(date.getFullYear()),
    m: twoDigits(date.getMonth() + 1),
    d: twoDigits(date.getDate()),
    h: twoDigits(date.getHours()),
    i: twoDigits(date.getMinutes()),
    s: twoDigits(date.getSeconds()),
    a: WEEKDAYS[date.getDay()] ?? '',
  }
  const format = cFormat || '{y}-{m}-{d} {h}:{i}:{s}'
  return format.replace(/\{[ymdhisa]*([ymdhisa])\}/g, (_, field: string) => fields[field])
}

const dayText = (time?: Date | number | string | null) => parseTime(time, '{y}-{m}-{d}')

/** "今天", "昨天" or the day. Texts come from the server, and are on the clocks of UTC+8. */
export function getFormatDate(time?: Date | number | string | null): string | null {
  const day = dayText(time)
  const yesterday = typeof time === 'string' ? createNowDate() : new Date()
  if (day === dayText(yesterday)) return '今天'
  yesterday.setDate(yesterday.getDate() - 1)
  return day === dayText(yesterday) ? '昨天' : day
}

/** The day that an end belongs to: at 00:00 it is the day before. A day alone ends with itself. */
export const endDay = (end: string) =>
  dayText(/ 00:00(:00)?$/.test(end) ? daysLater(toDate(end), -1) : end)

/** The same day one month earlier, or that month's last day when it is shorter. */
export function getPreMonthDay(date: string): string {
  const [, year, month, day] = (/^(\d{4})-(\d{1,2})-(\d{1,2})$/.exec(date) ?? []).map(Number)
  if (!month || !day || month > 12 || day > 31) {
    console.error('日期或格式有误！请输入正确的日期格式（年-月-日）')
    return ''
  }
  // Day 0 is the last day of the month before.
  const earlier = new Date(year, month - 1, 0)
  earlier.setDate(Math.min(day, earlier.getDate()))
  return dayText(earlier) ?? ''
}

/** Seconds as hours, minutes and seconds; the hours have no limit. */
export function timeFormat(time: number | string): string {
  const seconds = Math.floor(Number(time))
  if (!Number.isFinite(seconds)) return '00:00:00'
  return [seconds / 3600, (seconds % 3600) / 60, seconds % 60]
    .map((part) => twoDigits(Math.floor(part)))
    .join(':')
}

/** Seconds in words: 307 gives "00时05分07秒". */
export function durationText(seconds: number | string): string {
  const [hours, minutes, rest] = timeFormat(seconds).split(':')
  return `${hours}时${minutes}分${rest}秒`
}

/** The same time of day so many days later. A day on which clocks change does not last 24 hours. */
export function daysLater(time: Date, days: number): Date {
  const later = new Date(time)
  later.setDate(later.getDate() + days)
  return later
}

/** The days from the first date to the last, or only those on the given weekdays (0 is Sunday). */
export function getRangeDate(
  startDate: Date,
  endDate: Date,
  weekX: readonly (number | string)[] = [],
): Date[] {
  const weekdays = weekX.map(Number)
  const days: Date[] = []
  for (let count = 0, day = startDate; day <= endDate; day = daysLater(startDate, count)) {
    if (!weekdays.length || weekdays.includes(day.getDay())) days.push(day)
    count += 1
  }
  return days
}

/** Now on the wall clock of UTC+8, wherever the device stands. */
export const createNowDate = () => {
  const now = new Date()
  return new Date(now.getTime() + now.getTimezoneOffset() * MINUTE + CHINA * HOUR)
}
