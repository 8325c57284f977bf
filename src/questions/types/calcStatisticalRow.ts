import type { Qa } from './qa'

/** The outcome of one finished exercise; the answers of both streams count. */
export interface CalcStatisticalRow {
  /** Seconds. */
  duration: number
  correct_count: number
  incorrect_count: number
  student_homework_content: Pick<Qa, 'userAnswers' | 'userAnswers1'>
}
