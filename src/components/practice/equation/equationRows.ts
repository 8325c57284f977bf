import { setNumSymbol } from '@/utils/numberText'

/** A row of a question: its sign, "+" where it has none, and its number as it is shown. */
export interface EquationRow {
  symbol: string
  txt: string
}

export function readRow(row: string): EquationRow {
  const { symbol, number } = setNumSymbol(row.replaceAll('/', ''))
  return { symbol, txt: number }
}

/** The sign of the first row that multiplies or divides, or the empty text. */
export const isEquationMDSymbol = (rows: readonly EquationRow[]) =>
  rows.find(({ symbol }) => symbol === 'x' || symbol === '÷')?.symbol ?? ''

/** The question in one line: "1,234-56+7.50". */
export const joinRows = (rows: readonly EquationRow[]) =>
  rows.map(({ symbol, txt }, index) => (index > 0 ? symbol : '') + txt).join('')
