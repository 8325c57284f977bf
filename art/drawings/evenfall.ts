import { form } from '../hand/light'
import { circle } from '../hand/shapes'
import { cloud, countryside } from './countryside'

const haze = '#e3e6f8'
const moon = { light: '#fffdf0', mid: '#fff4cf', dark: '#ecd9a8' }

/** The day is done: a large card covers most of it. */
export const evenfall = countryside({
  sky: '#c9d2f0',
  horizon: '#b3bfe6',
  slope: { light: '#b4c4e8', mid: '#97abd9', dark: '#7d92c6' },
  meadow: { light: '#93a8d8', mid: '#7f95c9', dark: '#6a80b4' },
  above:
    form(circle(1700, 112, 62), moon, 5, 9) +
    cloud(1360, 128, 200, haze) +
    cloud(440, 96, 170, haze),
})
