import { getFormatDate, parseTime } from '@/utils/dateTime'

/** The server writes "-", or nothing, for what is not done yet. */
const isDone = (time: string) => Boolean(time) && time !== '-'

/** "今天", "昨天", or the day on which something was done. */
export const doneDate = (time: string) => (isDone(time) ? (getFormatDate(time) ?? '-') : '-')

/** The end of a sentence about a student's work. */
export const doneText = (time: string) =>
  isDone(time) ? `，${getFormatDate(time)}${parseTime(time, '{h}:{i}:{s}')}完成 。` : ' 。'
