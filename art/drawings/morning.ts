import type { Drawing } from '../hand/drawing'
import { friend } from '../hand/friend'
import { fill, form } from '../hand/light'
import { palette } from '../hand/palette'
import { bar, circle } from '../hand/shapes'
import { far, hills, middle, near, size, type Hills } from './landscape'

const [width, height] = size
const { yellow, green, orange, blue, paper } = palette

const sky = '#cfe8f3'
const behind: Hills = { ...far, tones: { light: '#b5dcd9', mid: '#b5dcd9', dark: '#b5dcd9' } }
const between: Hills = {
  ...middle,
  tones: { light: '#b4dfae', mid: '#8fcb93', dark: '#6fae78' },
  period: width,
  trees: [
    [70, 3],
    [1850, 4],
  ],
  treeSize: 1.3,
}
const meadow: Hills = {
  ...near,
  tones: { light: '#a9dd9a', mid: '#6dbb78', dark: '#4a9a5c' },
  base: 1110,
  trees: [],
}

export const cloud = (x: number, y: number, w: number) =>
  fill(bar(x, y, w, 64), paper.light) + fill(bar(x + w * 0.22, y - 40, w * 0.5, 90), paper.light)

const standing = 'M-34 70V112M34 70V112'

/** The beads are out of doors already, and wait for their child. */
export const morning: Drawing = {
  size,
  body:
    fill(`M0 0h${width}v${height}H0Z`, sky) +
    form(circle(300, 270, 96), yellow, 8, 14) +
    cloud(90, 480, 230) +
    cloud(1520, 330, 230) +
    cloud(1380, 200, 170) +
    hills(behind, 0) +
    hills(between, 0) +
    hills(meadow, 0) +
    friend(285, 930, orange, {
      mood: 'joyful',
      arms: 'M-88 10L-124 -48M88 10L124 -48',
      legs: standing,
    }) +
    friend(
      440,
      1095,
      blue,
      { mood: 'friendly', arms: 'M-86 20L-116 54M86 20L118 -20', legs: standing },
      0.68,
    ) +
    friend(
      1615,
      950,
      green,
      { mood: 'kind', arms: 'M-88 10L-124 -44M88 20L112 58', legs: standing },
      1.1,
    ),
}
