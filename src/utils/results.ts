import { parseTime } from './dateTime'

/** The right answers in whole percent, halves going up; NaN where nothing was answered. */
export const percent = (right: number, all: number) => Math.round((right * 100) / all)

/** Whether a rate such as "60%" is one to be proud of. One without a number is not. */
export const isPassRate = (rate: string) => parseFloat(rate) >= 60

interface Submissions<Submission> {
  /** The oldest first. */
  studentSubHomework: readonly Submission[]
}

/** What was handed in for a part of a homework, the oldest first. Ids compare as texts. */
export const submissionsOf = <Submission extends { sub_homework_id: number | string }>(
  { studentSubHomework }: Submissions<Submission>,
  partId: number | string,
): Submission[] =>
  studentSubHomework.filter(({ sub_homework_id }) => String(sub_homework_id) === String(partId))

/** What counts of a part: what was handed in for it last. */
export const lastSubmission = <Submission extends { sub_homework_id: number | string }>(
  detail: Submissions<Submission>,
  partId: number | string,
): Submission | undefined => submissionsOf(detail, partId).at(-1)

interface Counts {
  correct_count: number | string
  incorrect_count: number | string
}

/** The questions of a submission, and the wrong ones among them. Work away from the app counts as one. */
export function countsOf({ correct_count, incorrect_count }: Counts) {
  const wrong = Number(incorrect_count) || 0
  return { wrong, all: (Number(correct_count) || 0) + wrong }
}

/** The day on which something was finished, such as "2023年05月01日". "-" stands for none. */
export const doneDay = (time?: Date | number | string | null) =>
  time === '-' ? '' : (parseTime(time, '{y}年{m}月{d}日') ?? '')
