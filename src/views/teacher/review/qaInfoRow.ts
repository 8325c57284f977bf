/** A question and its answers, as the one-question view shows them. */
export interface QaInfoRow {
  /** Of the task to which the question belongs. */
  title: string
  /** The question in one line. */
  text: string
  answers: readonly { label: string; answer: string }[]
}
