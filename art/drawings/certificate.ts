import { accessSync } from 'node:fs'
import type { Drawing } from '../hand/drawing'
import { friend } from '../hand/friend'
import { fill, form, move, stroke } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { around, box, circle, ellipse, star } from '../hand/shapes'

const { blue, green, orange, paper, red, wood, yellow } = palette

const size: Drawing['size'] = [1760, 1001]
const [width, height] = size
const middle = width / 2

const font = {
  family: 'Noto Sans CJK SC',
  file: '/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc',
}

/** The colour in which the poster is written. */
const ink = '#b63300'

/** Centred at x, with a golden edge away from the light. */
function heading(text: string, x: number, y: number, height: number): string {
  accessSync(font.file) // a missing font would be replaced without a word
  const gap = height * 0.16
  const line = (offset: number, colour: string) =>
    `<text x="${x + gap / 2 + offset}" y="${y + offset}" text-anchor="middle"` +
    ` font-family="${font.family}" font-weight="700" font-size="${height}" letter-spacing="${gap}"` +
    ` fill="${colour}" stroke="${colour}" stroke-width="3" stroke-linejoin="round">${text}</text>`
  return line(5, orange.mid) + line(0, ink)
}

/** A rod with beads, the largest next to the heading. */
const rod = (side: -1 | 1) => {
  const at = (distance: number) => middle + side * distance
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

const medal =
  form('M-58 40L-84 142L-44 128L-16 158L6 56Z', red, 0, 6) +
  form('M58 40L84 142L44 128L16 158L-6 56Z', red, 0, 6) +
  around(16, (x, y) => fill(circle(78 * x, 78 * y, 16), yellow.dark)) +
  form(circle(0, 0, 82), yellow, 6, 10) +
  fill(circle(0, 0, 58), yellow.light) +
  form(star(0, 2, 42), orange, 3, 5)

const winner = (x: number, tones: Tones) =>
  fill(ellipse(x, 524, 104, 13), wood.mid) +
  friend(
    x,
    424,
    tones,
    { mood: 'joyful', arms: 'M-88 10L-124 -48M88 10L124 -48', legs: 'M-34 70V112M34 70V112' },
    0.86,
  )

/** The app writes name, award, institution and date on it. */
export const certificate: Drawing = {
  size,
  body:
    form(box(0, 0, width, height, 0), wood, 10, 14) +
    fill(box(42, 42, width - 84, height - 84, 26), wood.dark) +
    fill(box(48, 48, width - 90, height - 90, 24), '#fffaf0') +
    stroke(box(78, 78, width - 156, height - 156, 14), orange.light, 6) +
    [78, width - 78].map((x) => corner(x, 78) + corner(x, height - 78)).join('') +
    heading('荣誉证书', middle, 272, 160) +
    rod(-1) +
    rod(1) +
    winner(262, blue) +
    winner(width - 262, green) +
    stroke('M205 832H565M1300 832H1620', paper.dark, 4) +
    move(middle, 800, medal, 0.8),
}
