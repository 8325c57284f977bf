/*
 * Builds a cup from back to front: handles, stem, bowl, rim, star and foot. The bowl thus covers
 * the handles' inner ends, and the foot, whose top is at 156, covers the stem's end at 160.
 */
import type { Drawing } from '../hand/drawing'
import { fill, form, raised } from '../hand/light'
import { palette } from '../hand/palette'
import { bar, box, star } from '../hand/shapes'

const { yellow, wood, paper } = palette

const cup = 'M48 14H152C154 76 140 122 100 122S46 76 48 14Z'

/** Gold, on a wooden foot. */
export const trophy: Drawing = {
  size: [200, 200],
  body:
    raised(
      'M48 34H26C16 34 16 44 18 52C22 76 40 88 58 90M152 34H174C184 34 184 44 182 52C178 76 160 88 142 90',
      { ...yellow, mid: yellow.dark },
      13,
      0,
    ) +
    form('M88 116H112L118 160H82Z', { ...yellow, light: yellow.mid }, 0, 9) +
    form(cup, yellow, 7, 11) +
    form(bar(38, 6, 124, 20), yellow, 3, 5) +
    fill(star(100, 70, 27), paper.light) +
    form(box(52, 156, 96, 36, 9), wood, 4, 7),
}
