import { bead } from '../hand/bead'
import type { Drawing } from '../hand/drawing'
import { fill, form, stroke } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { box } from '../hand/shapes'

const { night, red, slate, wood } = palette

const beam = 44

/** A piece of an abacus with beads of this colour; the red one marks the units. */
export const beadStyle = (tones: Tones): Drawing => ({
  size: [182, 118],
  body:
    form(box(1, 1, 180, 116, 18), wood, 3, 5) +
    fill(box(10, 10, 162, 97, 10), night.mid) +
    [38, 91, 144]
      .map(
        (x, i) =>
          stroke(`M${x} 12V105`, slate.light, 5) +
          [beam - 15, beam + 17, beam + 39]
            .map((y, place) => bead(x, y, 50, 21, i === 1 && place === 0 ? red : tones))
            .join(''),
      )
      .join('') +
    form(box(10, beam - 4, 162, 9, 1), wood, 2, 2),
})
