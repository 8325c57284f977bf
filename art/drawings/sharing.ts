/*
 * Builds a pencil over a line and two round pictures as SVG strings. Bodies are joined back to
 * front, so what comes later covers what came before. The round ones share one disc, and their
 * content uses its coordinates, 200 by 200.
 */
import type { Drawing } from '../hand/drawing'
import { friend } from '../hand/friend'
import { fill, form, inside, move, stroke, turn } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { box, circle } from '../hand/shapes'

const { blue, brown, cyan, green, lime, orange, paper, red, slate, violet, wood, yellow } = palette

/** Short and thick: it stands beside a name, 30 wide. */
const pencil =
  form('M-17 -46H17V18L0 48L-17 18Z', yellow, 5, 8) +
  fill('M-17 18H17L0 48Z', wood.light) +
  fill('M-7 36H7L0 48Z', brown.dark) +
  form(box(-17, -66, 34, 26, 8), red, 4, 7)

export const edit: Drawing = {
  size: [100, 100],
  body: stroke('M30 91H82', slate.mid, 10) + move(46, 48, turn(42, pencil), 0.82),
}

/**
 * The radius of 98 leaves 2 units free at each side. Content is not clipped to the circle, so it
 * must keep within it.
 */
const disc = (tones: Tones, content: string): Drawing => ({
  size: [200, 200],
  body: form(circle(100, 100, 98), tones, 5, 9) + content,
})

export const toFriends = disc(
  cyan,
  friend(134, 80, yellow, { mood: 'kind' }, 0.5) +
    friend(78, 124, orange, { mood: 'joyful' }, 0.56),
)

/**
 * Serves both as the sky and as the clip for sun and hills, whose circles reach past its lower
 * edge at 130.
 */
const photo = box(52, 58, 96, 72, 6)

/** A picture for all to see. */
export const toEveryone = disc(
  violet,
  form(box(40, 46, 120, 112, 12), paper, 0, 7) +
    fill(photo, blue.light) +
    inside(
      photo,
      fill(circle(76, 80, 12), yellow.mid) +
        fill(circle(126, 150, 54), lime.mid) +
        fill(circle(72, 160, 48), green.mid),
    ),
)
