import type { RowCounts } from '../formulas/rowLengths'

interface MixedRows {
  digits: RowCounts
  /** 1 all kinds, 2 sums, 3 differences, 4 sums and differences. */
  mode: number
  /** 1 at random, 2 the largest first, 3 ascending, 4 descending. */
  multiSort: number
  multiNum: number
  advance: boolean
}

export interface RowsByLength {
  digits: RowCounts
  mindigits: number
  maxdigits: number
  /** Rows in all. */
  strokes: number
  multiSort: number
}

/** Settings of the add/subtract drill; one record for each kind of question. */
export interface PlminusV2Params {
  /** Name of the chosen kind. */
  calc: string
  uniformity: MixedRows
  random: MixedRows
  decimal: RowsByLength & { mode: number; numCode: number; advance: boolean; decimal: number }
  fallibleMix: RowsByLength & {
    /** 4 mixes formulas; the others are ways of carrying. */
    option: number
    pattern: number
    strokeCount: number
    type: number
    group: number[]
  }
  extendDigit: RowsByLength & {
    /** 4 repeats the numbers of `array`; the others add digits. */
    option: number
    addNum: number
    gradeNum: number
    multiple: boolean
    mode: number
    array: string[]
    loop: number
    type: number
  }
}
