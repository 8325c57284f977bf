import { sum } from 'es-toolkit'
import type { RowCounts } from '../../formulas/rowLengths'

/** What a question of signed numbers is made from. It is stored with exercises. */
export interface PlminCfg {
  /** All added; added and subtracted; both kinds in turn; all subtracted from a first number. */
  mode: 'plus' | 'plmin' | 'com' | 'minus'
  digits?: RowCounts
  /** Length of an extra first row, 0 for none. All that is subtracted stays within this length. */
  fdigits?: number
  /** `mode` is the count of decimals, `digits` the rows that have decimals only. */
  frac?: { mode: string; digits?: RowCounts }
  /** Rows to subtract; without it the usual share. */
  minusStrokes?: number
  /** The last bead formula that the rows may need, by its place in the first teaching order. */
  formulasIndex?: number
}

/** The usual count of subtractions among so many rows. */
export const getStrokeMinusSetting = (strokeQuantity: number) =>
  Math.round((strokeQuantity * 3) / 10)

export const minusTarget = ({ minusStrokes }: PlminCfg, counts: readonly number[]) =>
  minusStrokes || getStrokeMinusSetting(sum(counts))

export const decimalPlaces = ({ frac }: PlminCfg) => Number(frac?.mode ?? 0)
