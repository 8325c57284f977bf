import { bead } from '../hand/bead'
import type { Drawing } from '../hand/drawing'
import { fill, form } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { box } from '../hand/shapes'

const { orange, wood } = palette

/** A wooden sign for a brown title, on a rod with beads. */
export const titlePlate: Drawing = {
  size: [454, 127],
  body:
    [22, 432].map((x) => bead(x, 64, 44, 76, orange)).join('') +
    form(box(10, 2, 434, 123, 34), wood, 5, 9) +
    fill(box(19, 11, 414, 100, 26), wood.light),
}

const sunken: Tones = { light: wood.dark, mid: '#fffaf0', dark: '#fffaf0' }

/** Paper in a wooden frame. */
export const card = (width: number, height: number): Drawing => ({
  size: [width, height],
  body:
    form(box(2, 2, width - 4, height - 4, 64), wood, 6, 10) +
    form(box(26, 26, width - 52, height - 52, 44), sunken, 5, 0),
})

/** Wood all over, for the digits of a clock. */
export const woodenCard = (width: number, height: number): Drawing => ({
  size: [width, height],
  body:
    form(box(2, 2, width - 4, height - 4, 64), wood, 6, 10) +
    form(box(30, 30, width - 60, height - 60, 42), { ...sunken, mid: wood.light }, 5, 0),
})
