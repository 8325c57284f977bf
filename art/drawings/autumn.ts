/*
 * Draws an autumn landscape by handing colours and two layers of extras to `countryside`. The sun
 * and a cloud go behind the hills, the fallen leaves and a friend in front of them.
 */
import { friend } from '../hand/friend'
import { fill, form, move, turn } from '../hand/light'
import { palette } from '../hand/palette'
import { circle } from '../hand/shapes'
import { cloud, countryside } from './countryside'

const { orange, red, yellow } = palette

const colours = [orange.mid, red.mid, yellow.dark]
/**
 * Centred on 0, 0, so that a leaf turns about its own middle before it is moved to its place.
 */
const blade = 'M-24 0C-12 -17 12 -17 24 0C12 17 -12 17 -24 0Z'
const leaves = [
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
  .map(([x, y, degrees], i) => move(x, y, turn(degrees, fill(blade, colours[i % colours.length]))))
  .join('')

/**
 * The `leaves` given here colour the trees; the scattered ones go into `below`. Without `trees`,
 * the default ones at the edges are used.
 */
export const autumn = countryside({
  sky: '#fbeed0',
  horizon: '#f4dfae',
  slope: { light: '#f3d387', mid: '#e9c46c', dark: '#cda24a' },
  meadow: { light: '#d3cb79', mid: '#bdb862', dark: '#9a9748' },
  leaves: orange,
  above: form(circle(1650, 110, 66), yellow, 6, 10) + cloud(1080, 110, 190),
  below:
    leaves +
    friend(
      1700,
      1110,
      orange,
      { mood: 'joyful', arms: 'M-88 10L-126 -44M88 10L126 -44', legs: 'M-34 70V106M34 70V106' },
      0.62,
    ),
})
