/*
 * Draws a wide abacus as a background, one rod for each digit in `shown`. Rods are painted before
 * the rails, which therefore cover them where they cross. The top and bottom rails are centred on
 * the edges, so each shows only half of its thickness.
 */
import { bead } from '../hand/bead'
import type { Drawing } from '../hand/drawing'
import { fill } from '../hand/light'
import type { Tones } from '../hand/palette'

const [width, height] = [1920, 1200]

/** So close to each other that light text and white panels stand out from all of them. */
const air = '#293242'
const tones: Tones = { light: '#36435a', mid: '#2e394b', dark: '#252e3d' }

const rails = [
  { y: 0, thickness: 100 },
  { y: 390, thickness: 40 },
  { y: height, thickness: 100 },
]
const [top, beam, bottom] = rails
const beads = { width: 144, height: 92 }
const shown = [3, 1, 4, 1, 5, 9, 2, 6, 5, 3, 5, 8]

const band = (x: number, y: number, w: number, h: number, colour: string) =>
  fill(`M${x} ${y}h${w}v${h}h${-w}Z`, colour)

const rail = ({ y, thickness }: { y: number; thickness: number }) =>
  band(0, y - thickness / 2, width, thickness, tones.mid) +
  band(0, y - thickness / 2, width, 5, tones.light) +
  band(0, y + thickness / 2 - 9, width, 9, tones.dark)

/**
 * Takes digits from 0 to 9. The upper bead counts five and the rest of the digit is the number of
 * lower beads pushed up to the beam.
 */
function rod(digit: number, index: number): string {
  const x = (width / shown.length) * (index + 0.5)
  // The centre of a bead stacked from the edge `y`: place 0 is just under it, -1 just above. For
  // digit 3 the raised beads are at 456, 548 and 640, and the fourth rests on the bottom rail at
  // 1104.
  const below = (y: number, place: number) => y + beads.height * (place + 0.5)
  const upper = digit < 5 ? below(top.thickness / 2, 0) : below(beam.y - beam.thickness / 2, -1)
  const lower = [0, 1, 2, 3].map((place) =>
    place < digit % 5
      ? below(beam.y + beam.thickness / 2, place)
      : below(bottom.y - bottom.thickness / 2, place - 4),
  )
  return (
    band(x - 7, 0, 14, height, tones.dark) +
    band(x - 7, 0, 4, height, tones.light) +
    [upper, ...lower].map((y) => bead(x, y, beads.width, beads.height, tones)).join('')
  )
}

/** An abacus without end: its upper rail is the lower rail of the next one above. */
export const ground: Drawing = {
  size: [width, height],
  body: band(0, 0, width, height, air) + shown.map(rod).join('') + rails.map(rail).join(''),
}
