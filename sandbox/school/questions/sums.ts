/*
 * Turns the body of a request for addition and subtraction drills into sums, each a list of rows
 * written as text. The exported functions build a plan or a draw function from the body and hand
 * it to inTurns with the signs for the question type. A draw that comes to undefined stands for a
 * sum that did not fit the request. Rows stay bigints until listed writes them, so long numbers
 * keep their digits and a decimal is a whole number until then.
 */
import { range, shuffle } from 'es-toolkit'
import { lengthsOf } from '../../../src/questions/formulas/rowLengths'
import type {
  comprehensive,
  easyWrongMix,
  increaseSpeed,
  smallTraining,
} from '../../../src/questions/requests/plminusV2'
import { tenTo, total, withPoint } from './bigNumbers'
import type { BodyOf } from './bodyOf'
import { drawnRows, type RowsPlan } from './drawnRows'
import { inTurns, refuse } from './inTurns'
import { signedRows, signsByType, type Signs } from './signedRows'

const NOT_ENOUGH = '按现在的笔数和排序出不了这种题型，请调整设置'

const listed = (rows: readonly bigint[], places?: number) => ({
  list: rows.map((row) => withPoint(row, places ?? 0)),
})

function rowsOf(number: number, signs: readonly Signs[], plan: RowsPlan) {
  if (plan.lengths.length === 0) throw refuse('请设置笔数')
  return inTurns(number, signs, (each) => drawnRows(plan, each), NOT_ENOUGH)
}

/** "均匀题型" and "随机题型". */
export function mixedSums(body: BodyOf<typeof comprehensive>) {
  const rows = rowsOf(body.number, signsByType[body.question_type], {
    lengths: lengthsOf(body.several),
    sort: body.sort,
    shape: body.multiple_gear[0],
    isEven: body.uniform_random === 1,
    carries: body.basic_advanced ? 'everywhere' : undefined,
  })
  return rows.map((each) => listed(each))
}

interface ByLength {
  /**
   * These two count only when digits_strokes is empty: num_min 2 with num_total 5 gives the
   * lengths 2, 2, 2, 2, 2.
   */
  num_min: number
  num_total: number
  /**
   * An entry with few_digits 3 and few_strokes 2 gives 3, 3; one without few_strokes adds no row.
   */
  digits_strokes: { few_digits: number; few_strokes?: number }[]
}

/** Rows of different lengths are counted one by one, rows of one length together. */
const lengthsIn = ({ num_min, num_total, digits_strokes }: ByLength) =>
  digits_strokes.length > 0
    ? digits_strokes.flatMap(({ few_digits, few_strokes = 0 }) =>
        Array<number>(few_strokes).fill(few_digits),
      )
    : Array<number>(num_total).fill(num_min)

export function decimalSums(body: BodyOf<typeof smallTraining>) {
  const lengths = lengthsIn(body)
  const places = body.radix_point
  // Without decimal places, a length of 0 would leave a row with no digit at all.
  if (places === 0 && lengths.includes(0)) throw refuse('位数和小数位数不能同时为0')
  const rows = rowsOf(body.number, signsByType[body.question_type], {
    lengths,
    places,
    sort: body.sort,
    isEven: body.uniform_random === 1,
    carries: body.basic_advanced ? 'everywhere' : undefined,
  })
  return rows.map((each) => listed(each, places))
}

/** Whether a row carries out of a place, or borrows into it. */
function movesTen(before: bigint, row: bigint, place: number): boolean {
  // The remainder keeps this place and those below it, so a carry that comes up from below counts:
  // 95 + 7 moves a ten at place 0 (5 + 7 = 12) and at place 1 (95 + 7 = 102). A bigint remainder
  // keeps its sign, so 12 - 5 gives 2 - 5 = -3, a borrow.
  const next = tenTo(place + 1)
  const digits = (before % next) + (row % next)
  return digits >= next || digits < 0n
}

/**
 * Tests a row against the total of the rows before it; the first row has none and is passed over.
 */
const hasRow = (rows: readonly bigint[], test: (before: bigint, row: bigint) => boolean) =>
  rows.some((row, index) => index > 0 && test(total(rows.slice(0, index)), row))

