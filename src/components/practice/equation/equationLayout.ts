import type { ExerciseConfig } from '@/questions/types/exerciseConfig'

/** How a multiplication or division is written: in columns or in one line. */
export type WrittenLayout = 'MultiCol' | 'MultiRow' | 'DivisCol' | 'DivisRow'

type Exercise = Pick<ExerciseConfig, 'calcType' | 'isColumnRow' | 'isRepeatMulti' | 'options'>

/** Modes that can show the running total: with it on, a pair is shown row by row as well. */
const WITH_RUNNING_TOTAL: readonly string[] = ['lightningcal', 'listenheartcal']

const isPair = (question: readonly string[]) => question.length === 2 && /[x÷]/.test(question[1])

/**
 * The layout in which a question is shown whole by `MultiDivisEquation`; none for a question that
 * belongs to `Equation` or to the mode's own display of numbers.
 */
export function equationLayout(
  question: readonly string[],
  { calcType, isColumnRow, isRepeatMulti, options }: Exercise,
): WrittenLayout | undefined {
  const showsTotal = WITH_RUNNING_TOTAL.includes(calcType) && options?.showImage
  if (!isColumnRow && !isRepeatMulti && (showsTotal || !isPair(question))) return undefined

  const isDivision = question.some((row) => row.includes('÷'))
  if (options?.columnRow === 'row' || isRepeatMulti) return isDivision ? 'DivisRow' : 'MultiRow'
  return isDivision && question.length > 1 ? 'DivisCol' : 'MultiCol'
}
