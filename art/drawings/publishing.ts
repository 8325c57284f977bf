/*
 * Draws two scenes on the same meadow: a bead living in an empty box, and homework sent off with
 * confetti and cheers. Both are layered from back to front by the order of their strings.
 */
import { bead } from '../hand/bead'
import type { Drawing } from '../hand/drawing'
import { cheering, friend } from '../hand/friend'
import { fill, form, inside, raised, stroke } from '../hand/light'
import { palette } from '../hand/palette'
import { box, circle, ellipse, star } from '../hand/shapes'
import { confetti } from './confetti'
import { teacherBead } from './lesson'

const { green, lime, orange, paper, wood } = palette

const meadow = (width: number, y: number) => {
  // The lighter ellipse sits 14 higher and is kept inside the patch, so a darker rim remains along
  // the lower edge.
  const patch = ellipse(width / 2, y, width / 2 - 10, 44)
  return (
    fill(patch, lime.mid) +
    inside(patch, fill(ellipse(width / 2, y - 14, width / 2, 44), lime.light))
  )
}

/**
 * Three beads of 38 that touch each other and become narrower upwards: 92, 76 and 60 wide. The
 * stem reaches 9 above the top one.
 */
const tree = (x: number, foot: number) =>
  stroke(`M${x} ${foot}v-136`, green.dark, 9) +
  [0, 1, 2].map((i) => bead(x, foot - 32 - i * 38, 92 - i * 16, 38, green)).join('')

/**
 * Painted after the friend, so that it sits in the box and not before it. The two short orange
 * strokes come later still and hang over the rim at 236 like its hands.
 */
const boxFront = 'M176 236H424V344Q424 360 408 360H192Q176 360 176 344Z'

/** No homework to do: someone has made a home of the empty box. */
export const emptyBox: Drawing = {
  size: [600, 420],
  body:
    meadow(600, 366) +
    tree(528, 362) +
    form('M176 236L206 196H394L424 236Z', { ...wood, mid: wood.dark }, 0, 0) +
    friend(300, 176, orange, { mood: 'kind' }, 1.02) +
    form(boxFront, wood, 6, 10) +
    form('M176 236L120 262Q112 268 118 276L130 290Q136 296 144 292L200 262Z', wood, 4, 6) +
    form('M424 236L480 262Q488 268 482 276L470 290Q464 296 456 292L400 262Z', wood, 4, 6) +
    stroke('M236 230V250M364 230V250', orange.dark, 22) +
    fill(star(300, 306, 26), wood.dark),
}

const streamers = [
  [46, 130, 20],
  [96, 50, -40],
  [168, 92, 65],
  [150, 20, 15],
  [232, 34, -25],
  [352, 20, 40],
  [430, 76, -65],
  [452, 18, 10],
  [520, 56, 30],
  [560, 140, -20],
]

/** The homework is on its way to the class. */
export const published: Drawing = {
  size: [600, 420],
  body:
    meadow(600, 366) +
    confetti(streamers) +
    form(box(196, 62, 208, 282, 22), { ...paper, mid: paper.light }, 0, 10) +
    stroke('M232 110H368M232 146H330', paper.dark, 14) +
    form(circle(300, 240, 66), green, 6, 10) +
    raised('M268 242L292 266L334 216', { ...green, mid: paper.light }, 18, 4) +
    teacherBead(112, 268, { ...cheering, arms: 'M-88 10L-108 -52M88 10L124 -48' }, 0.92) +
    friend(478, 292, orange, cheering, 0.74),
}
