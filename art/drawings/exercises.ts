/*
 * Draws signs for the ways to practise, as loose content without a size, so whoever uses one has
 * to place and scale it. Each is a string of shapes painted from back to front, and several borrow
 * the same friend in another pose and scale. Friends and digits are placed by hand against the
 * shapes around them, so moving one usually means moving the other.
 */
import { bead } from '../hand/bead'
import { digits } from '../hand/digits'
import { friend } from '../hand/friend'
import { fill, form, raised, stroke } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { bar, box, circle, star } from '../hand/shapes'

// Each stands for a way to practise, 200 wide and high.

const { blue, brown, cyan, green, lime, night, orange, paper, red, slate, violet, wood, yellow } =
  palette

/**
 * The legs start at y 150 and the board reaches 156, so painting the board second hides their
 * upper ends.
 */
export const blackboard =
  stroke('M40 150L22 194M160 150L178 194', wood.dark, 11) +
  form(box(4, 10, 192, 146, 16), wood, 4, 8) +
  fill(box(18, 24, 164, 116, 8), night.mid) +
  digits('2+3', 100, 68, 48, paper.light) +
  friend(
    132,
    158,
    orange,
    { mood: 'joyful', arms: 'M-88 0L-150 -52M88 20L118 46', legs: 'M-34 70V98M34 70V98' },
    0.42,
  )

/**
 * Listed from left to right. All steps stand on y 196, so a height of 76 puts the second one's top
 * at 120; the friend is placed for that top and for its middle near x 76, and must move if these
 * change.
 */
const steps: [tones: Tones, height: number][] = [
  [lime, 44],
  [green, 76],
  [cyan, 108],
  [blue, 140],
]

/** Level by level. */
export const staircase =
  steps
    .map(([tones, high], i) => form(box(2 + i * 49, 196 - high, 49, high, 7), tones, 4, 7))
    .join('') +
  friend(
    76,
    84,
    orange,
    { mood: 'joyful', arms: 'M-88 10L-126 -40M88 10L126 -40', legs: 'M-34 70V112M34 70V112' },
    0.34,
  ) +
  fill(star(174, 28, 25), yellow.mid)

/**
 * Each smaller circle covers the middle of the one before, so reordering them would hide rings.
 * The arrow starts at their shared centre, 90, 104.
 */
export const target =
  stroke('M58 170L44 194M122 170L136 194', wood.dark, 12) +
  form(circle(90, 104, 84), red, 5, 9) +
  fill(circle(90, 104, 62), paper.light) +
  fill(circle(90, 104, 42), red.mid) +
  fill(circle(90, 104, 20), paper.light) +
  stroke('M90 104L160 34', brown.mid, 9) +
  form('M152 42L154 16L176 -4L178 18L200 20L180 42Z', yellow, 3, 5)

/**
 * The ribbon begins at y 146, behind the medal that ends at 165, so it seems to hang from it.
 */
export const certificate =
  form(box(4, 16, 192, 150, 14), wood, 4, 8) +
  fill(box(20, 32, 160, 118, 6), paper.light) +
  stroke('M62 54H138', orange.mid, 10) +
  stroke('M44 84H156M44 110H96', paper.dark, 9) +
  form('M122 146V196L142 182L162 196V146Z', red, 0, 6) +
  form(circle(142, 130, 35), yellow, 4, 7) +
  fill(star(142, 131, 19), paper.light)

/** A hundred is reached. */
export const hundred =
  [
    [52, 152, cyan],
    [148, 152, green],
    [100, 174, violet],
  ]
    .map(([x, y, tones]) => bead(x as number, y as number, 92, 46, tones as Tones))
    .join('') +
  bead(100, 76, 196, 124, orange) +
  digits('100', 104, 80, 60, orange.dark) +
  digits('100', 100, 76, 60, paper.light)

/**
 * Centred on the bar at y 46: a height of 80 runs from 6 to 86. With a width of 22, the discs at
 * 20 and 42 just touch.
 */
