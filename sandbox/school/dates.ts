const MINUTE = 60_000
export const DAY = 24 * 60 * MINUTE
/** The school's clocks, wherever the service runs. */
const UTC_OFFSET = 8 * 60 * MINUTE

/** "YYYY-MM-DD HH:mm:ss" on the clocks of UTC+8. Such texts compare like the times. */
export const clockText = (time: number) =>
  new Date(time + UTC_OFFSET).toISOString().slice(0, 19).replace('T', ' ')

export const timeOf = (text: string) => Date.parse(`${text.replace(' ', 'T')}+08:00`)

export const dayOf = (text: string) => text.slice(0, 10)

/** The same time some days later. */
export const daysLater = (text: string, days: number) => clockText(timeOf(text) + days * DAY)

const isTime = (text: string) =>
  /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(text) && !Number.isNaN(timeOf(text))

export const isPeriod = (start: string, end: string) => isTime(start) && isTime(end) && start < end

/** A period as long as this one, from the beginning of today on. */
export function fromToday({ start, end }: { start: string; end: string }, now: string) {
  const from = `${dayOf(now)} 00:00:00`
  return { start: from, end: clockText(timeOf(from) + timeOf(end) - timeOf(start)) }
}
