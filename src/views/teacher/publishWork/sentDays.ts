import type { AddTaskPayload, Id, SelectedTaskRow } from '@/api/schoolTypes'
import type { Period } from './publishingDays'

type Target = AddTaskPayload['target_student']

/** One homework that has left for the server, with the students it was for. */
export interface SentDay extends Period, Target {
  /** The one it had then: the teacher may have corrected it since. */
  title: string
  /** When its reply was lost; until that is known, the latest time at which it can be. */
  lostAt: number
  /** By them the homework is known on the server; empty once it has taken it. */
  questions: string
  /** The server has taken it. Else its reply is missing. */
  isTaken: boolean
  /** Places of the tasks whose questions went out as they were looked through. */
  tasks: number[]
}

/** A task that is only spoken about has a text in place of questions. */
const questionsOf = ({ mode, data, exercise }: SelectedTaskRow) =>
  mode === 'kszy' ? data.options?.text : [exercise?.questions, exercise?.questions1].flat(2).join()

/** Another homework may have the same title and day; its questions are others. */
export const questionsIn = (tasks: readonly SelectedTaskRow[]) =>
  tasks.map(questionsOf).sort().join()

/** The texts as if they were of UTC, where no midnight is skipped. */
const timeOf = (text: string) => Date.parse(`${text.replace(' ', 'T')}Z`)
const SECOND = 1000

/** A range may begin later by now, since its first days are over. One ends a second before midnight. */
const covers = (sent: Period, day: Period) =>
  timeOf(sent.start_time) <= timeOf(day.start_time) &&
  timeOf(sent.end_time) + SECOND >= timeOf(day.end_time)

/** What is left to publish: each day, with the students who haven't got it. */
export function leftDays(
  days: readonly Period[],
  { classId, student }: Target,
  sent: readonly SentDay[],
): (Period & { student: Id[] })[] {
  const taken = sent.filter((one) => one.isTaken && String(one.classId) === String(classId))
  return days
    .map((day) => {
      const served = taken.filter((one) => covers(one, day)).flatMap((one) => one.student)
      const has = new Set(served.map(String))
      return { ...day, student: student.filter((id) => !has.has(String(id))) }
    })
    .filter((day) => day.student.length > 0)
}
