import { runningTotals } from '../../modeKit/runningTotals'

/** Decimals to which products and quotients are rounded. */
const PLACES = 2
/** Longer abacuses have no unit dots, and cannot be read. */
const MAX_RODS = 13
/** From one unit dot to the next: room for decimals. */
const DECIMAL_RODS = 3

/** What each row's abacus has to show: the total so far. A single row asks for the answer. */
export const expectedValues = (rows: readonly string[], answer: string) =>
  rows.length > 1 ? runningTotals(rows, PLACES) : [answer]

/** The rods of every abacus of a question. */
export function columnNum(expected: readonly string[]): number {
  const longest = (texts: readonly string[]) => Math.max(...texts.map(({ length }) => length))
  const hasDecimals = expected.some((value) => value.includes('.'))
  const rods = hasDecimals
    ? longest(expected.map((value) => value.replace(/^-|\..*/g, ''))) + DECIMAL_RODS
    : longest(expected)
  return Math.min(rods, MAX_RODS)
}

/** The judged answer: "t_12__f_40". */
export const judgedAnswer = (values: readonly string[], expected: readonly string[]) =>
  values.map((value, row) => `${value === expected[row] ? 't' : 'f'}_${value}`).join('__')
