import type { Drawing } from '../hand/drawing'
import { fill } from '../hand/light'
import { palette, type Tones } from '../hand/palette'
import { bar } from '../hand/shapes'
import { far, hills, middle, near, size, type Hills } from './landscape'

const [width, height] = size

interface Season {
  sky: string
  /** The hills on the horizon. */
  horizon: string
  slope: Tones
  meadow: Tones
  /** Of the trees on the slope. */
  leaves?: Tones
  trees?: Hills['trees']
  /** Behind the hills. */
  above?: string
  /** In front of them. */
  below?: string
}

export const cloud = (x: number, y: number, w: number, colour = palette.paper.light) =>
  fill(bar(x, y, w, 64), colour) + fill(bar(x + w * 0.22, y - 40, w * 0.5, 90), colour)

const atTheEdges: Hills['trees'] = [
  [70, 3],
  [1850, 4],
]

/** The hills of the landscape by day: a ground for dark text, calm in its middle. */
export const countryside = (season: Season): Drawing => {
  const { sky, horizon, slope, meadow, leaves, trees = atTheEdges } = season
  const flat = { light: horizon, mid: horizon, dark: horizon }
  return {
    size,
    body:
      fill(`M0 0h${width}v${height}H0Z`, sky) +
      (season.above ?? '') +
      hills({ ...far, tones: flat }, 0) +
      hills({ ...middle, tones: slope, period: width, trees, treeSize: 1.3, leaves }, 0) +
      hills({ ...near, tones: meadow, base: 1110, trees: [] }, 0) +
      (season.below ?? ''),
  }
}
