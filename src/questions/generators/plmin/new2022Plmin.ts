import { lengthsOf, rowCounts } from '../../formulas/rowLengths'
import { leastUsedDigit } from '../digits'
import { searchFailed, untilFound } from '../untilFound'
import { decimalPlaces, type PlminCfg } from './plminCfg'
import { plminSet } from './plminSet'

/**
 * A row without a pattern: below the first row no digit comes twice, none stands below its like,
 * first digits change and few rows end in 0. Nothing, when the digits now due don't allow one.
 */
function nextStroke(
  length: number,
  strokeArray: readonly string[],
  plus2numCounter: number[],
  hasDecimals: boolean,
): string | undefined {
  if (length === 1) plus2numCounter[0] += 1
  const previous = strokeArray.at(-1)
  const endInZero = strokeArray.slice(-10).filter((stroke) => stroke.endsWith('0')).length

  let row = ''
  for (let place = 0; place < length; place += 1) {
    const excluded = previous === undefined ? [] : [...row, ...previous.charAt(place)]
    if (place === 0) excluded.push('0', ...strokeArray.slice(-3).map(([first]) => first))
    if (place === length - 1 && ((hasDecimals && length > 2) || endInZero >= 3)) excluded.push('0')
    const digit = leastUsedDigit(plus2numCounter, excluded.map(Number))
    if (digit === undefined) return undefined
    row += digit
  }
  return row
}

/** Long and short rows in turn, the longest first. */
function inTurn(lengths: readonly number[]): number[] {
  const left = [...lengths]
  return lengths.map((_, index) => (index % 2 ? left.shift() : left.pop()) as number)
}

function rowsFor(cfg: PlminCfg) {
  const lengths = inTurn(lengthsOf(rowCounts(cfg.digits)))
  const isSigned = cfg.mode === 'plmin'
  const hasDecimals = decimalPlaces(cfg) > 0
  // Ten digits are all there are; only the first row may repeat one.
  const isPossible = lengths.every((length, index) => index === 0 || length <= 10)

  const draw = () => {
    const plus2numCounter = Array<number>(10).fill(0)
    const strokeArray: string[] = []
    const rows: number[] = []
    let sum = 0
    for (const length of lengths) {
      const stroke = nextStroke(length, strokeArray, plus2numCounter, hasDecimals)
      if (stroke === undefined) return undefined
      const isMinus = isSigned && (rows.at(-1) ?? -1) > 0 && Math.random() < 0.5
      const row = isMinus ? -Number(stroke) : Number(stroke)
      sum += row
      if (sum < 0) return undefined
      strokeArray.push(stroke)
      rows.push(row)
    }
    return rows
  }

  return () => {
    if (!isPossible) throw searchFailed()
    // A try is soon lost, and long questions need tens of thousands.
    return untilFound(draw, Infinity)
  }
}

/** Questions of numbers to add and subtract, drawn digit by digit. Rows show all their decimals. */
export const New2022Plmin = (cfg: PlminCfg, numberOfQuestions = 0) =>
  plminSet(cfg, numberOfQuestions, { rowsFor, keepsZeros: true })
