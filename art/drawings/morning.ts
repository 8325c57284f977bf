/*
 * Paints a countryside in morning colours with a sun, clouds and three beads. The small blue bead
 * comes after the orange one and so stands in front of it. All three keep to the sides, with
 * centres up to 415 and from 1620, which leaves the middle free.
 */
import { cheering, friend, standing } from '../hand/friend'
import { form } from '../hand/light'
import { palette } from '../hand/palette'
import { circle } from '../hand/shapes'
import { cloud, countryside } from './countryside'

const { yellow, green, orange, blue } = palette

/** The beads are out of doors already, and wait for their child beside the card. */
export const morning = countryside({
  sky: '#cfe8f3',
  horizon: '#b5dcd9',
  slope: { light: '#b4dfae', mid: '#8fcb93', dark: '#6fae78' },
  meadow: { light: '#a9dd9a', mid: '#6dbb78', dark: '#4a9a5c' },
  above:
    form(circle(270, 250, 96), yellow, 8, 14) +
    cloud(90, 480, 230) +
    cloud(1600, 400, 230) +
    cloud(1510, 220, 170),
  below:
    friend(300, 900, orange, cheering) +
    friend(
      415,
      1095,
      blue,
      { mood: 'friendly', arms: 'M-86 20L-116 54M86 20L118 -20', legs: standing },
      0.62,
    ) +
    friend(
      1620,
      950,
      green,
      { mood: 'kind', arms: 'M-88 10L-124 -44M88 20L112 58', legs: standing },
      1.1,
    ),
})
