import { zip } from 'es-toolkit'
import type { DisturbSettings } from '../../distraction/disturb'

/** What the distraction layer shows of one row, or of the rows of two streams. */
export interface FlashRow extends Partial<DisturbSettings> {
  value: string | string[]
  twins?: boolean
}

/** The rows of a question as they flash, with the total after each; `imagestrokes` are beads. */
export function flashRows(
  question: readonly string[],
  partner: readonly string[] | undefined,
  totals: readonly string[],
  imagestrokes: number,
): FlashRow[] {
  if (partner) {
    return zip(question, partner).map((rows) => ({
      value: rows.map((row = '') => row),
      twins: true,
    }))
  }
  return question.map((value, index) => ({
    value,
    currentIndex: index,
    cumulNum: totals[index],
    showImage: index < imagestrokes,
  }))
}
