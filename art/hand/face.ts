/*
 * Puts faces together from eyes, cheeks and a mouth, drawn round the point between the eyes and
 * then moved and scaled as one. The keys of `faces` are also the moods that callers may name.
 */
import { fill, move, stroke } from './light'
import { palette } from './palette'
import { circle, ellipse } from './shapes'

const { brown, red, paper } = palette

/**
 * Gives the left side first, then the right; a part mirrors itself by multiplying with `side`.
 */
const both = (part: (side: -1 | 1) => string) => part(-1) + part(1)

/**
 * The shine is at the upper left in both eyes, as they are shifted and not mirrored.
 */
const open = (x: number) =>
  fill(ellipse(x, 0, 12, 15), brown.dark) + fill(circle(x - 4, -6, 5), '#fff')
/** Shut with joy. */
const shut = (x: number) => stroke(`M${x - 14} 5Q${x} -16 ${x + 14} 5`, brown.dark, 8)

const smile = stroke('M-20 36Q0 56 20 36', brown.mid, 7)
const laugh =
  fill('M-28 28Q0 36 28 28C28 70 -28 70 -28 28Z', brown.dark) +
  fill('M-17 53Q0 40 17 53Q0 64 -17 53Z', red.mid)

const eyes = (look: (x: number) => string) => both((side) => look(40 * side))
/**
 * Centres at 64 and a half width of 16 give the face its 160.
 */
const cheeks = both((side) => fill(ellipse(64 * side, 30, 16, 10), red.light))

/** Brave again, with a tear left. */
const comforted =
  both((side) => stroke(`M${54 * side} -26L${30 * side} -34`, brown.dark, 6)) +
  fill('M44 18C52 29 55 34 55 40A11 11 0 0 1 33 40C33 34 36 29 44 18Z', paper.light) +
  stroke('M-20 44Q-4 56 12 44', brown.mid, 7)

const faces = {
  friendly: eyes(open) + cheeks + smile,
  joyful: eyes(shut) + cheeks + laugh,
  kind: eyes(shut) + cheeks + smile,
  comforted: eyes(open) + cheeks + comforted,
}

/** The point between the eyes is at x y; it is 160 wide. */
export const face = (x: number, y: number, mood: keyof typeof faces, scale = 1) =>
  move(x, y, faces[mood], scale)
