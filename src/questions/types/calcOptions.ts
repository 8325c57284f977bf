import type { ExerciseConfig } from './exerciseConfig'
import type { Qa } from './qa'

/** One exercise, ready to be played. */
export interface CalcOptions {
  qa: Qa
  title: string
  data: ExerciseConfig
}