const movesTwoTens = (before: bigint, row: bigint) =>
  range(12).some((place) => movesTen(before, row, place) && movesTen(before, row, place + 1))
const movesUnits = (before: bigint, row: bigint) => movesTen(before, row, 0)

/** "连续进位", "连续退位" and "多十少十": carries or borrows in a row, and tens made or broken. */
export function carryingSums(body: BodyOf<typeof easyWrongMix, 'question_type'>) {
  const isInUnits = body.question_type === 3
  const isTaken = isInUnits ? body.many_less_ten === 2 : body.question_type === 2
  const plan: RowsPlan = {
    lengths: lengthsIn(body),
    sort: body.sort,
    carries: isInUnits ? 'in the units' : 'everywhere',
  }
  const moves = isInUnits ? movesUnits : movesTwoTens
  // The comparison with zero binds before ===, so a row needs the wanted sign as well as the carry
  // or borrow. One such row is enough for the sum.
  const isWanted = (before: bigint, row: bigint) => row < 0n === isTaken && moves(before, row)
  const draw = (signs: Signs) => {
    const rows = drawnRows(plan, signs)
    return rows && hasRow(rows, isWanted) ? listed(rows) : undefined
  }
  return inTurns(body.number, [isTaken ? 'most' : 'none'], draw, NOT_ENOUGH)
}

/** Where "首档添数", "尾档添数" and "中间添数" add digits to a number. */
const positions: Readonly<Record<number, (length: number) => number>> = {
  1: () => 0,
  2: (length) => length,
  // Rounds up, so 9 added to 123 gives 1293.
  3: (length) => Math.ceil(length / 2),
}

/** Pairs of sums: the harder one has the rows of the easier one with digits added. */
export function growingSums(body: BodyOf<typeof increaseSpeed, 'add_number'>) {
  const added = String(body.add_number).repeat(body.question_type === 3 ? body.how_many : 1)
  const grow = (row: bigint) => {
    // The sign is split off so that digits go in behind it: -45 with 1 added in front becomes
    // -145.
    const [, sign, digits] = /^(-?)(.+)$/.exec(String(row)) ?? []
    const position = positions[body.question_type](digits.length)
    return BigInt(sign + digits.slice(0, position) + added + digits.slice(position))
  }
  const plan: RowsPlan = {
    lengths: lengthsIn(body),
    sort: body.sort,
    shape: body.identical ? 2 : 1,
  }
  const draw = (signs: Signs) => {
    const rows = drawnRows(plan, signs)
    const grown = rows?.map(grow)
    // Added digits can spoil a sum: 5 + 6 - 10 is 1, but with 9 in front it is 95 + 96 - 910, far
    // below zero. The pair is then dropped as a whole.
    if (!rows || !grown || hasRow(grown, (before, row) => before + row <= 0n)) return undefined
    return added ? { ...listed(rows), difficult: listed(grown).list } : listed(rows)
  }
  return inTurns(body.number, signsByType[1], draw, NOT_ENOUGH)
}

/** "定数循环": the user's own numbers, again and again. */
export function repeatedNumbers(body: BodyOf<typeof increaseSpeed, 'num_array'>) {
  // Empty entries are dropped, so "12,,5" gives 12 and 5; BigInt throws on text such as "1.5".
  const numbers = body.num_array.split(',').filter(Boolean).map(BigInt)
  if (numbers.length === 0) throw refuse('数组不能为空')
  const rows = Array.from({ length: body.loop_count }, () => numbers).flat()
  const signs = signsByType[body.question_type === 3 ? 4 : body.question_type]
  const draw = (each: Signs) => {
    // Shuffles all rounds together and anew for each draw; shuffle returns a new array, so rows
    // keeps its order.
    const ordered = body.type === 1 ? shuffle(rows) : rows
    return signedRows(
      ordered.map((row) => ({ least: row, most: row, draw: () => row })),
      each,
    )
  }
  const made = inTurns(body.number, signs, draw, NOT_ENOUGH)
  return made.map((each) => listed(each))
}
