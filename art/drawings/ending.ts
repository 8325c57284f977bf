import type { Drawing } from '../hand/drawing'
import { fill, form, inside, move, stroke, turn } from '../hand/light'
import { friend } from '../hand/friend'
import { palette, type Tones } from '../hand/palette'
import { around, box, circle, star } from '../hand/shapes'
import { confetti } from './confetti'
import { trophy } from './trophy'

/** Stretched over the end overlay; its text or buttons stand on the lower middle. */
const size: Drawing['size'] = [1140, 600]

const { blue, green, orange, red, wood, yellow } = palette

const standing = 'M-34 66V104H-46M34 66V104H46'
const cheering = 'M-86 -10L-128 -62M86 -10L128 -62'
const lifting = 'M-84 -16C-140 -40 -118 -98 -42 -100M84 -16C140 -40 118 -98 42 -100'

/** Of the left half: x, y and turn. */
const streamers = [
  [52, 250, 20],
  [108, 150, -40],
  [70, 60, 65],
  [176, 84, 15],
  [196, 210, 70],
  [262, 34, -20],
  [300, 150, 40],
  [352, 70, -65],
  [392, 190, 10],
  [330, 250, -30],
]
const bothHalves = streamers.flatMap(([x, y, degrees]) => [
  [x, y, degrees],
  [size[0] - x + 14, y + 16, 30 - degrees],
])

const stars = [
  [138, 262, 26],
  [248, 128, 32],
  [890, 122, 32],
  [1010, 268, 26],
]

/** Under the text or the buttons. Their ground shines through: no foot may reach into it. */
const bench = form(box(316, 478, 508, 122, 18), wood, 6, 9)

export const victory: Drawing = {
  size,
  body:
    confetti(bothHalves) +
    stars.map(([x, y, r]) => form(star(x, y, r), yellow, 2, 4)).join('') +
    [96, 774].map((x) => form(box(x, 536, 270, 64, 14), wood, 6, 8)).join('') +
    bench +
    friend(222, 424, blue, { mood: 'joyful', arms: cheering, legs: standing }, 1.06) +
    friend(918, 424, green, { mood: 'joyful', arms: cheering, legs: standing }, 1.06) +
    move(475, 5, trophy.body, 0.95) +
    friend(570, 325, orange, { mood: 'joyful', arms: lifting, legs: standing }, 1.36),
}

const canopy =
  'M250 226C262 96 400 30 570 30S878 96 890 226C856 196 806 196 778 226C738 190 668 190 640 226' +
  'C600 206 540 206 500 226C472 190 402 190 362 226C334 196 284 196 250 226Z'
const panel = 'M500 226C500 130 520 60 570 30C620 60 640 130 640 226C600 206 540 206 500 226Z'

const cloudOutline =
  'M52 176C6 176 -4 114 50 106C46 50 110 30 142 68C176 14 268 36 264 100C322 98 324 176 268 176Z'

const cloud = (x: number, y: number, tones: Tones, scale = 1) =>
  move(
    x,
    y,
    fill(cloudOutline, tones.mid) +
      inside(cloudOutline, fill('M0 158H330V180H0Z', tones.dark)) +
      stroke('M68 92Q68 66 92 62M168 66Q182 48 206 50', tones.light, 11),
    scale,
  )

const drops = [
  [60, 250],
  [130, 216],
  [96, 330],
  [180, 288],
  [150, 388],
  [50, 420],
  [216, 372],
]
const drop = ([x, y]: number[]) => stroke(`M${x} ${y}l-8 26`, blue.mid, 10)

const rays = around(10, (x, y) => stroke(`M${x * 66} ${y * 66}L${x * 82} ${y * 82}`, yellow.mid, 9))

/** From behind the friend into a cloud. */
const rainbow = [red, yellow, green]
  .map(({ mid }, i) => {
    const r = 158 - 26 * i
    return stroke(
      `M${850 - Math.sqrt(r ** 2 - 84 ** 2)} 400A${r} ${r} 0 0 1 ${850 + r} 484`,
      mid,
      27,
    )
  })
  .join('')

/** The sun comes out again, and a friend has brought an umbrella. */
export const fail: Drawing = {
  size,
  body:
    drops.map(drop).join('') +
    cloud(14, 8, blue) +
    rainbow +
    cloud(884, 446, palette.paper, 0.62) +
    move(1040, 130, rays + form(circle(0, 0, 50), yellow, 5, 8)) +
    // The overlay lays this picture to the right of its middle, where the text stands.
    move(-12, 0, bench) +
    stroke('M580 40V326', palette.brown.mid, 12) +
    form(canopy, palette.cyan, 10, 14) +
    form(panel, palette.paper, 0, 6) +
    friend(
      458,
      357,
      blue,
      { mood: 'comforted', arms: 'M-88 20L-112 62M88 20L104 58', legs: standing },
      1.08,
    ) +
    friend(
      706,
      348,
      orange,
      { mood: 'kind', arms: 'M-84 22L-108 -16M84 10L116 56', legs: standing },
      1.16,
    ),
}

const beam = 'M0 0L-44 -326Q0 -360 44 -326Z'

/** It turns behind the victory, so it has no lit side. */
export const lightBeam: Drawing = {
  size: [700, 700],
  body: move(
    350,
    350,
    around(12, (_x, _y, i) => turn(i * 30, fill(beam, i % 2 ? orange.light : yellow.light))),
  ),
}
