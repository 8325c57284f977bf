import type { ExerciseConfig } from './exerciseConfig'
import type { Qa } from './qa'

/** One exercise, ready to be played. */
export interface CalcOptions {
  /** Names it in its contest paper, or in its homework. */
  id?: string
  qa: Qa
  title: string
  data: ExerciseConfig
}
