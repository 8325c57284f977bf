/*
 * Guards the level tables against slips in the notation or its parser. One test boils every level
 * down to a row of numbers and compares it with the expected row, so a lost line, a wrong repeat
 * or a misread setting shows up as a changed total. The other looks at single areas, because
 * totals do not reveal the digits or operands that were read.
 */
import { sumBy } from 'es-toolkit'
import { expect, it } from 'vitest'
import { cfgFilters, filtersOf } from './trainingKinds'
import { craft } from './expertLevels'
import { level as level2020 } from './levelsOf2020'
import type { LevelConfig, QConfig } from './levelNotation'
import { level as secondLevel } from './levelsOfSecondStandard'

/**
 * For each level its areas and questions; the questions added, of all sums, multiplied and divided;
 * the areas of every kind of special training.
 */
function totalsOf({ level, qconfig }: LevelConfig): number[] {
  // Adds up `area`, so it counts questions, while the columns for the kinds count areas.
  const questions = (isCounted: (area: QConfig) => boolean) =>
    sumBy(qconfig.filter(isCounted), ({ area }) => area)
  // The additions are counted again among all sums: level 10 of 2020 has 6 × 3 = 18 additions in 6
  // × 5 = 30 sums. The kinds need not add up to the number of areas, since an area with decimals
  // counts under two of them.
  return [
    level,
    qconfig.length,
    questions(() => true),
    questions(({ cfg }) => cfg.mode === 'plus'),
    ...(['plmin', 'multi', 'divis'] as const).map((kind) => questions(({ mode }) => mode === kind)),
    ...cfgFilters.map((name) => qconfig.filter((area) => filtersOf(area).includes(name)).length),
  ]
}

// Each row has 16 numbers: seven totals, then one for each of the nine kinds in the order of
// cfgFilters. A new kind, or another order, shifts the columns of every row.
it.each<[string, readonly LevelConfig[], number[][]]>([
  [
    'experts',
    craft,
    [
      [1, 32, 47, 6, 10, 16, 21, 2, 2, 2, 2, 8, 0, 4, 0, 20],
      [2, 33, 46, 6, 10, 17, 19, 2, 2, 1, 1, 10, 0, 5, 0, 19],
      [3, 32, 45, 6, 10, 15, 20, 2, 2, 1, 1, 9, 0, 4, 0, 19],
      [4, 31, 47, 6, 10, 17, 20, 2, 2, 1, 1, 8, 0, 3, 0, 19],
      [5, 28, 46, 6, 10, 19, 17, 2, 2, 1, 1, 9, 0, 4, 0, 15],
      [6, 19, 38, 6, 10, 15, 13, 2, 2, 1, 1, 5, 0, 2, 0, 10],
      [7, 15, 40, 6, 10, 15, 15, 2, 2, 1, 1, 5, 0, 2, 0, 6],
      [8, 15, 40, 6, 10, 15, 15, 2, 2, 1, 1, 5, 0, 2, 0, 6],
    ],
  ],
  [
    'the standard of 2020',
    level2020,
    [
      [1, 12, 60, 12, 20, 20, 20, 4, 4, 0, 0, 3, 1, 0, 0, 0],
      [2, 13, 60, 12, 20, 20, 20, 4, 4, 0, 0, 2, 3, 0, 0, 0],
      [3, 13, 60, 12, 20, 20, 20, 4, 4, 0, 0, 3, 2, 0, 0, 0],
      [4, 12, 60, 12, 20, 20, 20, 4, 4, 0, 0, 2, 2, 0, 0, 0],
      [5, 11, 60, 12, 20, 20, 20, 4, 4, 0, 0, 2, 1, 0, 0, 0],
      [6, 10, 60, 12, 20, 40, 0, 4, 4, 0, 0, 2, 0, 0, 0, 0],
      [7, 12, 30, 18, 30, 0, 0, 6, 6, 0, 0, 0, 0, 0, 0, 0],
      [8, 12, 30, 18, 30, 0, 0, 6, 6, 0, 0, 0, 0, 0, 0, 0],
      [9, 12, 30, 18, 30, 0, 0, 6, 6, 0, 0, 0, 0, 0, 0, 0],
      [10, 12, 30, 18, 30, 0, 0, 6, 6, 0, 0, 0, 0, 0, 0, 0],
    ],
  ],
  [
    'the second standard',
    secondLevel,
    [
      [1, 9, 30, 6, 10, 10, 10, 1, 1, 1, 1, 3, 4, 0, 0, 0],
      [2, 2, 20, 12, 20, 0, 0, 1, 1, 1, 1, 0, 0, 0, 0, 0],
      [3, 2, 20, 12, 20, 0, 0, 1, 1, 0, 0, 0, 0, 0, 0, 0],
      [4, 2, 20, 12, 20, 0, 0, 1, 1, 0, 0, 0, 0, 0, 0, 0],
      [5, 4, 20, 12, 20, 0, 0, 2, 2, 0, 0, 0, 0, 0, 0, 0],
      [6, 4, 20, 12, 20, 0, 0, 2, 2, 0, 0, 0, 0, 0, 0, 0],
      [7, 2, 20, 20, 20, 0, 0, 2, 0, 0, 0, 0, 0, 0, 0, 0],
      [8, 3, 20, 16, 20, 0, 0, 2, 1, 0, 0, 0, 0, 0, 0, 0],
      [9, 2, 20, 16, 20, 0, 0, 1, 1, 0, 0, 0, 0, 0, 0, 0],
      [10, 2, 20, 16, 20, 0, 0, 1, 1, 0, 0, 0, 0, 0, 0, 0],
      [11, 1, 20, 0, 20, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0],
      [12, 1, 20, 0, 20, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0],
    ],
  ],
])('holds the papers of %s', (_, levels, totals) => {
  expect(levels.map(totalsOf)).toEqual(totals)
})

