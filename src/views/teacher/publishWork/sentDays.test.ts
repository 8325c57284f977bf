/*
 * Checks which days and students `leftDays` still finds to publish, given what was sent before.
 * Real periods from `publishingDays` serve both as the days wanted and as the days sent, so the
 * two ways of ending a day, at 23:59:59 or at the next midnight, meet here.
 */
import { expect, it } from 'vitest'
import { initWorkConfig, publishingDays, type WorkConfig } from './publishingDays'
import { leftDays, type SentDay } from './sentDays'

/** The homework of a form, by its days in May. */
const form = (ruls: WorkConfig['ruls'], first: number, last: number) => {
  const [start_time, end_time] = [first, last].map((day) => `2024-05-0${day}`)
  return publishingDays({ ...initWorkConfig(), start_time, end_time, ruls })
}
/**
 * The same two days, once as two periods and once as a single one.
 */
const [daily, single] = [form('dayOnce', 6, 7), form('once', 6, 7)]

const sent = (days: typeof daily, isTaken = true) =>
  days.map((day): SentDay => {
    const target = { classId: 1, student: [2, 3] }
    return { ...day, ...target, title: '', lostAt: 0, questions: '', isTaken, tasks: [] }
  })

// A sent period serves a day only if it covers it whole: 6 to 7 May covers the 7th, but the 6th
// alone doesn't cover the range.
it.each([
  ['the days after the first', daily, sent(form('dayOnce', 6, 6)), [2, 3], ['7 to 2,3']],
  ['a child who was ticked later', daily, sent(daily), [3, 4], ['6 to 4', '7 to 4']],
  ['a day without a reply', daily, sent(form('dayOnce', 6, 6), false), [3], ['6 to 3', '7 to 3']],
  ['nobody whose id comes as a text now', daily, sent(daily), ['2', '3'], []],
  ['nothing of a range that begins later by now', form('once', 7, 7), sent(single), [2], []],
  ['nothing of a range that was published as a whole', daily, sent(single), [2], []],
  ['a range of which one day is out', single, sent(form('dayOnce', 6, 6)), [2], ['6 to 2']],
])('leaves %s', (_, days, sentDays, student, left) => {
  const texts = leftDays(days, { classId: 1, student }, sentDays).map(
    (day) => `${Number(day.start_time.slice(8, 10))} to ${day.student}`,
  )
  expect(texts).toEqual(left)
  // Another class has got nothing, so no day drops out.
  expect(leftDays(days, { classId: 9, student }, sentDays)).toHaveLength(days.length)
})
