import type { AddTaskPayload } from '@/api/schoolTypes'
import { createNowDate, daysLater, getRangeDate } from '@/utils/dateTime'
import { dayOf } from '../dateRange/days'

/** How many days are published at the most. */
export const MOST_DAYS = 14

/** What the first step asks for, beside the students. */
export interface WorkConfig {
  title: string
  /** The first and the last day, "YYYY-MM-DD" on the clocks of UTC+8. */
  start_time: string
  end_time: string
  ruls: 'once' | 'dayOnce' | 'weekly'
  /** The ticked weekdays; 0 is Sunday. They count for "weekly" alone. */
  arrange_week: number[]
}

export function initWorkConfig(): WorkConfig {
  const now = createNowDate()
  return {
    title: '',
    start_time: dayOf(now),
    end_time: dayOf(daysLater(now, 1)),
    ruls: 'once',
    arrange_week: [],
  }
}

export const isOver = ({ end_time }: Pick<WorkConfig, 'end_time'>) =>
  end_time < dayOf(createNowDate())

/** What is left of the days that were chosen; new ones once they are all over. */
export function daysAhead(days: Pick<WorkConfig, 'start_time' | 'end_time'>) {
  const { start_time: today, end_time } = initWorkConfig()
  if (isOver(days)) return { start_time: today, end_time }
  return { start_time: days.start_time < today ? today : days.start_time, end_time: days.end_time }
}

/** Noon, which every day has. In some zones a clock skips midnight. */
const noonOf = (day: string) => new Date(`${day}T12:00:00`)

/** "YYYY-MM-DD HH:mm:ss" on the clocks of UTC+8. */
export type Period = Pick<AddTaskPayload, 'start_time' | 'end_time'>

/** One period for each homework to publish. */
export function publishingDays({
  start_time,
  end_time,
  ruls,
  arrange_week,
}: Omit<WorkConfig, 'title'>): Period[] {
  if (ruls === 'once') {
    return [{ start_time: `${start_time} 00:00:00`, end_time: `${end_time} 23:59:59` }]
  }
  return getRangeDate(noonOf(start_time), noonOf(end_time))
    .filter((day) => ruls === 'dayOnce' || arrange_week.includes(day.getDay()))
    .map((day) => ({
      start_time: `${dayOf(day)} 00:00:00`,
      end_time: `${dayOf(daysLater(day, 1))} 00:00:00`,
    }))
}

/** The last day when no more than `MOST_DAYS` are published. */
export const lastDayOf = (form: WorkConfig) =>
  publishingDays(form)[MOST_DAYS - 1]?.start_time.slice(0, 10) ?? form.end_time
