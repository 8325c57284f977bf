import { isNil, omitBy } from 'es-toolkit'
import { newQa, type Qa } from '@/questions/types/qa'
import type { ApiReply } from '@/utils/request'
import { plainText } from '@/utils/decimal'
import { recordsOf } from '@/utils/recordsOf'
import type { AnswerLists, SelectedTaskRow, StudentSubHomework, SubHomework } from './schoolTypes'

/** A question that has lost its rows keeps its place: the lists of a set run in step. */
const wholeQuestions = (questions: readonly (string[] | null)[]) =>
  questions.map((rows) => recordsOf(rows ?? []).map(plainText))

/** A stored task with all that screens read of it. What it lacks is empty, and can't be played. */
export function wholeTask(stored?: Partial<SelectedTaskRow> | null) {
  const exercise: Qa = { ...newQa(), ...omitBy(stored?.exercise ?? {}, isNil) }
  return {
    ...stored,
    title: String(stored?.title ?? ''),
    data: stored?.data ?? {},
    exercise: {
      ...exercise,
      questions: wholeQuestions(exercise.questions),
      questions1: wholeQuestions(exercise.questions1),
    },
  } as SelectedTaskRow
}

const wholeAnswers = (stored?: Partial<AnswerLists> | null): AnswerLists => ({
  userAnswers: stored?.userAnswers ?? [],
  userAnswers1: stored?.userAnswers1 ?? [],
})

interface Homework {
  homework?: { title: string } | null
  subHomework: SubHomework[]
  studentSubHomework?: StudentSubHomework[]
}

/**
 * A reply with a homework, of which a broken part or submission does not hide the others. What was
 * played of one that its teacher has withdrawn may come without its title.
 */
export async function withWholeParts<Data extends Homework>(
  reply: Promise<ApiReply<Data>>,
): Promise<ApiReply<Data>> {
  const { data, ...envelope } = await reply
  return {
    ...envelope,
    data: {
      ...data,
      homework: { title: '', ...omitBy(data.homework ?? {}, isNil) },
      subHomework: recordsOf(data.subHomework).map((part) => ({
        ...part,
        homework_content: wholeTask(part.homework_content),
      })),
      studentSubHomework: recordsOf(data.studentSubHomework ?? []).map((submission) => ({
        ...submission,
        student_homework_content: wholeAnswers(submission.student_homework_content),
      })),
    },
  }
}