it('reads every setting of an area', () => {
  // Takes the first, second and fifth areas; the gaps skip two.
  const [added, mixed, , , times] = craft[0].qconfig
  const digits = { digit4: 3, digit5: 3, digit6: 3, digit7: 3, digit8: 3 }
  // The decimals code stays text, while row counts become numbers; filtersOf compares it with '1'
  // and '2' as text.
  const frac = { mode: '2' }
  expect(added).toEqual({ area: 3, mode: 'plmin', cfg: { mode: 'plus', digits, frac } })
  expect(mixed).toEqual({ area: 2, mode: 'plmin', cfg: { mode: 'plmin', digits, frac } })
  const factor = { digits: 2, frac: '2' }
  expect(times).toEqual({
    area: 2,
    mode: 'multi',
    cfg: { mode: 'diy', diy: { multiplicand: factor, multiplier: factor } },
  })
  // A run of asterisks is a decimals code too, and it is kept as written.
  expect(craft[7].qconfig[9]).toEqual({
    area: 1,
    mode: 'divis',
    cfg: {
      mode: 'nengshou',
      nengshou: { dividend: { digits: 0, frac: '****' }, divisor: { digits: 0, frac: '2' } },
    },
  })
  // Levels are listed from 1, so index 9 is level 10; its last area is the twelfth, from 6 repeats
  // of 2 lines.
  expect(level2020[9].qconfig[11].cfg).toMatchObject({ digits: { digit1: 4 }, minusStrokes: 1 })
  expect(secondLevel[11].qconfig[0].cfg).toMatchObject({ digits: { digit1: 3 }, formulasIndex: 1 })
  // "indivisible" also ends in "divisible", so the reader has to test for the longer word.
  expect(secondLevel[0].qconfig[5].cfg).toMatchObject({
    mode: 'diy1',
    diy1: { dividend: { digits: 3 }, divisor: { digits: 2, frac: '0' }, quotient: 'divisible' },
  })
  // Four repeats of two lines fill indexes 0 to 7 and two multiplications 8 and 9, which makes
  // this the first division of level 2.
  expect(level2020[1].qconfig[10].cfg).toMatchObject({
    mode: 'diy2',
    diy2: { divisor: { digits: 1 }, quotient: { digits: 3 } },
  })
})
