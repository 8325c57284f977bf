import type { QaInfo } from './qaInfo'

/**
 * A question set; its lists run parallel. A question is a list of rows: signed numbers for a sum,
 * "8" and "x7" for a product, "56" and "÷7" for a quotient.
 */
export interface Qa {
  questions: string[][]
  answers: string[]
  /** What the user answered; a question without an answer has no entry. */
  userAnswers: string[]
  /** The second stream of a two-at-once exercise. */
  questions1: string[][]
  answers1: string[]
  userAnswers1: string[]
  qaInfo?: QaInfo[]
  qaInfo1?: QaInfo[]
  /** Figures of the question generator, passed on unread. */
  statistics?: unknown
  /** What the user has ticked but no question could be made of. It is told at once, and not kept. */
  missing?: readonly string[]
}

export const newQa = (): Qa => ({
  questions: [],
  answers: [],
  userAnswers: [],
  questions1: [],
  answers1: [],
  userAnswers1: [],
})

const deal = <Item>(list: readonly Item[] = []) => [
  list.filter((_, index) => index % 2 === 0),
  list.filter((_, index) => index % 2 === 1),
]

/** Whether two neighbours in a set are asked at once. The count that was asked for decides. */
export const isDealt = (numberOfQuestion: number, isTwins: boolean) =>
  isTwins && numberOfQuestion > 0 && numberOfQuestion % 2 === 0

/**
 * Deals the questions of a two-at-once exercise in turn to its two streams. How much there is to
 * deal, the lists tell.
 */
export function sliceQa(qa: Partial<Qa>, numberOfQuestion: number, isTwins: boolean): Qa {
  if (!isDealt(numberOfQuestion, isTwins)) return { ...newQa(), ...qa }

  const [questions, questions1] = deal(qa.questions)
  const [answers, answers1] = deal(qa.answers)
  const [qaInfo, qaInfo1] = deal(qa.qaInfo)
  return {
    ...newQa(),
    questions,
    questions1,
    answers,
    answers1,
    ...(qa.qaInfo && { qaInfo, qaInfo1 }),
  }
}
