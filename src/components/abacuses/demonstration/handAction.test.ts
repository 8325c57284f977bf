/*
 * Checks which finger pushes which bead, and which way, when a rod goes from one digit to another.
 */
import { expect, it } from 'vitest'
import { handAction } from './handAction'

// From 4 to 6 the forefinger lowers the upper bead, bead 0, while the thumb rides on bead 2 and
// takes beads 2 to 4 down.
it.each([
  [0, 4, '1', ['thumb 4 up']],
  [6, 8, '1', ['thumb 3 up']],
  [4, 0, '1', ['fore 1 down']],
  [4, 0, '3', ['thumb 1 down']],
  [9, 8, '4', ['fore 4 down']],
  [7, 2, '3', ['fore 0 up']],
  [1, 6, '1', ['fore 0 down']],
  [0, 7, '1', ['fore 0 down', 'thumb 2 up']],
  [8, 1, '1', ['fore 0 up', 'thumb 2 down']],
  [5, 4, '2', ['fore 0 up', 'thumb 4 up']],
  [4, 6, '1', ['fore 0 down', 'thumb 2 down']],
  [3, 3, '1', []],
])('%d to %d with fingering %s', (from, to, fingering, pushes) => {
  const told = handAction(from, to, fingering).map(
    ({ finger, bead, isUp }) => `${finger} ${bead} ${isUp ? 'up' : 'down'}`,
  )
  expect(told).toEqual(pushes)
})
