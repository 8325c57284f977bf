/*
 * Draws the round buttons, small signs and arrowheads of the controls. `button` lays a sign over a
 * coloured disc, and most signs are lines thickened by `raised`. Tones derived from the disc's own
 * colours tie the signs to their ground.
 */
import type { Drawing } from '../hand/drawing'
import { fill, form, move, raised, stroke } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { circle, polygon, star, type Point } from '../hand/shapes'

const size: Drawing['size'] = [120, 120]

/**
 * The sign uses the button's own coordinates, with 60, 60 as its middle.
 */
const button = (face: Tones, sign: string): Drawing => ({
  size,
  body: form(circle(60, 60, 58), face, 4, 7) + sign,
})

const arrow = (tones: Tones) => raised('M84 60H40M60 38L38 60L60 82', tones, 14, 3)

/**
 * Only the middle tone is replaced; the light and dark edges stay those of the ground, so the sign
 * looks made of the same piece.
 */
const onWood: Tones = { ...palette.wood, mid: palette.brown.mid }
const onOrange: Tones = { ...palette.orange, mid: palette.paper.light }
const onSlate: Tones = { ...palette.slate, mid: palette.paper.mid }

export const back = button(palette.wood, arrow(onWood))

/** For the practice screens: quiet, so that no child leaves a question for it. */
export const quietBack = button(palette.slate, arrow(onSlate))

export const close = button(palette.wood, raised('M42 42L78 78M78 42L42 78', onWood, 14, 3))

/** Turned to point elsewhere, so it has no lit side. */
export const arrowDown: Drawing = {
  size,
  body:
    fill(circle(60, 60, 60), palette.slate.light) +
    fill(circle(60, 60, 53), palette.slate.mid) +
    stroke('M35 51L60 76L85 51', palette.paper.light, 14),
}

const teeth = 8

/**
 * Eight teeth of four corners give 32 points in one closed outline, starting at the top and going
 * clockwise.
 */
function gearOutline(): string {
  const tooth = (index: number): Point[] => {
    // `turn` counts in steps from one tooth to the next. Index 2 with turn 0 is a quarter of the
    // circle, which gives 60 + r, 60.
    const at = (turn: number, r: number): Point => {
      const angle = ((index + turn) / teeth) * 2 * Math.PI
      return [60 + r * Math.sin(angle), 60 - r * Math.cos(angle)]
    }
    // Foot, tip, tip, foot, in the order of the angle; otherwise the outline would cross itself.
    // The next tooth begins at 0.62, so 0.24 of a step stays free between the feet.
    return [at(-0.38, 43), at(-0.21, 57), at(0.21, 57), at(0.38, 43)]
  }
  return polygon(Array.from({ length: teeth }, (_, i) => tooth(i)).flat(), 6)
}

/**
 * Outline and hub are joined into one path, so `form` and `solid` can each treat the wheel as a
 * single shape.
 */
export const gearWheel = gearOutline() + circle(60, 60, 18)

/** With a margin: it fills a round white button. */
export const gear: Drawing = {
  size: [156, 156],
  body: move(18, 18, form(gearWheel, palette.slate, 3, 5)),
}

/**
 * Takes a path drawn for 120 and shrinks it to about 79, near the middle of the button. The dark
 * copy lies 3 further right and down, and has to come first to look like a shadow.
 */
const solid = (path: string) =>
  move(23, 23, fill(path, onWood.dark), 0.66) + move(20, 20, fill(path, onWood.mid), 0.66)

export const settingsButton = button(palette.wood, solid(gearWheel))
export const scoreButton = button(palette.wood, solid(star(60, 63, 60)))

const swapping = { ...palette.slate, dark: palette.night.light }
/** Two that change places. */
export const swap: Drawing = {
  size,
  body:
    raised('M14 33H102M82 13L104 33L82 53', swapping, 17, 3) +
    raised('M106 85H18M38 65L16 85L38 105', palette.green, 17, 3),
}

export const pause = button(palette.orange, raised('M47 40V80M73 40V80', onOrange, 16, 3))
/**
 * Used twice for `play`: `raised` gives it thick, lit edges, and the fill on top closes the
 * middle.
 */
const triangle = 'M50 42V78L80 60Z'
export const play = button(
  palette.green,
  raised(triangle, { ...palette.green, mid: palette.paper.light }, 14, 3) +
    fill(triangle, palette.paper.light),
)

/**
 * The white disc is 8 wider all round than the orange one, which leaves a white ring.
 */
export const chosen: Drawing = {
  size,
  body:
    fill(circle(60, 60, 58), palette.paper.light) +
    form(circle(60, 60, 50), palette.orange, 4, 6) +
    raised('M37 61L53 77L84 43', { ...palette.orange, mid: palette.paper.light }, 15, 3),
}

/**
 * Its top at y 70 lies 5 below the head's circle, which ends at 65, so the two parts stay
 * separate.
 */
const shoulders = 'M12 104C12 82 34 70 60 70S108 82 108 104Q108 114 98 114H22Q12 114 12 104Z'

export const account: Drawing = {
  size,
  body: form(shoulders, palette.blue, 4, 6) + form(circle(60, 36, 29), palette.blue, 4, 6),
}

const lockBody = 'M28 52H92Q104 52 104 64V102Q104 114 92 114H28Q16 114 16 102V64Q16 52 28 52Z'

/**
 * The shackle ends at y 54, just below the body's top edge at 52, so the body must follow it to
 * cover the ends.
 */
const padlock = (tones: Tones): Drawing => ({
  size,
  body:
    raised('M38 54V36A22 22 0 0 1 82 36V54', tones, 13, 3) +
    form(lockBody, tones, 4, 6) +
    raised('M60 76V92', { ...tones, mid: palette.paper.light }, 12, 2),
})
export const lock = padlock(palette.blue)
export const goldenLock = padlock(palette.yellow)

/**
 * Corners go round the triangle in order. `down` is `up` mirrored in the height of 38, with 37
 * becoming 1 and 0 becoming 38.
 */
const arrowhead = (corners: Point[]): Drawing => ({
  size: [70, 38],
  body: form(polygon(corners, 11), palette.orange, 3, 5),
})

/** To the next and to the previous of a few choices. */
export const up = arrowhead([
  [0, 37],
  [35, 0],
  [70, 37],
])
export const down = arrowhead([
  [0, 1],
  [70, 1],
  [35, 38],
])
