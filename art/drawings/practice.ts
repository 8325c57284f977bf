import type { Drawing } from '../hand/drawing'
import { fill, form, stroke } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { circle } from '../hand/shapes'

const { paper, red, slate } = palette

const heart =
  'M50 93C20 69 3 53 3 31C3 14 16 4 29 4C39 4 46 10 50 18C54 10 61 4 71 4C84 4 97 14 97 31' +
  'C97 53 80 69 50 93Z'
const hollow =
  'M50 74C27 55 19 44 19 33C19 24 24 19 30 19C39 19 45 26 50 40C55 26 61 19 70 19' +
  'C76 19 81 24 81 33C81 44 73 55 50 74Z'

export const lifeLeft: Drawing = {
  size: [100, 100],
  body: form(heart, red, 5, 8) + stroke('M18 34Q18 21 30 20', red.light, 8),
}
export const lifeLost: Drawing = { size: [100, 100], body: form(heart + hollow, slate, 3, 5) }

/** On the beam of an abacus, at the units, the thousands, … */
export const unitDot = (tones: Tones): Drawing => ({
  size: [48, 48],
  body: form(circle(24, 24, 23), tones, 4, 7),
})
/** For a beam that may be black or white. */
export const ringedDot: Drawing = {
  size: [48, 48],
  body: fill(circle(24, 24, 24), paper.light) + form(circle(24, 24, 18), red, 3, 5),
}
