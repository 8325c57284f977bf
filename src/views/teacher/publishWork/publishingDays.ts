import type { AddTaskPayload } from '@/api/schoolTypes'
import { createNowDate, daysLater, getRangeDate } from '@/utils/dateTime'
import { dayOf } from '../dateRange/days'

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

/** What is left of the days that were chosen; new ones once they are all over. */
export function daysAhead({ start_time, end_time }: Pick<WorkConfig, 'start_time' | 'end_time'>) {
  const fresh = initWorkConfig()
  const today = fresh.start_time
  if (end_time < today) return { start_time: today, end_time: fresh.end_time }
  return { start_time: start_time < today ? today : start_time, end_time }
}

/** Noon, which every day has. In some zones a clock skips midnight. */
const noonOf = (day: string) => new Date(`${day}T12:00:00`)

/** One period for each homework to publish. */
export function publishingDays({
  start_time,
  end_time,
  ruls,
  arrange_week,
}: Omit<WorkConfig, 'title'>): Pick<AddTaskPayload, 'start_time' | 'end_time'>[] {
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
