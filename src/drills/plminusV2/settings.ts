import { clamp, range, sampleSize, sumBy } from 'es-toolkit'
import type { RowCounts } from '@/questions/formulas/rowLengths'
import type { PlminusV2Params, RowsByLength } from '@/questions/requests/plminusV2Params'
import { numbered } from '../options'

/** Counts for the first lengths; the others have `rest` rows. */
const rows = (rest: number, ...counts: number[]): RowCounts =>
  Object.fromEntries(range(12).map((place) => [`digit${place + 1}`, counts[place] ?? rest]))

export function freshPlminus(): PlminusV2Params {
  const mixed = () => ({
    digits: rows(0, 0, 2),
    mode: 1,
    multiSort: 2,
    multiNum: 1,
    advance: false,
  })
  return {
    calc: '均匀题型',
    uniformity: mixed(),
    random: mixed(),
    decimal: {
      digits: rows(1),
      mindigits: 1,
      maxdigits: 1,
      strokes: 1,
      multiSort: 2,
      mode: 1,
      numCode: 1,
      advance: false,
      decimal: 0,
    },
    fallibleMix: {
      digits: rows(1, 3, 2),
      mindigits: 1,
      maxdigits: 3,
      strokes: 6,
      multiSort: 2,
      option: 1,
      pattern: 1,
      strokeCount: 2,
      type: 1,
      group: [],
    },
    extendDigit: {
      digits: rows(1, 3),
      mindigits: 1,
      maxdigits: 3,
      strokes: 5,
      multiSort: 2,
      option: 1,
      addNum: 1,
      gradeNum: 2,
      multiple: false,
      mode: 1,
      array: [],
      loop: 1,
      type: 1,
    },
  }
}

export type FallibleMix = PlminusV2Params['fallibleMix']
export type ExtendDigit = PlminusV2Params['extendDigit']

/** The kinds of 易错易混 and 扩位提速 that have a form of their own. */
export const MIXED_BEADS = 4
export const NUMBER_LOOP = 4

const combinations = numbered(
  '5的组合、6-9的组合',
  '5的组合、10的组合',
  '10的组合、6-9的组合',
  '5的分解、6-9的分解',
  '5的分解、10的分解',
  '10的分解、6-9的分解',
  '10的组合',
  '10的分解',
)

/** Combinations that go together for a type: 相同 or 互补. */
export const combinationsOf = ({ type }: Pick<FallibleMix, 'type'>) =>
  type === 1 ? combinations.slice(0, 6) : combinations.slice(6)

/** With three rows two combinations are drawn, with two they are chosen. */
export function drawCombinations(mix: FallibleMix) {
  const codes = combinationsOf(mix).map(({ value }) => value as number)
  mix.group = mix.strokeCount === 3 ? sampleSize(codes, 2) : []
}

export const lengthsDiffer = ({ mindigits, maxdigits }: RowsByLength) => mindigits !== maxdigits

export const hasLength = (rows: RowsByLength, length: number) =>
  lengthsDiffer(rows) && rows.mindigits <= length && length <= rows.maxdigits

/** Where the lengths differ, the rows of each length are counted, and their sum is the total. */
const rowsInAll = (rows: RowsByLength) =>
  sumBy(range(Math.max(rows.mindigits, 1), rows.maxdigits + 1), (length) =>
    Number(rows.digits[`digit${length}`] ?? 0),
  )

export const fewestRows = (rows: RowsByLength) => (lengthsDiffer(rows) ? rowsInAll(rows) : 1)
export const mostRows = (rows: RowsByLength) => (lengthsDiffer(rows) ? rowsInAll(rows) : 50)

export type Span<Rows> = number | ((rows: Rows) => number)
const spanOf = <Rows>(span: Span<Rows>, rows: Rows) =>
  typeof span === 'number' ? span : span(rows)

/** The longest length follows the shortest, and the other way round: they are close together. */
export const drawLongest =
  <Rows extends RowsByLength>(span: Span<Rows>) =>
  (rows: Rows) => {
    const shortest = rows.mindigits
    rows.maxdigits = clamp(rows.maxdigits, shortest, shortest + spanOf(span, rows))
  }

export const drawShortest =
  <Rows extends RowsByLength>(span: Span<Rows>) =>
  (rows: Rows) => {
    const longest = rows.maxdigits
    rows.mindigits = clamp(rows.mindigits, longest - spanOf(span, rows), longest)
  }
