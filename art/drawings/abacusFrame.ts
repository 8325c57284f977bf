import type { Drawing } from '../hand/drawing'
import { fill, form, inside } from '../hand/light'
import { palette } from '../hand/palette'
import { box, circle } from '../hand/shapes'

/** The scene writes each rod's digit in white on the case's top edge, from y 0. */
const lineOfText = 47

/** Where the scene puts its beads; the frame is built round them. */
interface Rods {
  size: Drawing['size']
  count: number
  /** Of the first rod. */
  x: number
  pitch: number
  /** Of a bead as the scene draws it. */
  bead: { width: number; height: number }
  /** Centre of the upper bead, up and down. */
  upper: [number, number]
  /** Centres of the first lower bead pushed up and of the last one at rest. */
  lower: [number, number]
  /** Rods with a dot on the beam. */
  marked: number[]
}

/** A slate case round a wooden frame. */
function frame({ size, count, x, pitch, bead, upper, lower, marked }: Rods): Drawing {
  const [width, height] = size
  const gap = 6
  const left = x - bead.width / 2 - 2 * gap
  const right = x + (count - 1) * pitch + bead.width / 2 + 2 * gap
  const top = upper[0] - bead.height / 2 - gap
  const bottom = lower[1] + bead.height / 2 + gap
  const beamTop = upper[1] + bead.height / 2
  const beamBottom = lower[0] - bead.height / 2
  const beam = (beamTop + beamBottom) / 2
  const wood = top - lineOfText
  const rods = Array.from({ length: count }, (_, i) => x + i * pitch)
  const opening = box(left, top, right - left, bottom - top, 12)
  return {
    size,
    body:
      form(box(0, 0, width, height, 44), palette.slate, 4, 7) +
      form(
        box(left - wood, top - wood, right - left + 2 * wood, bottom - top + 2 * wood, 30),
        palette.wood,
        5,
        8,
      ) +
      fill(opening, palette.night.mid) +
      inside(
        opening,
        rods.map((rod) => form(box(rod - 6, 0, 12, height, 0), palette.slate, 3)).join(''),
      ) +
      inside(
        box(left - 1, top, right - left + 2, bottom - top, 0),
        form(box(0, beamTop + 2, width, beamBottom - beamTop - 4, 0), palette.wood, 5, 8),
      ) +
      marked.map((i) => fill(circle(rods[i], beam, 8), palette.brown.mid)).join(''),
  }
}

const bead = { width: 105, height: 45 }

export const nineRods = frame({
  size: [1633, 789],
  count: 9,
  x: 190,
  pitch: 156.5,
  bead,
  upper: [140, 235],
  lower: [338, 650],
  marked: [0, 3, 6],
})

export const elevenRods = frame({
  size: [1626, 660],
  count: 11,
  x: 162,
  pitch: 130.5,
  bead,
  upper: [120, 194],
  lower: [287, 538],
  marked: [2, 5, 8],
})
