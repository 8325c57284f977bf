import type { ExerciseConfig, ExerciseMode } from './exerciseConfig'

const ARITHMETIC: readonly ExerciseMode[] = [
  'formulas',
  'leveldrill',
  'expertdrill',
  'settopic',
  'formulasV2',
  'plminusV2',
  'multidrillV2',
  'dividedrillV2',
  'leveldrillV2',
]

/** The questions are calculations, which any display mode can show. */
export const isArithmetic = ({ exerciseMode }: ExerciseConfig) => ARITHMETIC.includes(exerciseMode)

/** The flash mode with two number streams at once, whatever its questions. */
export const isTwinFlash = ({ calcType, options }: Partial<ExerciseConfig>) =>
  calcType === 'lightningcal' && Boolean(options?.twins)

/** A drill that needs two questions for each one played. */
export const authTwins = (config: ExerciseConfig) => isArithmetic(config) && isTwinFlash(config)
