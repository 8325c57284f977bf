import { createNowDate, daysLater, getPreMonthDay, parseTime } from '@/utils/dateTime'

/** Two days as "YYYY-MM-DD", the first one first. Such texts compare like the days. */
export interface DayRange {
  start: string
  end: string
}

export const dayOf = (time: Date) => parseTime(time, '{y}-{m}-{d}') ?? ''

/** One of the days is chosen anew. If it lies on the wrong side of the other, the two swap. */
export function rangeWith(range: DayRange, place: keyof DayRange, day: string): DayRange {
  const [start, end] = [day, place === 'start' ? range.end : range.start].sort()
  return { start, end }
}

/** The seven days before today, and today. */
export function lastWeek(): DayRange {
  const now = createNowDate()
  return { start: dayOf(daysLater(now, -7)), end: dayOf(now) }
}

export function lastMonth(): DayRange {
  const today = dayOf(createNowDate())
  return { start: getPreMonthDay(today), end: today }
}
