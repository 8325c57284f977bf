/*
 * Composes wide scenes from one shared countryside by handing it colours and two strings of SVG,
 * one for the sky and one for the foreground. Small builders here make suns, flowers, leaves and
 * flags at given places. The friends' poses are shared between scenes, and the melon comes from
 * the pictures for sums. Within a string the order matters, as later shapes cover earlier ones.
 */
import { friend } from '../hand/friend'
import { fill, form, move, stroke, turn } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { around, circle } from '../hand/shapes'
import { cloud, countryside } from './countryside'
import { melon } from './sums'

// The same hills all the year round, and through the day. What a screen shows covers their middle.

const { blue, brown, green, orange, pink, red, yellow } = palette

/**
 * Takes other tones too: orange for the sunrise, the moon's for the evening.
 */
const sun = (x: number, y: number, r: number, tones = yellow) => form(circle(x, y, r), tones, 6, 10)

const legs = 'M-34 70V106M34 70V106'
/**
 * Without `as const` the mood would widen to a plain string, which `friend` does not accept.
 */
const cheering = {
  mood: 'joyful',
  arms: 'M-88 10L-126 -44M88 10L126 -44',
  legs,
} as const
/**
 * Left arm down, right arm up; `wavingBack` is its mirror image. In spring they stand at 560 and
 * 710, scaled by 0.6, so the raised hands end near 634 and 636 and almost touch.
 */
const waving = { mood: 'kind', arms: 'M-88 20L-112 58M88 10L124 -44', legs } as const
const wavingBack = { mood: 'kind', arms: 'M-88 10L-124 -44M88 20L112 58', legs } as const

/**
 * Petals of 0.62 r sit round the middle, which is drawn last and covers their inner ends.
 */
const flower = (x: number, y: number, r: number, colour: string) =>
  around(5, (toX, toY) => fill(circle(x + r * toX, y + r * toY, r * 0.62), colour)) +
  fill(circle(x, y, r * 0.5), yellow.mid)

/**
 * Each row is x, y and radius. Even places are pink and odd ones white, so inserting a row swaps
 * the colours after it.
 */
const blossoms = [
  [870, 1120, 15],
  [960, 1165, 11],
  [1110, 1130, 13],
  [1250, 1176, 11],
  [420, 1150, 12],
]
  .map(([x, y, r], i) => flower(x, y, r, i % 2 ? '#ffffff' : pink.mid))
  .join('')

export const spring = countryside({
  sky: '#d9eff6',
  horizon: '#c4e6d8',
  slope: { light: '#cdebab', mid: '#b2dc92', dark: '#8fc072' },
  meadow: { light: '#b4e08f', mid: '#94cd74', dark: '#72ad56' },
  leaves: pink,
  above: sun(1700, 112, 62) + cloud(1390, 128, 200) + cloud(480, 100, 190),
  below:
    blossoms + friend(560, 1100, orange, waving, 0.6) + friend(710, 1100, blue, wavingBack, 0.6),
})

/**
 * `foot` is the ground and `high` the length of the stem, so the head's centre is at `foot -
 * high`: 1210 and 120 give 1090. The widths of stem and petals follow from `r`. The brown disc
 * comes after the petals to cover their inner halves.
 */
const sunflower = (x: number, foot: number, high: number, r: number) =>
  stroke(`M${x} ${foot}V${foot - high}`, green.dark, r * 0.3) +
  around(10, (toX, toY) => fill(circle(x + r * toX, foot - high + r * toY, r * 0.4), yellow.mid)) +
  form(circle(x, foot - high, r * 0.82), brown, r * 0.1, r * 0.12)

/**
 * The melon is a lower half circle with its cut side up. It is drawn at 0 0, since the outer move
 * would scale an offset of its own by 0.62 as well.
 */
export const summer = countryside({
  sky: '#c5e9f7',
  horizon: '#b3e0d5',
  slope: { light: '#a9dfa0', mid: '#93d28c', dark: '#6fb46a' },
  meadow: { light: '#8fd487', mid: '#72c070', dark: '#529c52' },
  above: sun(1690, 116, 76) + cloud(1330, 130, 220) + cloud(420, 110, 220),
  below:
    sunflower(436, 1210, 120, 38) +
    sunflower(520, 1210, 70, 28) +
    friend(1600, 1105, orange, cheering, 0.6) +
    move(1764, 1122, melon(0, 0, 'M-88 0H88A88 88 0 0 1-88 0Z'), 0.62),
})

