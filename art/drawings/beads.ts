/*
 * Draws single beads, each filling its picture: a plain one in a chosen colour and size, and three
 * with patterns that share one size. Patterns that run to the rim are clipped to the bead's
 * outline.
 */
import { bead } from '../hand/bead'
import type { Drawing } from '../hand/drawing'
import { fill, form, inside, stroke } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { box, circle, ellipse, polygon } from '../hand/shapes'

/** A bead that fills its picture, as wide and high as the abacus needs it. */
export const plain = (tones: Tones, width = 194, height = 100): Drawing => ({
  size: [width, height],
  body: bead(width / 2, height / 2, width, height, tones),
})

const size: Drawing['size'] = [194, 100]

/** Turned to an edge in the middle. */
const edged = polygon(
  [
    [2, 50],
    [62, 2],
    [132, 2],
    [192, 50],
    [132, 98],
    [62, 98],
  ],
  14,
)
/**
 * The shaded lower half. It sags to y 62 in the middle and runs down to 120, past the bead,
 * because `inside` cuts it to the outline.
 */
const edge = 'M0 50Q97 74 194 50V120H0Z'

export const doubleCone: Drawing = {
  size,
  body:
    fill(edged, palette.green.mid) +
    inside(
      edged,
      fill(edge, palette.green.dark) + stroke('M30 34L66 9H120', palette.green.light, 9),
    ),
}

const drum = box(4, 2, 186, 96, 46)

export const striped: Drawing = {
  size,
  body:
    form(drum, palette.blue, 6, 10) +
    inside(drum, stroke('M0 50Q97 74 194 50', palette.paper.light, 17)),
}

/**
 * The dots put on it stay well within the rim, so they need no clipping.
 */
const pearl = ellipse(97, 50, 95, 48)

export const dotted: Drawing = {
  size,
  body:
    form(pearl, palette.violet, 6, 10) +
    [
      [46, 50],
      [97, 58],
      [148, 50],
    ]
      .map(([x, y]) => fill(circle(x, y, 13), palette.yellow.mid))
      .join(''),
}
