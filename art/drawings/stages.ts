/*
 * Draws a medal with a tick and a star, each by one builder called once in colour and once in
 * grey, so that the two states differ in tones alone.
 */
import type { Drawing } from '../hand/drawing'
import { form, raised } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { circle, star } from '../hand/shapes'

const { green, paper, yellow } = palette

/** Still to be earned. */
const grey: Tones = { light: '#e4e8f0', mid: '#c3cbda', dark: '#9aa5ba' }

/**
 * The tick keeps the medal's light and dark tones; only its middle becomes paper.
 */
const medal = (tones: Tones): Drawing => ({
  size: [120, 120],
  body:
    form(circle(60, 60, 58), tones, 5, 8) +
    raised('M34 61L53 80L87 42', { ...tones, mid: paper.light }, 16, 3),
})
export const passed = medal(green)
export const notPassed = medal(grey)

const reward = (tones: Tones): Drawing => ({
  size: [120, 116],
  body: form(star(60, 63, 63), tones, 5, 8),
})
export const earned = reward(yellow)
export const notEarned = reward(grey)
