/*
 * Draws a long field with a round button at either end, each bearing its own sign. The caller
 * picks the tones, the pair of signs and their ink.
 */
import type { Drawing } from '../hand/drawing'
import { fill, form, raised } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { bar, circle } from '../hand/shapes'

const [width, height] = [180, 40]
/** The stepper's tap areas, 35 across, lie over these. */
const buttons = [20, width - 20]

/**
 * Left sign first, then right. Their coordinates are fixed round x 20 and 160, so a new width
 * moves the buttons but not these.
 */
const signs = {
  plusMinus: ['M13 20H27', 'M153 20H167M160 13V27'],
  direction: ['M23 12L15 20L23 28', 'M157 12L165 20L157 28'],
}

/** Sunken, for brown text. */
const field: Tones = {
  light: palette.paper.dark,
  mid: palette.paper.light,
  dark: palette.paper.light,
}

/** A field between two buttons. */
export function stepper(
  tones: Tones,
  sign: keyof typeof signs,
  ink = palette.paper.light,
): Drawing {
  // The inset of 1.5 leaves a dark rim round the field.
  return {
    size: [width, height],
    body:
      fill(bar(0, 0, width, height), tones.dark) +
      form(bar(1.5, 1.5, width - 3, height - 3), field, 2, 0) +
      buttons.map((x) => form(circle(x, height / 2, 18.5), tones, 1.5, 2.5)).join('') +
      signs[sign].map((path) => raised(path, { ...tones, mid: ink }, 5, 1)).join(''),
  }
}
