import { range } from 'es-toolkit'

/** How many rows of each length a question has: `digit2` counts the two-digit numbers. */
export type DigitRows = Record<`digit${number}`, number>

/** The counts in order of length. */
export const rowCounts = (digits: DigitRows) =>
  range(1, Object.keys(digits).length + 1).map((length) => digits[`digit${length}`])

/** Forms hold the chosen digits as texts. */
export const toNumbers = (digits: readonly string[]) => digits.map(Number)
