import type { AbacusLayout } from '../abacusScene/layout'

/** The abacus of the demonstrations. Its drawn frame is made to these measures. */
export const layout: AbacusLayout = {
  width: 1037,
  height: 421,
  hasSides: true,
  rods: 11,
  firstRod: 100,
  rodStep: 83.5,
  rest: [76.5, 253.5, 283.5, 313.5, 343.5],
  travel: { upper: 46.5, lower: -71.5 },
  marked: [2, 5, 8],
  bead: { width: 70, height: 30 },
  labelSize: 29,
  labelColor: '#5a2420',
}
