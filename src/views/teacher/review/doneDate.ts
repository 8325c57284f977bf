import { getFormatDate, parseTime } from '@/utils/dateTime'

/** The server writes "-", or nothing, for what is not done yet. */
const isDone = (time: string) => Boolean(time) && time !== '-'

/** "今天", "昨天", or the day on which something was done. */
export const doneDate = (time: string) => (isDone(time) ? (getFormatDate(time) ?? '-') : '-')

/** The end of a sentence about a student's work. */
export function doneText(time: string) {
  if (!isDone(time)) return ' 。'
  const day = getFormatDate(time) ?? ''
  // The figures of a date would run into those of the time.
  const gap = /\d$/.test(day) ? ' ' : ''
  return `，${day}${gap}${parseTime(time, '{h}:{i}:{s}')}完成 。`
}
