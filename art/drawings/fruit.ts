/*
 * Builds pictures of fruit by joining shape strings into one body, and what comes later in that
 * string is painted over what came before. That order decides what hides what: the peach covers
 * the roots of its leaves, while the strawberry wears its leaves on top. The fruits share one size
 * and one leaf, which is turned and lengthened for each of them.
 */
import type { Drawing } from '../hand/drawing'
import { fill, form, inside, move, stroke, turn } from '../hand/light'
import { palette } from '../hand/palette'
import { circle, ellipse } from '../hand/shapes'

/** Beads of an abacus on which a child counts fruit: squat, and plain enough to read 33 wide. */
const size: Drawing['size'] = [160, 120]

/**
 * The leaf grows from its root at 0 0 along the x axis, so `x` and `y` place the root and the turn
 * swings the tip around it. 0 points right, 90 down, 180 left and -90 up.
 */
const leaf = (x: number, y: number, degrees: number, length: number) =>
  move(
    x,
    y,
    turn(
      degrees,
      form(
        `M0 0C${length * 0.2} ${-length * 0.42} ${length * 0.7} ${-length * 0.38} ${length} 0` +
          `C${length * 0.7} ${length * 0.3} ${length * 0.2} ${length * 0.3} 0 0Z`,
        palette.green,
        2,
        4,
      ),
    ),
  )

const strawberryBody =
  'M80 30C104 14 146 20 146 54C146 84 108 116 80 116S14 84 14 54C14 20 56 14 80 30Z'
const seeds = [
  [42, 58],
  [68, 72],
  [94, 72],
  [120, 58],
  [58, 92],
  [81, 98],
  [104, 92],
]

export const strawberry: Drawing = {
  size,
  body:
    form(strawberryBody, palette.red, 6, 10) +
    seeds.map(([x, y]) => fill(ellipse(x, y, 4, 6), palette.yellow.light)).join('') +
    [180, 140, 90, 40, 0].map((degrees) => leaf(80, 22, degrees, 46)).join(''),
}

const peachBody =
  'M82 6Q86 0 88 6C94 20 138 28 138 68C138 98 110 115 80 115S22 98 22 68C22 34 64 28 82 6Z'

/** As it lies on a birthday table: its tip up, its leaves below. */
export const peach: Drawing = {
  size,
  body:
    leaf(72, 98, 184, 68) +
    leaf(88, 98, -4, 68) +
    form(peachBody, palette.pink, 6, 10) +
    stroke('M85 10C66 30 60 56 70 82', palette.pink.dark, 6) +
    fill(ellipse(40, 58, 7, 11), palette.pink.light),
}

/**
 * The cherries are painted after the stalk: their tops are at 84 - 33 = 51, so they cover its ends
 * at 60 and 62.
 */
const cherryAt = (x: number, y: number) =>
  form(circle(x, y, 33), palette.red, 5, 9) +
  stroke(`M${x - 17} ${y - 4}Q${x - 15} ${y - 15} ${x - 5} ${y - 18}`, palette.red.light, 6)

export const cherry: Drawing = {
  size,
  body:
    stroke('M42 60C48 36 66 20 90 14C102 28 112 40 116 62', palette.green.dark, 7) +
    leaf(90, 14, 22, 60) +
    cherryAt(42, 84) +
    cherryAt(117, 84),
}

/**
 * From the lowest grape up, so that each row overlaps the one below it.
 */
const grapes = [
  [80, 100],
  [60, 74],
  [100, 74],
  [38, 46],
  [122, 46],
  [80, 46],
]

export const grape: Drawing = {
  size,
  body:
    grapes.map(([x, y]) => form(circle(x, y, 20), palette.violet, 4, 7)).join('') +
    leaf(80, 22, 0, 58) +
    leaf(80, 22, 180, 58),
}

/**
 * Each x gives two slanting lines that cross, such as -10 to 90 and 70 to -30 for x = 0.
 */
const lattice = [-60, -30, 0, 30, 60, 90]
  .map((x) => `M${x - 10} 0L${x + 90} 120M${x + 70} 0L${x - 30} 120`)
  .join('')
const rind = (path: string) =>
  form(path, palette.yellow, 6, 9) + inside(path, stroke(lattice, palette.yellow.dark, 5))

/** Lying, as a rod would hold it. */
export const pineapple: Drawing = {
  size,
  body:
    [-52, 52, -24, 24, 0].map((degrees) => leaf(104, 61, degrees, 54)).join('') +
    rind(ellipse(62, 62, 56, 46)),
}

export const uprightPineapple: Drawing = {
  size,
  body:
    [-160, -20, -130, -50, -90].map((degrees) => leaf(80, 42, degrees, 44)).join('') +
    rind(ellipse(80, 76, 50, 42)),
}
