import { given } from '@/components/form/values'
import type { Row } from '@/components/form/field'
import { named } from '../options'

/* Fields of products and quotients. */

/** Decimals, stored as a text. */
export const DECIMALS = ['整', '1', '2'].map((label, places) => ({ label, value: String(places) }))

export const lengthField = (typed: boolean) =>
  ({ type: 'number', unit: '位数', min: 1, max: 10, typed }) as const

interface Operand<Cfg> {
  label: string
  isTab: boolean
  show?: (cfg: Cfg) => boolean
  /** What else moves with the decimals. */
  changed?: (cfg: Cfg) => void
}

/** Length and decimals of a number. On a tab the decimals have a row of their own. */
export function operandRows<Cfg, At extends string>(
  at: At,
  { label, isTab, show, changed }: Operand<Cfg>,
) {
  const length = { ...lengthField(isTab), at: `${at}.digits` as const }
  const decimals = { at: `${at}.frac` as const, options: DECIMALS, changed }
  return isTab
    ? [
        { label, show, fields: [length] },
        { label: `${label}小数`, show, fields: [{ ...decimals, type: 'radio' as const }] },
      ]
    : [{ label, show, fields: [length, { ...decimals, type: 'list' as const, label: '小数点' }] }]
}

/** One digit out of those that are ticked. */
export const digitField = (isTab: boolean) =>
  ({
    type: 'ticks',
    options: named(...'123456789'),
    asNumber: true,
    look: isTab ? 'boxes' : 'chips',
  }) as const

/** Rows that belong to one mode of a calculation. */
export const inMode = <Cfg extends { mode: string }, Around>(
  mode: Cfg['mode'],
  rows: readonly Row<Cfg, Around>[],
): Row<Cfg, Around>[] =>
  rows.map((row) => ({
    ...row,
    show: (cfg, around) => cfg.mode === mode && given(row.show ?? true, cfg, around),
  }))
