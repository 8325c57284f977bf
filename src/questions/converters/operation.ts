import type { Decimal } from 'decimal.js'
import { decimal } from '@/utils/decimal'
import { numberToFormat } from '@/utils/numberText'
import { newQaInfo, type QaInfo } from '../types/qaInfo'
import { toText, type Cell } from './item'

export const BLANK = '( )'

/** A product or quotient: two operands (`o`, `t`) and their result (`tt`). */
export function operation(operator: 'x' | '÷', o: Cell, t: Cell, tt: Cell, answer: Cell = tt) {
  const info = newQaInfo(operator)
  Object.assign(info.fillCol, { o: toText(o), t: toText(t), tt: toText(tt) })
  info.format = `${numberToFormat(toText(o))}${operator}${numberToFormat(toText(t))}=`
  return { question: [toText(o), operator + toText(t)], answer: toText(answer), info }
}

export type Operation = ReturnType<typeof operation>

/** A number, with or without thousands separators. */
export const read = (cell: Cell) => decimal(toText(cell).replaceAll(',', ''))

/** What rows give that only multiply and divide. Dividing once, at the end, loses least. */
export function exactValue([first, ...others]: readonly string[]): Decimal | undefined {
  if (others.length === 0 || !others.every((row) => /^[x÷]/.test(row))) return undefined
  const product = (sign: string) =>
    others
      .filter((row) => row.startsWith(sign))
      .reduce((result, row) => result.times(read(row.slice(1))), decimal(1))
  return read(first).times(product('x')).div(product('÷'))
}

/** How much of itself a value may lose where it is held as a number. */
const LOSS = 1e-15

/**
 * A server that calculates in floating point loses the last digits of a long value, and rounds a half
 * either way. The answer that it meant is the exact value, rounded half up where `places` decimals are
 * asked for. An answer that is further away stays.
 */
export function answerMeant(answer: Cell, exact: Decimal, places: number): Cell {
  const isRounded = places > 0
  const right = isRounded ? exact.toDecimalPlaces(places) : exact
  const given = decimal(toText(answer))
  if (given.equals(right) || given.equals(exact)) return answer

  const most = exact
    .abs()
    .times(LOSS)
    .plus(isRounded ? 0.5 / 10 ** places : 0)
  return given.minus(exact).abs().lt(most) ? right.toString() : answer
}

/** Leaves a value out of the question. A missing result leaves the line as it is: "56÷7=". */
export function leaveBlank(info: QaInfo, key: 'o' | 't' | 'tt') {
  info.isFill = true
  info.fillCol.key = key
  if (key === 'tt') return

  const { o, t, tt } = info.fillCol
  const operands = key === 'o' ? [BLANK, numberToFormat(t)] : [numberToFormat(o), BLANK]
  info.fillCol.fs = BLANK
  info.format = `${operands.join(info.symbol)}=${numberToFormat(tt)}`
}