const disc = (x: number, high: number, tones: Tones) =>
  form(box(x - 11, 46 - high / 2, 22, high, 9), tones, 3, 5)

/**
 * The arms end close to y 46 once scaled by 0.7, and the bar is painted over the hands. The discs
 * at 158 and 180 mirror those at 42 and 20.
 */
export const weights =
  friend(
    100,
    128,
    green,
    { mood: 'joyful', arms: 'M-62 -40L-50 -116M62 -40L50 -116', legs: 'M-36 70V94M36 70V94' },
    0.7,
  ) +
  raised('M8 46H192', slate, 9, 2) +
  disc(20, 52, orange) +
  disc(42, 80, violet) +
  disc(158, 80, violet) +
  disc(180, 52, orange)

const page = 'M100 44C80 26 40 24 14 34V160C40 150 80 152 100 170Z'
/**
 * The first page mirrored about x 100, where both meet in the fold; a change to one curve belongs
 * in the other too.
 */
const otherPage = 'M100 44C120 26 160 24 186 34V160C160 150 120 152 100 170Z'

/** Of the rules that a child knows by heart. */
export const book =
  form('M2 44H198V176C160 168 122 172 100 186C78 172 40 168 2 176Z', blue, 4, 8) +
  form(page, paper, 0, 6) +
  form(otherPage, paper, 0, 6) +
  digits('+4', 56, 72, 34, brown.mid) +
  stroke('M34 112C50 110 66 112 80 118', paper.dark, 8) +
  stroke('M34 132C50 130 66 132 80 138', paper.dark, 8) +
  digits('+5', 144, 72, 34, green.mid) +
  digits('−1', 144, 122, 34, orange.dark)

/**
 * The text sits 1 left of and 2 above the circle's centre. At x 46 and 154 the bubbles mirror each
 * other about the friend's head at 100.
 */
const bubble = (x: number, tones: Tones, text: string) =>
  form(circle(x, 46, 44), paper, 0, 7) + digits(text, x - 1, 44, 34, tones.dark)

/** One head, two sums. */
export const twoThoughts =
  bubble(46, green, '+2') +
  bubble(154, orange, '−7') +
  [80, 120].map((x) => fill(circle(x, 88, 7), paper.mid)).join('') +
  [89, 111].map((x) => fill(circle(x, 100, 4), paper.mid)).join('') +
  friend(100, 154, blue, { mood: 'friendly' }, 0.6)

/**
 * Only the paper follows x and y. The content keeps the coordinates of the whole sign, so a moved
 * tile needs its content moved as well.
 */
const tile = (x: number, y: number, content: string) =>
  form(box(x, y, 88, 112, 16), paper, 0, 8) + content

/** A number and its picture on the abacus. */
export const pair =
  stroke('M48 60C48 160 60 150 150 150', orange.mid, 12) +
  tile(4, 4, digits('6', 47, 56, 68, brown.mid)) +
  tile(
    108,
    82,
    stroke('M151 94V182', slate.mid, 6) +
      bead(151, 114, 62, 30, orange) +
      bead(151, 152, 62, 30, orange) +
      fill(bar(118, 129, 66, 8), brown.mid),
  )

/**
 * Legs and bells come first, so the case covers their inner ends. The four marks lie 50 to 54 from
 * the centre at 100, 112, and the knob is last to cover the joint of the hands.
 */
export const alarmClock =
  stroke('M52 172L38 194M148 172L162 194', slate.dark, 14) +
  form('M22 66A34 34 0 0 1 76 24Z', orange, 4, 6) +
  form('M178 66A34 34 0 0 0 124 24Z', orange, 4, 6) +
  form(circle(100, 112, 82), cyan, 5, 10) +
  fill(circle(100, 112, 63), paper.light) +
  stroke('M100 58V62M100 162V166M46 112H50M150 112H154', slate.mid, 8) +
  stroke('M100 112V76M100 112L126 126', brown.mid, 10) +
  fill(circle(100, 112, 9), brown.mid)
