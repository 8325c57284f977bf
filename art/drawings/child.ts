/*
 * Draws round portraits of children from one shared head, body and face, which differ only in
 * colours and hair. `portrait` stacks the parts in a square of 400, and `avatar` or `twin` puts
 * the result into a picture of its own size.
 */
import { bead } from '../hand/bead'
import type { Drawing } from '../hand/drawing'
import { face } from '../hand/face'
import { fill, form, inside, move, stroke } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { circle, ellipse } from '../hand/shapes'

/**
 * `behind` is finished drawing and may be empty, whereas `fringe` is only a path, which `portrait`
 * colours brown itself.
 */
interface Looks {
  ground: string
  shirt: Tones
  /** On the shirt. */
  bead: Tones
  /** Hair behind the head, and over the forehead. */
  behind: string
  fringe: string
}

const { brown, skin } = palette

/**
 * Larger than the head that is painted over it, so some 30 of dark hair remain visible at each
 * side.
 */
const crown =
  'M200 50C284 50 326 108 324 182C324 194 322 204 318 212C314 222 304 222 296 218H104' +
  'C96 222 86 222 82 212C78 204 76 194 76 182C74 108 116 50 200 50Z'
const head =
  'M200 88C262 88 294 126 294 184C294 248 250 286 200 286S106 248 106 184C106 126 138 88 200 88Z'
/**
 * Runs down to y 420; the round edge cuts off what lies below the circle.
 */
const shoulders = 'M200 302C300 302 346 344 354 420H46C54 344 100 302 200 302Z'
/**
 * Serves both as the coloured ground and as the shape that clips everything else.
 */
const round = circle(200, 200, 200)

/**
 * The order matters: hair behind, shoulders and neck come before the ears and head, and the fringe
 * must follow the head to lie on the forehead. The face comes after the fringe, so hair never
 * hides it.
 */
const portrait = (looks: Looks) =>
  inside(
    round,
    fill(round, looks.ground) +
      looks.behind +
      fill(crown, brown.dark) +
      form(shoulders, looks.shirt, 8, 12) +
      fill('M164 262H236V302C236 336 164 336 164 302Z', skin.dark) +
      [106, 294].map((x) => form(circle(x, 222, 20), skin, 0, 7)).join('') +
      form(head, skin, 0, 8) +
      form(looks.fringe, brown, 0, 6) +
      stroke('M112 126Q128 88 166 76', brown.light, 11) +
      face(200, 208, 'friendly') +
      bead(200, 366, 68, 38, looks.bead),
  )

const avatar = (looks: Looks): Drawing => ({ size: [400, 400], body: portrait(looks) })

/** The avatar of a child who has chosen none. */
export const child = avatar({
  ground: palette.blue.light,
  shirt: palette.orange,
  bead: palette.green,
  behind: '',
  fringe:
    'M200 50C282 50 324 106 322 180C322 192 304 194 298 184C292 172 286 162 280 148' +
    'C244 152 210 140 188 116C172 146 146 164 116 168C110 174 106 182 102 190C96 198 78 194 78 180' +
    'C76 106 118 50 200 50Z',
})

/**
 * Scaled by 333 / 400, the circle is 333 wide and high; moving it down by 1 leaves an equal margin
 * above and below in the height of 335.
 */
const twin = (looks: Looks): Drawing => ({
  size: [333, 335],
  body: move(0, 1, portrait(looks), 333 / 400),
})

/**
 * The tuft behind rises to y 22, and its lower end disappears under the crown, which starts at 50.
 */
const boysHair = {
  behind: fill('M176 64C180 40 196 26 222 22C214 34 216 46 226 62Z', brown.mid),
  fringe:
    'M200 50C282 50 324 106 322 176C320 188 304 188 300 176C296 160 290 148 280 136' +
    'C268 150 250 152 238 138C226 154 204 154 192 138C180 154 158 152 148 138C136 150 124 150 118 140' +
    'C110 150 104 162 100 176C96 188 80 188 78 176C76 106 118 50 200 50Z',
}

/**
 * The tie is painted last, near the top of the bunch, to look wound around it.
 */
const bunch = (x: number) =>
  form(ellipse(x, 216, 36, 62), brown, 5, 8) + fill(circle(x, 160, 19), palette.red.mid)

/**
 * The bunches mirror each other about x 200, and the crown covers their inner sides.
 */
const girlsHair = {
  behind: bunch(62) + bunch(338),
  fringe:
    'M200 50C282 50 324 106 322 186C322 198 302 198 298 186C288 156 250 146 214 104' +
    'C190 146 140 150 102 186C98 198 78 198 78 186C76 106 118 50 200 50Z',
}

export const boy = twin({
  ground: palette.cyan.light,
  shirt: palette.green,
  bead: palette.yellow,
  ...boysHair,
})
export const girl = twin({
  ground: palette.orange.light,
  shirt: palette.red,
  bead: palette.cyan,
  ...girlsHair,
})

/** For users of the practice apps without a picture of their own. */
export const someBoy = avatar({
  ground: palette.yellow.light,
  shirt: palette.blue,
  bead: palette.orange,
  ...boysHair,
})
export const someGirl = avatar({
  ground: palette.lime.light,
  shirt: palette.violet,
  bead: palette.yellow,
  ...girlsHair,
})
