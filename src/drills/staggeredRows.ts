import { digitTicks, numbered } from './options'

interface Rules {
  /** The type with numbers of the multiplication table, and the one with any. */
  types: [table: string, mixed: string]
  isTab: boolean
  min: number
  max: number
}

const isTable = ({ type }: { type: number }) => type === 1
export const isMixed = ({ type }: { type: number }) => type === 2

/** What 错位相加 and 错位相减 set alike. */
export const staggeredRows = ({ types, isTab, min, max }: Rules) =>
  [
    {
      label: '题型',
      fields: [
        { type: 'radio', at: 'type', options: numbered(...types) },
        { type: 'number', at: 'strokes', label: '笔数', min, max, typed: isTab, show: isTable },
      ],
    },
    { label: '口诀', show: isTable, fields: [{ ...digitTicks(isTab), at: 'formulas' }] },
  ] as const
