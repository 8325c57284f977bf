/*
 * Draws three toys on the same canvas of 160 by 120. Both balls use one circle as outline and as
 * clip, so their seams and patches may run past the edge.
 */
import type { Drawing } from '../hand/drawing'
import { fill, form, inside, move, stroke, turn } from '../hand/light'
import { palette } from '../hand/palette'
import { around, circle, polygon } from '../hand/shapes'

/**
 * The type keeps this a pair; without it, it would be a list of numbers of unknown length.
 */
const size: Drawing['size'] = [160, 120]

const ball = circle(80, 60, 58)

export const basketball: Drawing = {
  size,
  body:
    form(ball, palette.orange, 6, 10) +
    inside(
      ball,
      stroke(
        'M18 26L142 94M104 0L56 120M40 -10C78 22 70 74 20 96M140 22C92 42 84 96 118 128',
        palette.brown.mid,
        6,
      ),
    ),
}

/** Upright, round the origin. */
const patch = polygon(
  [
    [0, -23],
    [21.9, -7.1],
    [13.5, 18.6],
    [-13.5, 18.6],
    [-21.9, -7.1],
  ],
  3,
)
const [seam, leather] = [palette.slate.mid, palette.slate.dark]
/**
 * One seam and one outer patch, turned to point inwards. The patch reaches to about 76 from the
 * centre, beyond the ball's 58, and is cut off there.
 */
const fifth = stroke('M0 -20V-42', seam, 5) + move(0, -57, turn(180, fill(patch, leather)))

/**
 * Five turns of 72 degrees close the ring. The middle patch comes last and covers the seams' inner
 * ends.
 */
export const football: Drawing = {
  size,
  body:
    form(ball, palette.paper, 0, 9) +
    inside(
      ball,
      move(80, 60, around(5, (_x, _y, i) => turn(i * 72, fifth)) + fill(patch, leather)),
    ),
}

const dino =
  'M8 84C24 92 34 80 44 66C54 52 72 46 86 44C88 22 96 6 120 6C142 6 154 18 154 32C154 46 144 52 124 53' +
  'C122 66 122 78 116 88V108Q116 116 108 116H98Q91 116 91 109V100H72V109Q72 116 64 116H54Q46 116 46 108V100C26 104 10 98 8 84Z'

/**
 * The orange circles come before the body, which hides their lower parts and leaves a row of
 * spikes along the back.
 */
export const dinosaur: Drawing = {
  size,
  body:
    [
      [50, 54, 12],
      [66, 42, 13],
      [82, 26, 13],
      [95, 14, 12],
    ]
      .map(([x, y, r]) => fill(circle(x, y, r), palette.orange.mid))
      .join('') +
    form(dino, palette.lime, 5, 8) +
    fill(circle(124, 25, 6.5), palette.brown.dark) +
    fill(circle(122, 23, 2.5), '#fff') +
    stroke('M132 41Q141 42 147 36', palette.lime.dark, 4.5),
}
