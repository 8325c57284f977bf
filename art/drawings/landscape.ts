import { bead } from '../hand/bead'
import type { Drawing } from '../hand/drawing'
import { fill, form, stroke } from '../hand/light'
import type { Tones } from '../hand/palette'
import { circle } from '../hand/shapes'

export const size: Drawing['size'] = [1920, 1200]
const [width, height] = size

/** Night: dark enough everywhere for white text. */
const air = '#293242'
export const starlight = '#4c5d80'
const moon: Tones = { light: '#566a92', mid: '#485a7d', dark: '#3b4a68' }

export interface Hills {
  tones: Tones
  /** After this width they repeat. */
  period: number
  base: number
  /** Heights of the first wave, the second, … */
  waves: number[]
  trees: [x: number, beads: number][]
  treeSize: number
  /** Colours of the trees, if not those of the hill. */
  leaves?: Tones
}

export const far: Hills = {
  tones: { light: '#303c51', mid: '#303c51', dark: '#303c51' },
  period: width,
  base: 800,
  waves: [50, 60, 24],
  trees: [],
  treeSize: 0,
}
export const middle: Hills = {
  tones: { light: '#41516d', mid: '#36445b', dark: '#2c384c' },
  period: width / 2,
  base: 920,
  waves: [60, 26],
  trees: [
    [120, 3],
    [230, 2],
    [700, 2],
    [820, 4],
  ],
  treeSize: 1,
}
export const near: Hills = {
  tones: { light: '#34425a', mid: '#232c3c', dark: '#1d2533' },
  period: width,
  base: 1070,
  waves: [44, 30],
  trees: [
    [330, 3],
    [1130, 2],
    [1500, 4],
  ],
  treeSize: 1.5,
}

/** A rod with beads that has grown on a hill. */
const tree = (x: number, foot: number, beads: number, tones: Tones, scale: number) =>
  stroke(`M${x} ${foot + 12}v${-(24 + beads * 34) * scale}`, tones.dark, 7 * scale) +
  Array.from({ length: beads }, (_, i) =>
    bead(x, foot - (26 + i * 34) * scale, (92 - i * 16) * scale, 34 * scale, tones),
  ).join('')

/** `passed`: how far we have travelled to the right, in periods. */
export function hills(
  { tones, period, base, waves, trees, treeSize, leaves = tones }: Hills,
  passed: number,
): string {
  const shift = (passed % 1) * period
  const ridge = (x: number) =>
    waves.reduce(
      (y, high, i) => y - high * Math.sin(((i + 1) * 2 * Math.PI * (x + shift)) / period + i * 2),
      base,
    )
  const points = Array.from(
    { length: width / 24 + 1 },
    (_, i) => `${i * 24} ${ridge(i * 24).toFixed(1)}`,
  )
  const inSight = trees
    .flatMap(([x, beads]) => [0, 1, 2].map((lap) => [x + lap * period - shift, beads]))
    .filter(([x]) => x > -100 && x < width + 100)
  return (
    inSight.map(([x, beads]) => tree(x, ridge(x), beads, leaves, treeSize)).join('') +
    fill(`M${points.join('L')}V${height}H0Z`, tones.mid)
  )
}

const stars = [
  [600, 130],
  [620, 340],
  [1060, 190],
  [1290, 250],
  [1330, 70],
  [1740, 300],
  [1820, 90],
  [110, 420],
  [560, 420],
  [1600, 440],
]
const sky =
  fill(`M0 0h${width}v${height}H0Z`, air) +
  stars.map(([x, y], i) => fill(circle(x, y, i % 3 ? 5 : 8), starlight)).join('') +
  form(circle(310, 230, 104), moon, 10, 18)

/** Hills at night with `things` in the valley; after `passed` = 1 everything is back in its place. */
export const landscape = (things = '', passed = 0) =>
  sky + hills(far, 0) + hills(middle, passed) + things + hills(near, passed)

export const evening: Drawing = { size, body: landscape() }
