/*
 * Draws the pictures for a contest: signing in, the four stages and a frame for the player's
 * picture. Signs are made as loose content 200 wide and high, then scaled into a button or
 * medallion; each stage uses the same sign twice, faded and in full colour. The frame's ring has
 * an inner radius of 111 in a half width of 135, which gives the 0.82.
 */
import { bead } from '../hand/bead'
import type { Drawing } from '../hand/drawing'
import { faded } from '../hand/faded'
import { fill, form, move, raised, stroke, turn } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { around, box, circle } from '../hand/shapes'
import { trophy } from './trophy'

const { blue, brown, green, night, orange, paper, red, slate, wood, yellow } = palette

/**
 * Drawn upright around 0, 0 with its point at y 28, so that it can be turned and then moved onto
 * the list.
 */
const pencil =
  form('M-11 -92H11V4L0 28L-11 4Z', yellow, 4, 6) +
  fill('M-11 4H11L0 28Z', wood.light) +
  fill('M-4.5 18H4.5L0 28Z', brown.dark) +
  form(box(-11, -106, 22, 18, 6), red, 3, 5)

/** A list, and the child's own tick on it. 200 wide and high. */
export const signing =
  form(box(34, 18, 118, 164, 14), paper, 0, 7) +
  stroke('M58 50H128M58 78H108', paper.dark, 11) +
  raised('M60 130L80 150L114 110', green, 16, 3) +
  move(118, 140, turn(38, pencil))

/**
 * At 1.33 the sign is 266 wide, and 42 on either side centres it in 350.
 */
export const signIn: Drawing = {
  size: [350, 350],
  body: form(box(3, 3, 344, 344, 64), green, 9, 15) + move(42, 42, signing, 1.33),
}

/**
 * The numbers are the heights of the bead centres, and each bead is 24 high.
 */
const rod = (x: number, beads: number[]) =>
  stroke(`M${x} 40V160`, slate.light, 6) + beads.map((y) => bead(x, y, 42, 24, orange)).join('')

/**
 * The beam covers y 75 to 82. An upper bead at 62 ends at 74 and so rests against it, as does a
 * lower one at 94, which starts at 82; 50 and 150 are pushed away.
 */
export const answering =
  form(box(16, 20, 168, 160, 24), wood, 5, 8) +
  fill(box(33, 37, 134, 126, 8), night.mid) +
  rod(56, [50, 150, 126]) +
  rod(100, [62, 94, 150]) +
  rod(144, [50, 94, 118]) +
  fill('M33 75h134v7h-134Z', wood.mid)

const arrived =
  stroke('M44 24V180', brown.mid, 14) +
  form('M44 26C86 4 122 50 176 24V108C122 134 86 88 44 110Z', green, 5, 9)

/**
 * At 0.66 the content is 132 wide, so 34 on each side centres it.
 */
const medallion = (face: Tones, content: string): Drawing => ({
  size: [200, 200],
  body: form(circle(100, 100, 98), face, 5, 9) + move(34, 34, content, 0.66),
})
const quiet: Tones = { light: slate.dark, mid: night.light, dark: night.dark }

/** Signing in, answering, all answers given, results: each still to come, and reached. */
export const stages = [signing, answering, arrived, trophy.body].map((content) => ({
  toCome: medallion(quiet, faded(content)),
  reached: medallion(blue, content),
}))

/** Round the player's picture, which shows through a hole of 0.82 of its width. */
export const avatarFrame: Drawing = {
  size: [270, 270],
  body:
    form(circle(135, 135, 134) + circle(135, 135, 111), wood, 5, 7) +
    around(12, (x, y, i) =>
      form(circle(135 + 122.5 * x, 135 + 122.5 * y, 7.5), i % 3 ? orange : green, 1.5, 2.5),
    ),
}
