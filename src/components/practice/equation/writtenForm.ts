import type { QaInfo } from '@/questions/types/qaInfo'
import { numberFormatInfo, numberToFormat } from '@/utils/numberText'
import type { WrittenLayout } from './equationLayout'

export interface ColumnLine {
  text: string
  /** Stands apart from the number, at the left. */
  sign?: string
  /** How many digits a staggered line stands further right. */
  shift?: number
}

/** One line of text, numbers in a column, or a long division. */
export type WrittenForm =
  | { text: string }
  | { lines: ColumnLine[]; isStaggered?: boolean; result?: string }
  | { divisor: string; dividend: string; quotient?: string; remainder?: string }

function joinRows(rows: readonly string[]): string {
  if (!rows.length) return ''
  const [first, ...others] = rows
  const operations = others.map((row) => {
    const { symbol, value } = numberFormatInfo(row)
    return (symbol || '+') + value
  })
  return `${numberToFormat(first)}${operations.join('')}=`
}

function fillIn({ o, t, tt, f, key, fs }: QaInfo['fillCol'], isDivision: boolean): WrittenForm {
  const first = key === 'o' ? fs : o
  const second = key === 't' ? fs : t
  // The place of a result speaks for itself: it stays empty.
  const result = key === 'tt' ? undefined : tt
  return isDivision
    ? { divisor: second, dividend: first, quotient: result, remainder: f }
    : { lines: [{ text: first }, { text: second, sign: 'x' }], result }
}

function staggered(rows: readonly string[], isDivision: boolean): WrittenForm {
  const numbers = rows.map((row) => row.replaceAll('-', ''))
  // The dividend leaves room for the sign below it, and for a product that begins with 0.
  const start = numbers[1]?.startsWith('0') ? 2 : 1
  const lines = numbers.map((text, index) =>
    isDivision
      ? { text, shift: index || start, sign: index > 0 ? '-' : undefined }
      : { text, shift: index },
  )
  return { lines, isStaggered: true }
}

function plain(rows: readonly string[], isDivision: boolean): WrittenForm {
  const lines = rows.map((row) => ({
    text: row.replace(/[x÷]/g, ''),
    sign: /[x÷]/.exec(row)?.[0],
  }))
  // A bracket holds one divisor; longer questions keep their signs.
  return isDivision && lines.length === 2
    ? { divisor: lines[1].text, dividend: lines[0].text }
    : { lines }
}

/** How a multiplication or division is written down. */
export function writtenForm(
  layout: WrittenLayout,
  rows: readonly string[],
  qaInfo?: QaInfo,
): WrittenForm {
  const isDivision = layout === 'DivisCol'
  if (!isDivision && layout !== 'MultiCol') {
    return { text: qaInfo?.isFill || qaInfo?.isDislocation ? qaInfo.format : joinRows(rows) }
  }
  if (qaInfo?.isFill) return fillIn(qaInfo.fillCol, isDivision)
  // A generator may leave the working out.
  if (qaInfo?.isDislocation && qaInfo.disCol.length) return staggered(qaInfo.disCol, isDivision)
  return plain(rows, isDivision)
}
