/*
 * Draws the certificate's fixed artwork: frame, paper, heading, two cheering friends and a medal.
 * Everything is placed from the middle or mirrored from the width, and later parts cover earlier
 * ones.
 */
import type { Drawing } from '../hand/drawing'
import { cheering, friend } from '../hand/friend'
import { lettering } from '../hand/lettering'
import { fill, form, move, stroke } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { around, box, circle, ellipse, star } from '../hand/shapes'

const { blue, green, orange, paper, red, wood, yellow } = palette

const size: Drawing['size'] = [1760, 1001]
const [width, height] = size
const middle = width / 2

/** The colour in which the poster is written. */
const ink = '#b63300'

/** With a golden edge away from the light. */
const heading = [...'荣誉证书']
  .map((sign, i) => {
    // The 1.5 centres four signs: they stand at x 601, 787, 973 and 1159, around 880. Another
    // number of signs needs half of that number less one.
    const [x, y] = [middle + (i - 1.5) * 186, 272]
    return lettering(sign, x + 5, y + 5, 160, orange.mid) + lettering(sign, x, y, 160, ink)
  })
  .join('')

/** A rod with beads, the largest next to the heading. */
const rod = (side: -1 | 1) => {
  // Measures outwards from the middle, so one set of distances serves both sides: 430 is x 450 on
  // the left and 1310 on the right.
  const at = (distance: number) => middle + side * distance
  // A corner radius of half the width makes the ends fully round. The distances given below leave
  // about 12 between neighbours, so a changed height calls for new distances.
  const bead = (distance: number, high: number, tones: Tones) =>
    form(
      box(at(distance) - high * 0.29, 214 - high / 2, high * 0.58, high, high * 0.29),
      tones,
      high * 0.05,
      high * 0.08,
    )
  return (
    stroke(`M${at(430)} 214H${at(640)}`, wood.dark, 8) +
    bead(450, 84, orange) +
    bead(505, 64, green) +
    bead(549, 46, blue)
  )
}

const corner = (x: number, y: number) => form(circle(x, y, 17), orange, 3, 5)

/**
 * Drawn around 0, 0 and placed by `move`. The ribbons come first, and the ring of small discs
 * reaches out to 94 while the gold circle ends at 82, so only their outer parts show as a
 * scalloped rim.
 */
const medal =
  form('M-58 40L-84 142L-44 128L-16 158L6 56Z', red, 0, 6) +
  form('M58 40L84 142L44 128L16 158L-6 56Z', red, 0, 6) +
  around(16, (x, y) => fill(circle(78 * x, 78 * y, 16), yellow.dark)) +
  form(circle(0, 0, 82), yellow, 6, 10) +
  fill(circle(0, 0, 58), yellow.light) +
  form(star(0, 2, 42), orange, 3, 5)

/**
 * The shadow comes before the friend, so the feet stand on it.
 */
const winner = (x: number, tones: Tones) =>
  fill(ellipse(x, 524, 104, 13), wood.mid) + friend(x, 424, tones, cheering, 0.86)

/** The app writes name, award, institution and date on it. */
export const certificate: Drawing = {
  size,
  body:
    form(box(0, 0, width, height, 0), wood, 10, 14) +
    fill(box(42, 42, width - 84, height - 84, 26), wood.dark) +
    fill(box(48, 48, width - 90, height - 90, 24), '#fffaf0') +
    stroke(box(78, 78, width - 156, height - 156, 14), orange.light, 6) +
    [78, width - 78].map((x) => corner(x, 78) + corner(x, height - 78)).join('') +
    heading +
    rod(-1) +
    rod(1) +
    winner(262, blue) +
    winner(width - 262, green) +
    stroke('M205 832H565M1300 832H1620', paper.dark, 4) +
    move(middle, 800, medal, 0.8),
}
