/*
 * Checks the bead patterns of all ten digits both ways, and which beads a drag moves.
 */
import { range } from 'es-toolkit'
import { expect, it } from 'vitest'
import { beadsDraggedWith, beadsToDigit, digitToBeads } from './abacusDigits'

it.each([
  [0, '00000'],
  [3, '01110'],
  [4, '01111'],
  [5, '10000'],
  [9, '11111'],
])('shows %d with the beads %s', (digit, beads) => {
  expect(digitToBeads(digit).map(Number).join('')).toBe(beads)
})

it('reads back every digit it shows', () => {
  expect(range(10).map((digit) => beadsToDigit(digitToBeads(digit)))).toEqual(range(10))
})

// Bead 2 at digit 0 is off the beam and pushes bead 1 ahead of it: '12'. At digit 3 it counts and
// takes bead 3 away with it: '23'.
it.each([
  { bead: 0, groups: ['0', '0', '0', '0', '0'] },
  { bead: 1, groups: ['1', '1', '12', '123', '1234'] },
  { bead: 2, groups: ['12', '2', '2', '23', '234'] },
  { bead: 3, groups: ['123', '23', '3', '3', '34'] },
  { bead: 4, groups: ['1234', '234', '34', '4', '4'] },
])('drags bead $bead with $groups on rods at 0 to 4, and at 5 to 9', ({ bead, groups }) => {
  const dragged = range(10).map((digit) => beadsDraggedWith(bead, digit).join(''))
  // Five more leaves the lower beads as they are, so the groups repeat.
  expect(dragged).toEqual([...groups, ...groups])
})
