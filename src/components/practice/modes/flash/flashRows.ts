import { zip } from 'es-toolkit'
import type { DisturbSettings } from '../../distraction/disturb'
import { runningTotals } from '../../modeKit/runningTotals'

/** What the distraction layer shows of one row, or of the rows of two streams. */
export interface FlashRow extends Partial<DisturbSettings> {
  value: string | string[]
  twins?: boolean
}

/** The rows of a question as they flash; `imagestrokes` of them are beads. */
export function flashRows(
  question: readonly string[],
  partner: readonly string[] | undefined,
  imagestrokes: number,
): FlashRow[] {
  if (partner) {
    return zip(question, partner).map((rows) => ({
      value: rows.map((row = '') => row),
      twins: true,
    }))
  }
  const totals = runningTotals(question)
  return question.map((value, index) => ({
    value,
    currentIndex: index,
    cumulNum: totals[index],
    showImage: index < imagestrokes,
  }))
}
