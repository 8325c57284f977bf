import { range, uniq } from 'es-toolkit'
import { decimal } from '@/utils/decimal'

/** Longer abacuses have neither unit dots nor readings. */
const MAX_RODS = 13

/**
 * The rods, counted from the left, that carry a unit dot: the last one and every third before it.
 * Unless the units stand last, two rods are left for decimals.
 */
export function posPoint(columnNum: number, unitsLast: boolean): number[] {
  const last = columnNum - (unitsLast ? 1 : 3)
  return columnNum > MAX_RODS || last < 0 ? [] : range(last % 3, last + 1, 3)
}

/**
 * All numbers that a row of digits can be read as: its units may stand on any dotted rod or on the
 * last one, and a decimal point may have been meant or not.
 */
export function readings(digits: readonly number[], unitsLast: boolean): number[] {
  if (!digits.length || digits.length > MAX_RODS) return []
  const text = digits.join('')
  const atDots = posPoint(digits.length, unitsLast).flatMap((rod) => {
    const reading = decimal(`${text.slice(0, rod + 1)}.${text.slice(rod + 1)}`).toString()
    return [Number(reading), Number(reading.replace('.', ''))]
  })
  return uniq([...atDots, Number(text)])
}

/** The digit of a rod after a tap on one of its beads. */
export function tapped(digit: number, bead: number): number {
  if (bead === 0) return (digit + 5) % 10
  const counted = digit % 5
  return digit - counted + (bead === counted ? 0 : bead)
}
