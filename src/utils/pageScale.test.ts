/*
 * Checks the scale at the limits: exactly 16:9 or 16:10 is not wider, so 2560 × 1600 gives 2560 /
 * 1920.
 */
import { expect, it } from 'vitest'
import { pageScale } from './pageScale'

it.each([
  [1920, 1080, '0.8999999999999999'],
  [2400, 1080, '0.8999999999999999'],
  [2560, 1600, '1.3333333333333333'],
  [2048, 1536, '1.0666666666666667'],
  [800, 1280, '0.4166666666666667'],
])('a window of %i × %i has the scale %s', (width, height, scale) => {
  expect(String(pageScale(width, height))).toBe(scale)
})
