import { range, shuffle, sum } from 'es-toolkit'
import { lengthsOf, rowCounts } from '../../formulas/rowLengths'
import { decimal } from '@/utils/decimal'
import { calcAnswer } from '../../converters/sums'
import { isMonotonous } from '../../formulas/turns'
import { ownEntry } from '@/utils/ownEntry'
import { drawDigits, drawNumber, drawWithin, plus2, usesWithoutZero } from '../digits'
import { madeSet, type MadeQuestion } from '../madeSet'
import { makeEach } from '../untilFound'
import { engineRows } from './engineRows'
import { decimalPlaces, minusTarget, type PlminCfg } from './plminCfg'
import { drawMinuend } from './plminSet'

/** The rows of a question before they are drawn. */
interface Shape {
  /** Digits before the point; rows with decimals only count these, below 0. */
  lengths: readonly number[]
  places: number
  /** The row that stands before these, if any. */
  first: readonly string[]
  total: number
  /** How many to subtract. */
  quota: number
}

/** In each pass one row of every length that is still wanted, in random order. */
function lengthsInPasses(counts: readonly number[], fractions: readonly number[]): number[] {
  const wanted = [
    ...counts.map((count, index) => ({ count, length: index + 1 })),
    ...fractions.map((count, index) => ({ count, length: -index - 1 })),
  ]
  return range(Math.max(...wanted.map(({ count }) => count))).flatMap((pass) =>
    shuffle(wanted.filter(({ count }) => count > pass).map(({ length }) => length)),
  )
}

const draw = (length: number, places: number) =>
  length > 0 ? drawNumber(length, places) : drawNumber(0, -length)

const addedRows = ({ lengths, places }: Shape) =>
  lengths.map((length) => {
    let row = draw(length, places)
    while (length > 0 && row.length > 1 && isMonotonous(Number(row))) row = draw(length, places)
    return row
  })

/** Digits are used evenly, and no decimal is 0. */
function balancedRows({ lengths, places }: Shape): string[] {
  const plus2numCounter = usesWithoutZero()
  const fraction = (count: number) => (count > 0 ? `.${drawDigits(count, 1)}` : '')
  return lengths.map((length) =>
    length > 0
      ? plus2(length, plus2numCounter) + fraction(places)
      : `0${fraction(places || -length)}`,
  )
}

/** A number other than the one before it; the first one is not 1. */
function drawUnlike(before: string | undefined, length: number, places: number): string {
  const taken = before?.replace('-', '') ?? '1'
  let row = draw(length, places)
  for (let again = 0; again < 10 && row === taken; again += 1) row = draw(length, places)
  return row
}

/** Subtracts as many rows as wanted, if the result never has to fall below 0 for it. */
function signedRows({ lengths, places, first, total, quota }: Shape): string[] {
  const rows: string[] = []
  let sum = decimal(calcAnswer(first).a)
  let left = quota
  for (const length of lengths) {
    const before = rows.at(-1) ?? first[0]
    const rowsLeft = total - first.length - rows.length
    let row = drawUnlike(before, length, places)
    if (left > 0 && rowsLeft === 1 && sum.lt(row)) {
      const within = drawWithin(sum.toFixed(), length > 0 ? places : -length)
      if (Number(within) > 0) row = within
    }
    const isTaken =
      left > 0 && before !== undefined && sum.gte(row) && Math.random() < left / rowsLeft
    if (isTaken) left -= 1
    sum = isTaken ? sum.minus(row) : sum.plus(row)
    rows.push(isTaken ? `-${row}` : row)
  }
  return rows
}

/** How the rows are drawn by `mode`. Whole numbers to add and subtract come from the engine. */
const drawers: Record<string, (shape: Shape) => string[]> = {
  plus: balancedRows,
  plmin: signedRows,
  com: (shape) => (Math.random() < 0.45 ? addedRows : signedRows)(shape),
  minus: addedRows,
}

/**
 * One question of numbers to add and subtract. Here the lengths don't count the decimals. With
 * `isRndRank` the rows of one length need not be spread over the question.
 */
export function Plmin(cfg: PlminCfg, isRndRank = false): MadeQuestion {
  if (!cfg.digits) throw new Error('cfg.digits不存在')
  const { mode, fdigits = 0 } = cfg
  const counts = rowCounts(cfg.digits)
  const total = sum(counts)
  if (total === 0) throw new Error('参数2错误')
  const drawRows = ownEntry(drawers, mode)
  if (!drawRows) throw new Error('mode不正确')

  const places = decimalPlaces(cfg)
  const quota = minusTarget(cfg, counts)
  const first = fdigits > 0 && mode !== 'minus' ? [drawNumber(fdigits, places)] : []
  const lengths = isRndRank
    ? shuffle(lengthsOf(counts))
    : lengthsInPasses(counts, rowCounts(cfg.frac?.digits).slice(0, 2))
  const rows =
    mode === 'plmin' && places === 0
      ? engineRows(counts, quota, cfg.formulasIndex).map(String)
      : drawRows({ lengths, places, first, total, quota })

  const q =
    mode === 'minus'
      ? [String(drawMinuend(rows, fdigits)), ...rows.reverse().map((row) => `-${row}`)]
      : [...first, ...rows]
  return { q, a: calcAnswer(q).a }
}

export const genPlmin = (cfg: PlminCfg, numberOfQuestions = 0) =>
  madeSet(makeEach(numberOfQuestions, () => Plmin(cfg)))
