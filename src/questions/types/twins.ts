import type { ExerciseConfig } from './exerciseConfig'
import type { Source } from './sources'

/** Sources of calculations, which any display mode can show. */
const ARITHMETIC = [
  'formulas',
  'leveldrill',
  'expertdrill',
  'settopic',
  'formulasV2',
  'plminusV2',
  'multidrillV2',
  'dividedrillV2',
  'leveldrillV2',
] as const satisfies readonly Source[]
export type ArithmeticSource = (typeof ARITHMETIC)[number]

export const isArithmetic = ({ exerciseMode }: Partial<ExerciseConfig>) =>
  (ARITHMETIC as readonly unknown[]).includes(exerciseMode)

/** The flash mode with two number streams at once, whatever its questions. */
export const isTwinFlash = ({ calcType, options }: Partial<ExerciseConfig>) =>
  calcType === 'lightningcal' && Boolean(options?.twins)

/** A drill that needs two questions for each one played. */
export const authTwins = (config: ExerciseConfig) => isArithmetic(config) && isTwinFlash(config)
