import { bead } from '../hand/bead'
import type { Drawing } from '../hand/drawing'
import { cheering, friend } from '../hand/friend'
import { fill, form, move } from '../hand/light'
import { palette } from '../hand/palette'
import { box } from '../hand/shapes'
import { confetti } from './confetti'
import { cloud } from './countryside'
import { trophy } from './trophy'

const { blue, cyan, green, orange, paper, slate, violet, wood, yellow } = palette

const size: Drawing['size'] = [750, 1334]
const [width, height] = size

/** Behind the chart: white rings and red labels stand out from it. */
const sky = '#b7d4f4'

const streamers = [
  [40, 60, 20],
  [84, 92, -40],
  [150, 40, 65],
  [232, 92, 15],
  [262, 24, 70],
  [478, 30, -20],
  [520, 100, 40],
  [600, 44, -65],
  [692, 134, 10],
  [708, 52, -30],
]

const lifting = 'M-84 -16C-140 -40 -118 -98 -42 -100M84 -16C140 -40 118 -98 42 -100'

const winners =
  friend(170, 172, blue, cheering, 0.62) +
  friend(580, 172, green, cheering, 0.62) +
  move(329, 2, trophy.body, 0.46) +
  friend(375, 160, orange, { mood: 'joyful', arms: lifting }, 0.78)

const hill = `M0 1064C120 1040 260 1092 400 1102S640 1098 ${width} 1066V${height}H0Z`

/** The child's own code covers it; a transparent one stays readable on it. */
const codePlace =
  fill(box(90, 1038, 204, 204, 14), paper.light) +
  bead(192, 1140, 104, 64, { light: paper.light, mid: paper.mid, dark: '#efe9dc' })

/** A homework's results to show around; the app writes its texts on it and draws the chart. */
export const poster: Drawing = {
  size,
  body:
    fill(`M0 0h${width}v${height}H0Z`, sky) +
    confetti(streamers) +
    winners +
    form(box(38, 208, 674, 410, 34), { ...paper, mid: paper.light }, 0, 9) +
    cloud(-60, 690, 170) +
    cloud(640, 780, 170) +
    fill(hill, slate.dark) +
    codePlace +
    form(box(326, 1174, 352, 68, 16), wood, 4, 6) +
    [yellow, cyan, violet]
      .map((tones, i) => friend(400 + i * 100, 1303, tones, { mood: 'kind' }, 0.4))
      .join(''),
}
