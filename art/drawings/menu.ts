/*
 * Draws the menu's signs and the rods on both sides of a title. A sign is a function of its tones,
 * so each shape is written once and painted twice, for the normal and the selected state. Whatever
 * is added to `signs` gets both pictures without further code.
 */
import type { Drawing } from '../hand/drawing'
import { fill, form, move, raised, stroke } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { box, circle, star } from '../hand/shapes'
import { gearWheel } from './controls'

const size: Drawing['size'] = [120, 120]
const { orange, paper, slate } = palette

/** A sign in one colour; what stands on it is light. */
type Sign = (tones: Tones) => string

const home: Sign = (tones) =>
  form('M60 22L98 56V102Q98 112 88 112H32Q22 112 22 102V56Z', tones, 0, 6) +
  fill('M46 112V86Q46 72 60 72T74 86V112Z', paper.light) +
  raised('M12 58L60 16L108 58', tones, 15, 3)

/** A paper plane. */
const publishing: Sign = (tones) =>
  form(
    'M8 50L108 8Q116 6 114 14L88 104Q86 110 80 106L54 88L40 106Q32 112 32 102V74L8 62Q0 56 8 50Z',
    tones,
    4,
    6,
  ) + stroke('M36 72L88 34L54 84', paper.light, 8)

const person = (x: number, y: number, tones: Tones, scale: number) =>
  move(
    x,
    y,
    form('M-42 58C-42 30 -24 18 0 18S42 30 42 58Q42 66 34 66H-34Q-42 66 -42 58Z', tones, 4, 6) +
      form(circle(0, -14, 26), tones, 4, 6),
    scale,
  )

/**
 * The light line follows the shoulders of the person in front. It is painted between the two, so
 * that they stay apart although they have the same tones.
 */
const students: Sign = (tones) =>
  person(82, 48, tones, 0.78) +
  stroke('M4 108C4 80 22 68 46 68S88 80 88 108', paper.light, 10) +
  person(46, 50, tones, 0.98)

const homework: Sign = (tones) =>
  form(box(18, 8, 84, 104, 14), tones, 4, 6) +
  stroke('M38 34H82M38 54H62', paper.light, 9) +
  stroke('M42 82L54 94L80 70', paper.light, 10)

/** Every class has one, and the best one wins one. */
const pennant: Sign = (tones) =>
  form('M22 20H98V100Q98 112 88 105L60 86L32 105Q22 112 22 100Z', tones, 4, 6) +
  raised('M14 16H106', tones, 14, 2) +
  fill(star(60, 55, 23), paper.light)

const settings: Sign = (tones) => form(gearWheel, tones, 4, 6)

/**
 * The keys become part of the picture names: `set_ic` gives `set_ic_nor` and `set_ic_sel`.
 */
const signs = {
  home_ic: home,
  publishWork_ic: publishing,
  chakanxuesheng_ic: students,
  chakanzuoye_ic: homework,
  banjiguanli_ic: pennant,
  set_ic: settings,
}
/**
 * Orange moved one step darker: its mid tone serves as the light one and its dark tone as the mid
 * one.
 */
const chosen: Tones = { light: orange.mid, mid: orange.dark, dark: '#c56d12' }

export const menu = Object.fromEntries(
  Object.entries(signs).flatMap(([name, sign]): [string, Drawing][] => [
    [`${name}_nor`, { size, body: sign(slate) }],
    [`${name}_sel`, { size, body: sign(chosen) }],
  ]),
)

const width = 225
/**
 * A pill standing upright on the middle of a picture 40 high; its radius is half of its width,
 * which makes the ends round.
 */
const bead = (x: number, height: number, tones: Tones) =>
  form(box(x - height * 0.29, 20 - height / 2, height * 0.58, height, height * 0.29), tones, 2, 3)

/** A rod with beads, the largest next to the title. */
const titleRod = (at: (distance: number) => number): Drawing => ({
  size: [width, 40],
  body:
    stroke(`M${at(6)} 20H${at(width - 4)}`, palette.wood.dark, 4) +
    bead(at(16), 38, orange) +
    bead(at(42), 30, palette.green) +
    bead(at(64), 22, palette.blue),
})
/**
 * Distances count from the title, here at the right edge, so the largest bead is at 225 - 16 =
 * 209. On the other side it is at 16.
 */
export const leftOfTitle = titleRod((distance) => width - distance)
export const rightOfTitle = titleRod((distance) => distance)
