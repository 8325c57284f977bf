/*
 * Describes the form for multiplication, whose settings lie in the record `multi`. `products`
 * lists the rows of all three modes at once, and `rowsOf` ties each row to its mode, so that the
 * rows of one mode show at a time. Fields name their place in the record by a path such as
 * `repeat.mindigits`. `isTab` chooses between labelled rows with radio buttons and a denser layout
 * with lists.
 */
import replace from '@/scenes/student/multiDivisCalc/replace.png'
import type { DrillKind, DrillState } from '../drill'
import { NO_OR_YES } from '../options'
import { DECIMALS, digitField, inMode, lengthField, operandRows } from './operands'
import type { Products, Topic } from './settings'

const rowsOf = inMode<Products, DrillState<Topic>>

const MODES = [
  { label: '自助乘算', value: 'diy' },
  { label: '一口清', value: 'onetick' },
  { label: '多笔乘数', value: 'repeat' },
]

/** Several factors have no written form. */
const writeInRows = ({ mode }: Products, { display }: DrillState) => {
  // Reads the mode from the record, so it has to run after the new mode is stored. Without a
  // display there is nothing to set.
  if (mode !== 'repeat' || !display) return
  display.watchHeartCal.rollupdirect = 'row'
  for (const record of ['listenHeartCal', 'lightningCal', 'watchBeadCal'] as const) {
    display[record].columnRow = 'row'
  }
}

/** A factor of 一口清: one of them is a single digit, the other has a length. */
const onetickRows = (factor: 'multiplicand' | 'multiplier', isTab: boolean) => [
  ...operandRows(`onetick.${factor}`, {
    label: '乘数1',
    isTab,
    // The two conditions are opposites. With `onetick.mode` at 'multiplicand', the length of
    // `onetick.multiplicand` shows as 乘数1 and the digit of `onetick.multiplier` as 乘数2.
    show: ({ onetick }: Products) => onetick.mode === factor,
  }),
  {
    label: '乘数2',
    show: ({ onetick }: Products) => onetick.mode !== factor,
    fields: [{ ...digitField(isTab), at: `onetick.${factor}.value` as const }],
  },
]

export function products(isTab: boolean): DrillKind<Topic> {
  // `renews` puts the other settings back to their start when the mode changes: a first factor of
  // 3 digits has 1 again.
  const mode = { at: 'mode', options: MODES, renews: true, changed: writeInRows } as const
  const shortest = { ...lengthField(isTab), at: 'repeat.mindigits' } as const
  const longest = {
    ...lengthField(isTab),
    at: 'repeat.maxdigits',
    // A function, because the bound moves with the shortest length: raising `mindigits` from 1 to
    // 4 takes `maxdigits` to 4 as well.
    min: ({ repeat }: Products) => repeat.mindigits,
  } as const
  const strokes = { type: 'number', at: 'repeat.strokes', min: 3, max: 10, typed: isTab } as const
  const decimals = { at: 'repeat.frac', options: DECIMALS } as const
  return {
    name: '乘算',
    record: 'multi',
    layout: 'row',
    rows: [
      isTab
        ? { label: '类型', fields: [{ ...mode, type: 'radio' }] }
        : { fields: [{ ...mode, type: 'buttons', side: 'left' }] },
      ...rowsOf('diy', [
        ...operandRows('diy.multiplicand', { label: '乘数1', isTab }),
        ...operandRows('diy.multiplier', { label: '乘数2', isTab }),
        {
          label: '交替互换',
          fields: [{ type: 'list', at: 'diy.isMultiSwitch', options: NO_OR_YES }],
        },
      ]),
      ...rowsOf('onetick', [
        ...onetickRows('multiplicand', isTab),
        ...onetickRows('multiplier', isTab),
        {
          fields: [
            {
              type: 'action',
              label: '乘数1和乘数2转换',
              picture: replace,
              changed({ onetick }) {
                // Swaps the roles of the factors, not their values: a digit stored for one factor
                // stays there while its row is hidden.
                onetick.mode = onetick.mode === 'multiplicand' ? 'multiplier' : 'multiplicand'
              },
            },
          ],
        },
      ]),
      ...rowsOf(
        'repeat',
        isTab
          ? [
              { label: '最小', fields: [shortest] },
              { label: '最大', fields: [longest] },
              { label: '笔数', fields: [{ ...strokes, unit: '笔' }] },
              { label: '小数', fields: [{ ...decimals, type: 'radio' }] },
            ]
          : [
              {
                columns: 2,
                fields: [
                  { ...shortest, label: '最小位数', unit: '' },
                  { ...longest, label: '最大位数', unit: '' },
                  { ...strokes, label: '笔数' },
                  { ...decimals, type: 'list', label: '小数点' },
                ],
              },
            ],
      ),
    ],
  }
}
