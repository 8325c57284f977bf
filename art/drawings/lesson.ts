/*
 * Paints two backgrounds with the same countryside: a lesson with a teacher, two pupils and a
 * large abacus, and a pale one without figures. The abacus is built around 0 0 and then moved and
 * scaled as a whole. The teacher's pointer has fixed coordinates that start near the raised left
 * hand, at about 788 792, so whoever moves the teacher must move the pointer too.
 */
import { bead } from '../hand/bead'
import { cheering, friend, standing } from '../hand/friend'
import { fill, form, inside, move, stroke } from '../hand/light'
import { palette } from '../hand/palette'
import { box, circle } from '../hand/shapes'
import { cloud, countryside } from './countryside'

const { blue, brown, green, night, orange, slate, violet, wood, yellow } = palette

const digits = [1, 2, 3, 4, 5, 6, 7]
const pitch = { across: 84, down: 44 }
const rail = 32
/**
 * Seven bead heights: two above the beam and five below, which leaves one empty place in each
 * part. The other 34 are the beam's 26 and 4 of slack at top and bottom.
 */
const inner = { width: digits.length * pitch.across + 12, height: 7 * pitch.down + 34 }
const opening = box(rail, rail, inner.width, inner.height, 10)

/**
 * Beads of the digit lie against the beam and the others one place away from it. For digit 1 the
 * lower beads are at 172, then 260, 304 and 348; digits from 5 up also bring the upper bead down
 * to 102.
 */
function rod(digit: number, index: number): string {
  const x = rail + 6 + pitch.across * (index + 0.5)
  const beam = rail + 2 * pitch.down + 4
  const upper = beam - pitch.down * (digit < 5 ? 1.5 : 0.5)
  const lower = [0, 1, 2, 3].map(
    (place) => beam + 26 + pitch.down * (place + (place < digit % 5 ? 0.5 : 1.5)),
  )
  return (
    stroke(`M${x} ${rail}v${inner.height}`, slate.light, 8) +
    [upper, ...lower].map((y) => bead(x, y, 78, 42, orange)).join('')
  )
}

/** As tall as a teacher, for a whole class to see. */
const largeAbacus =
  form(box(90, 300, 30, 250, 8) + box(532, 300, 30, 250, 8), { ...wood, mid: wood.dark }, 4, 0) +
  form(box(0, 0, inner.width + 2 * rail, inner.height + 2 * rail, 34), wood, 7, 11) +
  fill(opening, night.mid) +
  inside(
    opening,
    digits.map(rod).join('') +
      form(box(0, rail + 2 * pitch.down + 4, inner.width + 2 * rail, 26, 0), wood, 4, 7),
  )

const glasses = [-36, 36]
  .map((x) => stroke(circle(x, -16, 27), brown.mid, 6))
  .concat(stroke('M-9 -20Q0 -26 9 -20', brown.mid, 6))
  .join('')

/**
 * The glasses get the same position and scale as the friend and are painted after it, so they stay
 * on its face at any size.
 */
export const teacherBead = (
  x: number,
  y: number,
  pose: Parameters<typeof friend>[3],
  scale: number,
) => friend(x, y, violet, pose, scale) + move(x, y, glasses, scale)

/** A lesson out of doors. The sign-in card covers the right. */
export const lesson = countryside({
  sky: '#fef3d3',
  horizon: '#f8e0a6',
  slope: { light: '#eaefb0', mid: '#cfe08f', dark: '#a5be63' },
  meadow: { light: '#c5e38f', mid: '#a3d070', dark: '#7cae50' },
  above:
    form(circle(300, 240, 88), yellow, 8, 14) +
    cloud(500, 250, 200) +
    cloud(790, 170, 210) +
    cloud(1600, 170, 200),
  below:
    move(196, 450, largeAbacus, 0.9) +
    stroke('M804 800L728 655', brown.mid, 10) +
    teacherBead(
      908,
      850,
      { mood: 'friendly', arms: 'M-88 10L-104 -50M88 20L118 62', legs: standing },
      1.15,
    ) +
    friend(330, 1040, green, { ...cheering, arms: 'M-88 10L-124 -48M88 20L116 58' }, 0.8) +
    friend(
      560,
      1070,
      blue,
      { mood: 'kind', arms: 'M-86 20L-116 54M86 20L116 54', legs: standing },
      0.8,
    ),
})

/** The same hills, so pale that cards and brown text stand out everywhere. */
export const paleHills = countryside({
  sky: '#fef6e2',
  horizon: '#fbeccb',
  slope: { light: '#f8f6dc', mid: '#f1f0cd', dark: '#e2e4b6' },
  meadow: { light: '#e6ebc0', mid: '#e6ebc0', dark: '#e6ebc0' },
})
