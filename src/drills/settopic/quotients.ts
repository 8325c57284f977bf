/*
 * Describes the form for division, whose settings lie in the record `divis`. As with products, the
 * rows of all four modes are listed together and `rowsOf` shows those of the chosen one. In `diy1`
 * the fields depend on each other: while the quotient has to come out even, a change to the
 * decimals of one number is copied to the other. `refusal` in the settings counts on that
 * equality.
 */
import type { DrillKind, DrillState } from '../drill'
import { digitField, inMode, lengthField, operandRows } from './operands'
import type { Quotients, Topic } from './settings'

const rowsOf = inMode<Quotients, DrillState<Topic>>

const MODES = [
  { label: '综合题型1', value: 'diy1' },
  { label: '综合题型2', value: 'diy2' },
  { label: '一口清', value: 'onetick' },
  { label: '估首商', value: 'guessfisrtquotient' },
]

const QUOTIENTS = [
  { label: '除得尽', value: 'divisible' },
  { label: '除不尽', value: 'indivisible' },
]

/** Where nothing remains, both numbers have as many decimals. */
const followDecimals =
  (from: 'dividend' | 'divisor') =>
  ({ diy1 }: Quotients) => {
    // `from` is the number whose decimals win. With '0' in the dividend and '2' just chosen for
    // the divisor, both end at '2'. For an indivisible quotient the two may differ, so nothing is
    // copied.
    const { frac } = diy1[from]
    if (diy1.quotient === 'divisible') diy1.dividend.frac = diy1.divisor.frac = frac
  }

/**
 * `guessfisrtquotient.divisor.first1` has two fields on one path: a mark beside the length, and a
 * radio row of its own on a tab. `isTab` lets one of them show.
 */
export function quotients(isTab: boolean): DrillKind<Topic> {
  const mode = { at: 'mode', options: MODES, renews: true } as const
  // Going back to 'divisible' may find unequal decimals. The divisor's are kept and the dividend
  // takes them over.
  const quotient = {
    type: isTab ? 'radio' : 'buttons',
    at: 'diy1.quotient',
    options: QUOTIENTS,
    changed: followDecimals('divisor'),
  } as const
  return {
    name: '除算',
    record: 'divis',
    layout: 'row',
    rows: [
      isTab
        ? { label: '类型', fields: [{ ...mode, type: 'radio' }] }
        : { fields: [{ ...mode, type: 'buttons', side: 'left' }] },
      ...rowsOf('diy1', [
        ...operandRows('diy1.dividend', {
          label: '被除数',
          isTab,
          changed: followDecimals('dividend'),
        }),
        ...operandRows('diy1.divisor', {
          label: '除数',
          isTab,
          changed: followDecimals('divisor'),
        }),
        { label: '商', fields: [quotient] },
        {
          label: '显示',
          // `rowsOf` adds its test of the mode to this condition, so the row needs `diy1`, a tab
          // and an indivisible quotient together.
          show: ({ diy1 }) => isTab && diy1.quotient === 'indivisible',
          fields: [
            {
              type: 'list',
              at: 'diy1.visibleType',
              options: [
                { label: '小数', value: 'frac' },
                { label: '余数', value: 'rem' },
              ],
            },
          ],
        },
      ]),
      ...rowsOf('diy2', [
        ...operandRows('diy2.divisor', { label: '除数', isTab }),
        ...operandRows('diy2.quotient', { label: '商', isTab }),
      ]),
      ...rowsOf('onetick', [
        ...operandRows('onetick.dividend', { label: '被除数', isTab }),
        { label: '除数', fields: [{ ...digitField(isTab), at: 'onetick.divisor' }] },
      ]),
      ...rowsOf('guessfisrtquotient', [
        {
          label: '被除数',
          fields: [{ ...lengthField(isTab), at: 'guessfisrtquotient.dividend.digits' }],
        },
        {
          label: '除数',
          fields: [
            { ...lengthField(isTab), at: 'guessfisrtquotient.divisor.digits' },
            {
              type: 'mark',
              at: 'guessfisrtquotient.divisor.first1',
              label: '除数是1开头',
              show: !isTab,
            },
          ],
        },
        {
          label: '除数1开头',
          show: isTab,
          fields: [
            {
              type: 'radio',
              at: 'guessfisrtquotient.divisor.first1',
              options: [
                { label: '是', value: true },
                { label: '否', value: false },
              ],
            },
          ],
        },
      ]),
    ],
  }
}
