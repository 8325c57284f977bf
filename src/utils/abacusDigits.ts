import { range } from 'es-toolkit'

/*
 * A rod of an abacus shows one digit with five beads: bead 0 above the beam is worth five, beads 1
 * to 4 below it, counted from the beam, are worth one each. A bead counts when it lies at the beam.
 */

/** Which of a digit's beads count. */
export const digitToBeads = (digit: number) =>
  range(5).map((bead) => (bead === 0 ? digit >= 5 : digit % 5 >= bead))

export const beadsToDigit = ([upper, ...lower]: readonly boolean[]) =>
  (upper ? 5 : 0) + lower.filter(Boolean).length

/** The beads that a dragged bead takes along, itself included: it pushes all that are in its way. */
export function beadsDraggedWith(bead: number, digit: number): number[] {
  if (bead === 0) return [0]
  const counted = digit % 5
  return bead > counted ? range(counted + 1, bead + 1) : range(bead, counted + 1)
}
