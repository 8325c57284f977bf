import type { AbacusLayout } from '../abacusScene/layout'

const common = { bead: { width: 105, height: 45 }, labelSize: 36, labelColor: '#fff' }

/** The free abacus by its number of rods. The drawn frames are made to these measures. */
export const layouts = {
  nineColumn: {
    width: 1633,
    height: 789,
    rods: 9,
    firstRod: 190,
    rodStep: 156.5,
    rest: [140, 512, 558, 604, 650],
    travel: { upper: 95, lower: -174 },
    marked: [0, 3, 6],
    labelStretch: 1.19,
    ...common,
  },
  elevenColumn: {
    width: 1626,
    height: 660,
    rods: 11,
    firstRod: 162,
    rodStep: 130.5,
    rest: [120, 400, 446, 492, 538],
    travel: { upper: 74, lower: -113 },
    marked: [2, 5, 8],
    ...common,
  },
} satisfies Record<string, AbacusLayout>

export type ColumnType = keyof typeof layouts
