import { decimal, separateThousands } from '@/utils/decimal'
import { splitSymbols } from '@/utils/numberText'

/** One number of a question, as it is shown. */
export interface DisturbValue {
  symbol: string
  /** The number without its sign. */
  txt: string
  /** With its sign, unless that is "+"; once with thousands separators, once without. */
  qtxt: string
  stxt: string
  /** The question's total so far. */
  cumulNum?: string
}

export function disturbValue(row: string, cumulNum?: string): DisturbValue {
  const symbol = '+-x÷'[splitSymbols(row).fhi]
  const txt = decimal(row.replace(/[-x÷/]/g, '')).toString()
  const sign = symbol === '+' ? '' : symbol
  return { symbol, txt, qtxt: sign + separateThousands(txt), stxt: sign + txt, cumulNum }
}
