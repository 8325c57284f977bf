import type { Qa } from '../types/qa'

/** One question with its answer. */
export interface MadeQuestion {
  q: string[]
  a: string
}

/** What a generator fills of a question set. */
export type MadeSet = Pick<Qa, 'questions' | 'answers'>

export const madeSet = (made: readonly MadeQuestion[]): MadeSet => ({
  questions: made.map(({ q }) => q),
  answers: made.map(({ a }) => a),
})
