import { decimal } from '@/utils/decimal'
import type { CalcType } from '../types/calcTypes'
import { newQaInfo } from '../types/qaInfo'
import { toText, type Cell, type ItemConverter } from './item'

interface SumItem {
  /** Signed numbers. */
  list: Cell[]
  /** The harder question of a pair whose easier one is `list`. */
  difficult?: Cell[] | null
}

/** The exact sum of signed rows, and the line that shows them: 12, -5, 7.5 gives "12-5+7.5=". */
export function calcAnswer(rows: readonly string[]) {
  const sum = rows.reduce((total, row) => total.plus(decimal(row)), decimal(0))
  const line = rows.map((row, index) => (index > 0 && !/^[-+]/.test(row) ? `+${row}` : row))
  return { a: sum.toString(), f: rows.length > 0 ? `${line.join('')}=` : '' }
}

function sumOf(cells: readonly Cell[]) {
  const question = cells.map(toText)
  const { a, f } = calcAnswer(question)
  return { question, answer: a, info: { ...newQaInfo('+'), format: f } }
}

/** Modes in which both questions of a pair are played; the others show the easier one beside. */
const sumsWithPairsIn =
  (...modes: CalcType[]): ItemConverter<SumItem> =>
  ({ list, difficult }, { calcType }) => {
    const easier = sumOf(list)
    if (!difficult?.length) return [easier]

    const harder = sumOf(difficult)
    if (modes.includes(calcType)) return [easier, harder]
    const { question, answer, info } = easier
    harder.info.contrast = { question, answer, format: info.format }
    return [harder]
  }

export const convertQAPlminusV2 = sumsWithPairsIn('lightningcal', 'watchheartcal', 'watchbeadcal')

/** The sums of a contest's level papers. */
export const convertQA = sumsWithPairsIn('lightningcal', 'marathon')

export const convertQAFormulasV2: ItemConverter<SumItem> = ({ list }) => [sumOf(list)]
