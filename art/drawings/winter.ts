/*
 * Composes the snowy countryside with its flakes, a snowman and a friend in a hat. Hat and scarf
 * are drawn round the origin of a head 200 wide, so they must be scaled like the head they go on.
 */
import { cheering, friend } from '../hand/friend'
import { fill, form, move, stroke } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { bar, circle, ellipse } from '../hand/shapes'
import { countryside } from './countryside'

const { blue, brown, orange, paper, red, yellow } = palette

const snow: Tones = { light: '#ffffff', mid: '#ffffff', dark: '#bdd2e7' }

/** Spread evenly, and yet without rows. */
const flakes = Array.from({ length: 60 }, (_, i) => {
  // Keeps only the fraction of a growing multiple, so the flakes are the same on every run. The
  // first gives 0.755 * 1920, about 1450, and 0.57 * 900 = 513.
  const at = (step: number, length: number) => Math.round((((i + 1) * step) % 1) * length)
  return fill(circle(at(0.755, 1920), at(0.57, 900), [5, 9, 7][i % 3]), paper.light)
}).join('')

const cap = 'M-64 -66C-64 -118 -34 -132 0 -132S64 -118 64 -66Z'
/** For a head that is 200 wide. */
const hat = (tones: Tones) =>
  form(circle(0, -138, 20), paper, 0, 6) +
  form(cap, tones, 5, 9) +
  form(bar(-76, -86, 152, 32), paper, 0, 6)

/**
 * The hanging end comes first, so that the band covers its top.
 */
const scarf = (tones: Tones) =>
  form('M34 62L66 62L74 116Q74 124 66 124H46Q38 124 38 116Z', tones, 0, 6) +
  form(bar(-76, 46, 152, 32), tones, 4, 7)

/**
 * The body covers the arms' inner ends and the head overlaps the body. Scarf and hat follow, as
 * they lie over the head.
 */
const snowman =
  stroke('M-92 108L-150 60M92 108L150 66', brown.mid, 10) +
  form(ellipse(0, 134, 116, 88), snow, 0, 16) +
  [128, 168].map((y) => fill(circle(0, y, 9), brown.mid)).join('') +
  friend(0, 0, snow, { mood: 'kind' }, 0.9) +
  scarf(red) +
  move(0, 8, hat(blue), 0.9)

/** Snow has fallen. The middle stays calm under the cards. */
export const winter = countryside({
  sky: '#dbeaf7',
  horizon: '#cbdff0',
  slope: { ...snow, mid: '#edf4fb' },
  meadow: { ...snow, mid: '#d8e6f3' },
  trees: [
    [70, 3],
    [190, 2],
    [1850, 4],
  ],
  above:
    flakes + form(circle(1690, 118, 70), { ...yellow, mid: '#ffe68a', dark: '#f6cf69' }, 7, 12),
  below:
    move(1740, 1060, snowman, 0.56) +
    friend(1560, 1110, orange, cheering, 0.56) +
    move(1560, 1112, hat(red), 0.56),
})
