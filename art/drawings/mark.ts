/*
 * Draws the sign from a frame, two rods and a beam. Beads are 12 high and the beam runs from 24 to
 * 28, so a bead at 18 or 34 touches it and counts: 5 + 1 on the left, two ones on the right.
 */
import { bead } from '../hand/bead'
import type { Drawing } from '../hand/drawing'
import { fill, form } from '../hand/light'
import { palette } from '../hand/palette'
import { box } from '../hand/shapes'

const rod = (x: number, beads: number[]) =>
  fill(box(x - 1.5, 8, 3, 48, 1), palette.slate.light) +
  beads.map((y) => bead(x, y, 20, 12, palette.orange)).join('')

/** The product's sign: a small abacus that shows 62. */
export const mark: Drawing = {
  size: [64, 64],
  body:
    form(box(1, 1, 62, 62, 14), palette.wood, 1.5, 2.5) +
    fill(box(8, 8, 48, 48, 6), palette.night.mid) +
    rod(20, [18, 34, 50]) +
    rod(44, [14, 34, 46]) +
    fill(box(8, 24, 48, 4, 0.5), palette.wood.mid),
}
