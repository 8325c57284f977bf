import { mean, range, uniq } from 'es-toolkit'
import type { Target } from './lessons'
import type { FiringEntry } from './rules'

/** Where a digit is added or taken. */
export interface Rod {
  /** What the rod shows. */
  rod: number
  /** What the next higher rod shows, if there is one. */
  above: number | undefined
  symb: 1 | -1
}

/** One digit of a row, to be drawn. */
export interface Turn extends Rod {
  /** The change that would undo the one of the row before. */
  undo: number
  row: number
  /** Counted from the left. */
  place: number
  length: number
}

export const POWERS = range(17).map((place) => 10 ** place)

/** The digit at a place counted from the right; none beyond the number's first. */
export const digitAt = (num: number, place: number) =>
  place > 0 && num < POWERS[place] ? undefined : Math.floor(num / POWERS[place]) % 10

export const changes = (entry: FiringEntry, symb: 1 | -1) => (symb > 0 ? entry.p : entry.n)

export function isUsed({ moves, above }: Target, turn: Rod, change: number): boolean {
  if (above !== undefined && above !== turn.above) return false
  const entry = moves[turn.rod]
  return entry !== undefined && changes(entry, turn.symb).includes(change)
}

/** The moves of an entry that can be made here, without those of `excluded` formulas. */
export const possible = (entry: FiringEntry, turn: Rod, excluded?: Target) =>
  changes(entry, turn.symb).filter((change) => {
    // Without a higher rod there is nothing to borrow from.
    const canBorrow = turn.above !== undefined || turn.rod + change >= 0
    return canBorrow && !(excluded && isUsed(excluded, turn, change))
  })

/** Rows such as 33, 213 or 121. */
export function isMonotonous(num: number): boolean {
  const digits = Array.from(String(Math.abs(num)), Number)
  return digits[0] === mean(digits) || (digits.length === 3 && uniq(digits).length < 3)
}
