/*
 * Draws the parts of a countdown: a calendar leaf for a given digit, the tile behind the leaves
 * and a stopwatch. On a leaf the fold is painted after the digit, so that it runs across its
 * middle.
 */
import { digits } from '../hand/digits'
import type { Drawing } from '../hand/drawing'
import { fill, form, raised, stroke } from '../hand/light'
import { palette } from '../hand/palette'
import { around, box, circle } from '../hand/shapes'

const { brown, night, orange, paper, slate, wood } = palette

/** A leaf of a flip calendar. */
export const leaf = (digit: number): Drawing => ({
  size: [100, 140],
  body:
    form(box(3, 2, 94, 136, 14), paper, 0, 6) +
    digits(String(digit), 50, 70, 96, brown.mid) +
    fill('M3 68h94v4h-94Z', paper.dark),
})

/** The leaves stand on it, with white text below them. */
export const tile: Drawing = {
  size: [400, 400],
  body:
    form(box(2, 2, 396, 396, 56), wood, 7, 11) +
    form(box(28, 28, 344, 344, 32), { light: night.dark, mid: night.mid, dark: night.mid }, 7, 0),
}

const minutes = around(12, (x, y, i) => {
  // Every third mark starts further in, so the quarters are 8 long and the others 2; all end at
  // 58.
  const inner = i % 3 ? 56 : 50
  return `M${100 + x * inner} ${116 + y * inner}L${100 + x * 58} ${116 + y * 58}`
})

/**
 * The case covers the foot of the winding knob. The light quarter has a radius of 50 and so ends
 * where the long marks begin, and the hands lie along its two straight edges.
 */
export const stopwatch: Drawing = {
  size: [200, 200],
  body:
    form(box(86, 14, 28, 34, 4), slate, 3, 5) +
    form(box(72, 3, 56, 20, 9), orange, 3, 5) +
    raised('M160 44L170 54', orange, 18, 2) +
    form(circle(100, 116, 82), orange, 6, 10) +
    fill(circle(100, 116, 66), paper.light) +
    stroke(minutes, slate.mid, 5) +
    fill('M100 116V66A50 50 0 0 1 150 116Z', orange.light) +
    stroke('M100 116V72M100 116H138', brown.mid, 9) +
    fill(circle(100, 116, 9), brown.mid),
}