/**
 * Centred on the origin, so that turning a leaf leaves it in its place.
 */
const blade = 'M-24 0C-12 -17 12 -17 24 0C12 17 -12 17 -24 0Z'
/**
 * Each row is x, y and degrees. The first five leaves are still in the air, at the height of the
 * sun and the cloud; the other six lie around the friend's height. Colours go round in threes by
 * position in the list.
 */
const fallen = [
  [880, 60, 30],
  [1010, 150, -40],
  [1300, 60, 20],
  [1420, 160, -20],
  [1800, 170, 50],
  [1350, 1120, 10],
  [1440, 1165, -14],
  [1530, 1110, 6],
  [620, 1150, -8],
  [300, 1110, 12],
  [400, 1165, -10],
]
  .map(([x, y, degrees], i) =>
    move(x, y, turn(degrees, fill(blade, [orange.mid, red.mid, yellow.dark][i % 3]))),
  )
  .join('')

export const autumn = countryside({
  sky: '#fbeed0',
  horizon: '#f4dfae',
  slope: { light: '#f3d387', mid: '#e9c46c', dark: '#cda24a' },
  meadow: { light: '#d3cb79', mid: '#bdb862', dark: '#9a9748' },
  leaves: orange,
  above: sun(1650, 110, 66) + cloud(1080, 110, 190),
  below: fallen + friend(1700, 1110, orange, cheering, 0.62),
})

export const sunrise = countryside({
  sky: '#fde6dc',
  horizon: '#f8cfc9',
  slope: { light: '#f3c3c8', mid: '#e5a9b6', dark: '#c98799' },
  meadow: { light: '#d9a0b4', mid: '#c78aa4', dark: '#a86c88' },
  above: sun(1680, 120, 72, orange) + cloud(1340, 120, 200) + cloud(480, 104, 190),
})

const haze = '#e3e6f8'
/**
 * Has the same three tones as a palette colour, so `sun` can draw a moon with it.
 */
const moon: Tones = { light: '#fffdf0', mid: '#fff4cf', dark: '#ecd9a8' }

export const evenfall = countryside({
  sky: '#c9d2f0',
  horizon: '#b3bfe6',
  slope: { light: '#b4c4e8', mid: '#97abd9', dark: '#7d92c6' },
  meadow: { light: '#93a8d8', mid: '#7f95c9', dark: '#6a80b4' },
  above: sun(1700, 112, 62, moon) + cloud(1360, 128, 200, haze) + cloud(440, 96, 170, haze),
})

/** Everything comes in pairs. */
export const pairs = countryside({
  sky: '#d3f1ef',
  horizon: '#b9e4e1',
  slope: { light: '#aadfdc', mid: '#8fcdcb', dark: '#6bb0b0' },
  meadow: { light: '#83c9c8', mid: '#66b3b4', dark: '#4a9698' },
  trees: [
    [250, 3],
    [1830, 3],
  ],
  above: cloud(460, 120, 210) + cloud(1410, 120, 210),
  below: friend(300, 1090, orange, waving, 0.66) + friend(1780, 1090, orange, wavingBack, 0.66),
})

/**
 * The pole rises 130 from the foot and the cloth starts at its top. After the first point the
 * paths are relative, so the flag keeps its shape wherever it stands.
 */
const flag = (x: number, foot: number) =>
  stroke(`M${x} ${foot}v-130`, brown.mid, 9) +
  form(`M${x} ${foot - 130}c24-14 44 12 78 0v46c-34 12-54-14-78 0Z`, orange, 4, 6)

/** Pale, since the settings of a paper lie on it without a card. Their buttons stand at the right. */
export const examination = countryside({
  sky: '#eef4fb',
  horizon: '#e0ebf6',
  slope: { light: '#d9e7f4', mid: '#cfe0f0', dark: '#b7cde2' },
  meadow: { light: '#c6daec', mid: '#b8cfe5', dark: '#9db8d3' },
  above: cloud(1400, 120, 200) + cloud(460, 104, 190),
  below: flag(790, 1150) + friend(700, 1116, blue, cheering, 0.5),
})
