/*
 * Builds pictures of sums as plain SVG strings without a size of their own; whoever uses one has
 * to place it. Signs and numbers are drawn by `digits`, so each character needs a line there:
 * minus is the true sign '−', not a hyphen.
 */
import { bead } from '../hand/bead'
import { digits } from '../hand/digits'
import { fill, form, inside, move, stroke } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { around, box, circle } from '../hand/shapes'

// Each stands for a kind of sums, 200 wide and high.

const { brown, cyan, green, orange, paper, red, slate, violet } = palette

/**
 * The sign is drawn twice, first dark and 3 units lower right as a shadow, then light.
 */
const signed = (x: number, y: number, tones: Tones, sign: string) =>
  bead(x, y, 142, 92, tones) +
  digits(sign, x + 3, y + 3, 62, tones.dark) +
  digits(sign, x, y, 62, paper.light)

export const plusMinus = signed(72, 52, green, '+') + signed(128, 148, orange, '−')
export const timesDivided = signed(128, 52, violet, '×') + signed(72, 148, cyan, '÷')

const leaf = (x: number, y: number) =>
  form(box(x, y, 92, 116, 14), paper, 0, 7) + digits('5', x + 46, y + 56, 66, brown.mid)

/** The same number again and again. */
export const sameNumber = leaf(4, 4) + leaf(54, 42) + leaf(104, 80)

/**
 * Right-aligns the text at 148, since `digits` centres it. At a height of 34, half the width is
 * (76n - 16) * 0.17: '+12' gives about 36, so its centre is at 112.
 */
const row = (text: string, y: number, colour: string) =>
  digits(text, 148 - (text.length * 76 - 16) * 0.17, y, 34, colour)

export const column =
  form(box(18, 0, 164, 196, 18), paper, 0, 8) +
  row('+12', 30, brown.mid) +
  row('−5', 72, brown.mid) +
  row('+8', 114, brown.mid) +
  stroke('M42 140H152', orange.mid, 7) +
  row('15', 167, green.mid)

const badge = (x: number, y: number, tones: Tones, sign: string) =>
  form(circle(x, y, 36), tones, 4, 7) + digits(sign, x, y, 36, paper.light)

/** Four times three. */
export const rowsOfBeads =
  [28, 76, 124, 172]
    .map(
      (x) =>
        stroke(`M${x} 8V156`, slate.dark, 7) +
        [36, 82, 128].map((y) => bead(x, y, 46, 40, violet)).join(''),
    )
    .join('') + badge(160, 160, orange, '×')

/**
 * Of eight places only every other one bears a seed, which makes four.
 */
const seeds = around(8, (x, y, i) => (i % 2 ? fill(circle(50 * x, 50 * y, 5), brown.dark) : ''))

/**
 * The outline's origin is the melon's centre. With a radius of 88, 12 units of green and 8 of
 * white remain round the red.
 */
export const melon = (x: number, y: number, outline: string) =>
  move(
    x,
    y,
    form(outline, green, 4, 7) +
      inside(
        outline,
        fill(circle(0, 0, 76), paper.light) + fill(circle(0, 0, 68), red.mid) + seeds,
      ),
  )

/** A quarter for each child. */
export const quarters =
  melon(90, 110, 'M0 0V-88A88 88 0 1 0 88 0Z') +
  melon(108, 92, 'M0 0V-88A88 88 0 0 1 88 0Z') +
  badge(160, 160, cyan, '÷')
