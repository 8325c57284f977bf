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
