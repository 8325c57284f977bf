/** One confirmed answer, as a practice mode reports it. Times are milliseconds since 1970. */
export interface AnswerObj {
  startTime: number
  endTime: number
  answer: string
  /** Place in the set. With two streams 2q and 2q + 1 are the two answers to question q. */
  questionIndex: number
}
