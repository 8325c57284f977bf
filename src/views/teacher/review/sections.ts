import { sum, sumBy } from 'es-toolkit'
import type { AnswerLists, Id, SelectedTaskRow, SubHomework } from '@/api/schoolTypes'
import type { StudentHomeworkReview } from '@/api/teacher/types'
import { genData, type QaResultRow } from '@/components/practice/resultData'
import { newQa, type Qa } from '@/questions/types/qa'
import { authTwins } from '@/questions/types/twins'
import { countsOf, lastSubmission, submissionsOf } from '@/utils/results'
import type { QaInfoRow } from './qaInfoRow'

/** A question as a teacher sees it. */
export interface ReviewCard extends QaResultRow {
  /** How often the student has answered it. */
  redoCount: number
}

/** A part of a homework. */
export interface ReviewSection<PartId = Id> {
  id: PartId
  title: string
  /** Of a task that is only spoken about. */
  text?: string
  cards: ReviewCard[]
}

export interface ReviewFilter {
  /** Which of the student's submissions counts for a part. */
  counts: 'first' | 'last'
  /** Else every question stays. */
  keeps?: QaResultRow['status']
}

type Work = Pick<StudentHomeworkReview, 'subHomework' | 'studentSubHomework'>

/** Part by part: one broken record must not hide the others. */
const readParts = <PartId, Item>(
  parts: readonly SubHomework<PartId>[],
  read: (part: SubHomework<PartId>) => Item[],
) =>
  parts.flatMap((part) => {
    try {
      return read(part)
    } catch (error) {
      console.error('A part of a homework cannot be read:', String(error))
      return []
    }
  })

/** What was handed in for a part, the oldest first. */
const answersFor = (work: Work, id: Id): AnswerLists[] =>
  submissionsOf(work, id).map((submission) => submission.student_homework_content)

/** An oral part may come without any. */
const questionsOf = ({ exercise }: SelectedTaskRow): Qa => ({ ...newQa(), ...exercise })

function cardsOf(qa: Qa, submissions: readonly AnswerLists[] = [], counted?: AnswerLists) {
  const withCount = (list: keyof AnswerLists) => (row: QaResultRow, place: number) => ({
    ...row,
    // A gap comes from the server as null.
    redoCount: submissions.filter((one) => one[list][place] != null).length,
  })
  const first = genData(qa.questions, qa.answers, counted?.userAnswers, qa.qaInfo)
  const second = genData(qa.questions1, qa.answers1, counted?.userAnswers1, qa.qaInfo1)
  return [...first.map(withCount('userAnswers')), ...second.map(withCount('userAnswers1'))]
}

/** What a student has answered, part by part. A part stays when no card of it is left. */
export const answerSections = (work: Work, { counts, keeps }: ReviewFilter): ReviewSection[] =>
  readParts(work.subHomework, ({ id, homework_content: task }) => {
    if (task.mode === 'kszy') return []
    const submissions = answersFor(work, id)
    const counted = submissions.at(counts === 'first' ? 0 : -1)
    const cards = cardsOf(questionsOf(task), submissions, counted)
    const kept = keeps ? cards.filter(({ status }) => status === keeps) : cards
    return [{ id, title: task.title, cards: kept }]
  })

/** What a homework asks, part by part. */
export const questionSections = <PartId>(
  parts: readonly SubHomework<PartId>[],
): ReviewSection<PartId>[] =>
  readParts(parts, ({ id, homework_content: task }) => {
    const { title } = task
    if (task.mode === 'kszy') return [{ id, title, text: task.data.options?.text, cards: [] }]
    const qa = questionsOf(task)
    return [{ id, title, cards: cardsOf(authTwins(task.data) ? qa : { ...qa, questions1: [] }) }]
  })

/** A question with its right answer alone. */
export const questionInfo = (
  { title }: Pick<ReviewSection, 'title'>,
  { qa }: ReviewCard,
): QaInfoRow => ({
  title,
  text: qa.text,
  answers: [{ label: '答案', answer: qa.answers }],
})

/** A spoken task counts as one, as in the result that its student sees. */
export const questionCount = (parts: readonly SubHomework[]) =>
  sum(
    readParts(parts, ({ homework_content: task }) => {
      const { questions, questions1 } = questionsOf(task)
      return [task.mode === 'kszy' ? 1 : questions.length + questions1.length]
    }),
  )

/** The questions in what counts for each part. */
export const doneCount = (work: Work) =>
  sumBy(work.subHomework, ({ id }) => {
    const counted = lastSubmission(work, id)
    return counted ? countsOf(counted).all : 0
  })
