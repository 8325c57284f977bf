import type { RowsByLength } from '@/questions/requests/plminusV2Params'
import { LEVELS, MULTI_SORT, numbered, rowCountFields } from '../options'
import { drawLongest, drawShortest, fewestRows, hasLength, mostRows, type Span } from './settings'

/* Fields that several kinds have. */

export const mode = {
  type: 'list',
  at: 'mode',
  label: '题型',
  options: numbered('综合', '连加', '连减', '加减'),
} as const

export const multiSort = {
  type: 'list',
  at: 'multiSort',
  label: '多笔排序',
  options: MULTI_SORT,
} as const

export const advance = { type: 'switch', at: 'advance', side: 'right', options: LEVELS } as const

interface Lengths<Rows> {
  typed: boolean
  least: number
  /** The shortest and the longest length are at most so far apart. */
  span: Span<Rows>
  /** Limits that depend on the other settings. */
  mostShortest?: (rows: Rows) => number
  leastLongest?: (rows: Rows) => number
}

/** The shortest and the longest length. */
export const lengthFields = <Rows extends RowsByLength>({
  typed,
  least,
  span,
  mostShortest,
  leastLongest,
}: Lengths<Rows>) => {
  const length = { type: 'number', unit: '位', typed } as const
  return [
    {
      ...length,
      at: 'mindigits' as const,
      label: '最小',
      min: least,
      max: mostShortest ?? 12,
      changed: drawLongest(span),
    },
    {
      ...length,
      at: 'maxdigits' as const,
      label: '最大',
      min: leastLongest ?? least,
      max: 12,
      changed: drawShortest(span),
    },
  ]
}

/** Free where all rows have one length, else the sum of what is set for each. */
export const total = (typed: boolean) =>
  ({
    type: 'number',
    at: 'strokes',
    label: '共',
    unit: '笔',
    min: fewestRows,
    max: mostRows,
    typed,
  }) as const

/** The rows of each length between the shortest and the longest. */
export const countsInRange = (typed: boolean) =>
  rowCountFields({ min: 1, max: 50, typed }).map((field, index) => ({
    ...field,
    show: (rows: RowsByLength) => hasLength(rows, index + 1),
  }))

export const hasOption =
  (...options: number[]) =>
  ({ option }: { option: number }) =>
    options.includes(option)
