/*
 * Describes the form for sums: a count of rows for each length, the decimals, the type and,
 * outside a tab, the length of the first number. Changes flow through `changed` on single fields,
 * while `settle` brings the first number back within its bounds. `sumRows` takes its limits from
 * the caller, so forms with other limits or further fields can use it.
 */
import type { Row } from '@/components/form/field'
import { mustScroll } from '../displayRules'
import type { DrillKind, DrillState } from '../drill'
import { numberCountFields } from '../options'
import { DECIMALS } from './operands'
import { keepFirstRow, type Sums, type Topic } from './settings'

const MODES = [
  { label: '连加', value: 'plus' },
  { label: '加减', value: 'plmin' },
  { label: '综合', value: 'com' },
  { label: '连减', value: 'minus' },
]

type SumRow = Row<Sums, DrillState<Topic>>

/**
 * Only ever switches to 'column'; lowering the counts again doesn't bring back what was set
 * before.
 */
const scrollLongSums = ({ digits }: Sums, { display }: DrillState) => {
  if (display && mustScroll(digits)) display.watchHeartCal.rollupdirect = 'column'
}

interface Limits {
  isTab: boolean
  /** Rows of one length. */
  most: number
  longest?: number
  /** Further fields behind the counts. */
  more?: SumRow['fields']
}

/** How many rows of each length a question has, and what is done with them. */
export function sumRows({ isTab, most, longest = 12, more = [] }: Limits): SumRow[] {
  const limits = { longest, min: 0, max: most, typed: isTab }
  // With `frac.mode` '0' the first ten counts show, with '2' the first twelve. Hidden counts keep
  // their values.
  const counts = numberCountFields('digits', limits).map((field, index) => ({
    ...field,
    // The longest lengths are for numbers with decimals.
    show: ({ frac }: Sums) => index < 10 + Number(frac.mode),
    changed: scrollLongSums,
  }))
  const mode = {
    at: 'mode',
    options: MODES,
    changed(sums: Sums) {
      // A first length has a meaning for 连减 alone, so leaving that type clears it.
      if (sums.mode !== 'minus') sums.fdigits = 0
    },
  } as const
  const places = { at: 'frac.mode', options: DECIMALS } as const
  const rows = { columns: isTab ? 2 : 3, fields: [...counts, ...more] }
  if (isTab) {
    return [
      rows,
      { label: '小数', fields: [{ ...places, type: 'radio' }] },
      { label: '题型', fields: [{ ...mode, type: 'radio' }] },
    ]
  }
  return [
    {
      fields: [
        { ...mode, type: 'list', label: '题型' },
        {
          type: 'number',
          at: 'fdigits',
          label: '首笔位数',
          // Both bounds are read from the record, where `keepFirstRow` has stored them.
          min: ({ minfdigits }) => minfdigits,
          max: ({ maxfdigits }) => maxfdigits,
        },
        { ...places, type: 'list', label: '小数点' },
      ],
    },
    { ...rows, divided: true },
  ]
}

export const sums = (isTab: boolean): DrillKind<Topic> => ({
  name: '加减算',
  older: '加减算2',
  record: 'plmin',
  // Needed after loading as well as after changes, since saved values may lie outside the bounds.
  settle: (sums) => keepFirstRow(sums),
  rows: sumRows({ isTab, most: 200 }),
})
