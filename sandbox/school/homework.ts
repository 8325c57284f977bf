/*
 * Publishes homework and works out its state and figures. A homework holds the parts once for all
 * its students, and one work per student that collects the submissions. No figure is stored:
 * `figuresOf` derives them from the submissions at each call, by way of `firstOf` and `latestOf`.
 * Those two need the submissions in the order in which they came in, oldest first.
 */
import { sumBy } from 'es-toolkit'
import type { SelectedTaskRow, SubHomework } from '../../src/api/schoolTypes'
import type { Account, Homework, School, SchoolClass, StudentWork, Submission } from './school'

/** Gives these tasks to students of a class. They see them when the first day has begun. */
export function publish(
  { homework, nextId }: School,
  schoolClass: SchoolClass,
  {
    tasks,
    students,
    ...settings
  }: Pick<Homework, 'title' | 'start' | 'end'> & {
    students: readonly Account[]
    tasks: readonly SelectedTaskRow[]
  },
): Homework {
  // `nextId` was taken out of the school and is called on its own, so it must not depend on
  // `this`.
  const published = {
    id: nextId(),
    teacher: schoolClass.teacher,
    schoolClass,
    ...settings,
    parts: tasks.map((task) => ({ id: nextId(), homework_content: task })),
    works: students.map((student) => ({ id: nextId(), student, submissions: [], comment: '' })),
  }
  homework.unshift(published)
  return published
}

export type HomeworkState = 'running' | 'toCome' | 'over'

/**
 * Compares the texts directly, which works as `clockText` writes them all in one form. The start
 * belongs to the period and the end does not: with an end of 23:59:59 the homework is over at that
 * very second.
 */
export function stateOf({ start, end }: Homework, now: string): HomeworkState {
  if (now < start) return 'toCome'
  return now < end ? 'running' : 'over'
}

const isOfPart =
  ({ id }: SubHomework) =>
  ({ sub_homework_id }: Submission) =>
    sub_homework_id === id

const isSubmission = (one?: Submission): one is Submission => one !== undefined

/** What was handed in first for each part. */
export const firstOf = ({ parts }: Homework, { submissions }: StudentWork) =>
  parts.map((part) => submissions.find(isOfPart(part))).filter(isSubmission)

/** What counts for each part. */
export const latestOf = ({ parts }: Homework, { submissions }: StudentWork) =>
  parts.map((part) => submissions.findLast(isOfPart(part))).filter(isSubmission)

type Counts = Pick<Submission, 'correct_count' | 'incorrect_count'>

export const questionCount = (submissions: readonly Counts[]) =>
  sumBy(submissions, ({ correct_count, incorrect_count }) => correct_count + incorrect_count)

export function correctRate(submissions: readonly Counts[]): string {
  const right = sumBy(submissions, ({ correct_count }) => correct_count)
  const all = questionCount(submissions)
  // 5 right of 6 give 83%. Without questions there is a dash instead of a division by zero.
  return all ? `${Math.round((100 * right) / all)}%` : '-'
}

export const secondsOf = (submissions: readonly Pick<Submission, 'duration'>[]) =>
  sumBy(submissions, ({ duration }) => Number(duration))

/** The figures of one student's work, as both apps show them. */
export function figuresOf(homework: Homework, work: StudentWork) {
  const latest = latestOf(homework, work)
  const first = firstOf(homework, work)
  // `first` has at most one entry per part, so equal lengths mean that no part is missing. A
  // homework without parts counts as done, with an empty `done_time`.
  const isDone = first.length === homework.parts.length
  return {
    done: Number(isDone),
    // It stays what it was when the student plays a part again.
    done_time: isDone
      ? (first
          .map(({ create_time }) => create_time)
          .sort()
          .at(-1) ?? '')
      : '',
    totalSmallCount: questionCount(latest),
    incorrectTotalCount: sumBy(latest, ({ incorrect_count }) => incorrect_count),
    correctRate: correctRate(latest),
    totalTime: secondsOf(work.submissions),
    comment: work.comment,
  }
}
