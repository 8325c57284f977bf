/*
 * Lays out the kinds of multiplication exercises. Each kind names in record the part of the
 * settings that it edits, and the paths of its fields start from there; build gets the question
 * count and that part, and makes the request. Descriptions that several fields share are made once
 * for the role and spread into place, where properties written later override the shared ones.
 * Limits and visibility that depend on other fields are functions of the kind's record, so they
 * follow its changes.
 */
import type { Row } from '@/components/form/field'
import {
  behindMultipli,
  dislocationAdd,
  jiujiuFormula,
  onetick,
  oneMultipliTwo,
  placeMultipli,
  synthesisMultipli,
} from '@/questions/requests/multidrillV2'
import type { MultidrillV2Params } from '@/questions/requests/multidrillV2Params'
import type { DrillLayout } from '../drill'
import type { Role } from '../role'
import { digitTicks, NO_OR_YES } from '../options'
import { isMixed, staggeredRows } from '../staggeredRows'
import { BLANKS, CARRIES, fewestZeros, ZEROS } from './settings'

/**
 * The record of 2位数乘 has the same shape, so rows typed for this one serve both kinds.
 */
type Factors = MultidrillV2Params['oneDigitMulti']

/** A student uses the buttons of the steppers, a teacher also types. */
export function form(role: Role): DrillLayout<MultidrillV2Params> {
  const isTab = role === 'teacher'
  const number = { type: 'number', typed: isTab } as const
  // No digits at all are allowed here, because a factor of 乘算综合 may consist of decimals alone.
  // Kinds that need a digit raise min to 1 where they use this.
  const places = { ...number, unit: '位', min: 0, max: 10 } as const
  const decimals = { ...number, label: '小数', unit: '位', min: 0, max: 4 } as const
  const zeros = { type: 'radio', options: ZEROS } as const
  const zeroCount = { ...number, label: '含零档数' } as const
  const digits = digitTicks(isTab)

  // Rows for the kinds with a fixed length of the second factor. The parameter second is the tick
  // field for its digits, and typed overrides what zeroCount took from number: 1位数乘 passes false,
  // so even a teacher sets the zero count by buttons there, while 2位数乘 passes isTab.
  const byLength = (second: typeof digits, typed: boolean): Row<Factors>[] => [
    {
      label: '乘数1',
      fields: [
        { ...places, at: 'multiplicand', label: '乘数1', min: 1 },
        {
          ...zeros,
          at: 'multiplicandType',
          // The field of the count disappears with this choice, and a hidden field isn't held to
          // its limits. Without the reset the old count would stay in the record and go into the
          // request.
          changed(factors) {
            if (factors.multiplicandType !== 1) factors.includeZeroNum = 0
          },
        },
        {
          ...zeroCount,
          at: 'includeZeroNum',
          show: ({ multiplicandType }) => multiplicandType === 1,
          // One digit leaves room for no zero, two digits for 0 or 1, four digits for 1 to 3. One
          // place is kept for another digit, hence the maximum of one less than the length.
          min: ({ multiplicand }) => fewestZeros(multiplicand),
          max: ({ multiplicand }) => multiplicand - 1,
          typed,
        },
      ],
    },
    { label: '乘数2', fields: [{ ...second, at: 'multiplier' }] },
  ]

  return {
    columns: 4,
    divided: true,
    kinds: [
      {
        name: '九九口诀',
        record: 'nineNineFormula',
        layout: 'row',
        build: jiujiuFormula,
        rows: [
          { label: '口诀', fields: [{ ...digits, at: 'formulas' }] },
          {
            label: '填空',
            fields: [
              { type: 'switch', at: 'fill', options: NO_OR_YES },
              { type: 'ticks', at: 'fillTypes', options: BLANKS, show: ({ fill }) => fill },
            ],
          },
        ],
      },
      {
        name: '错位相加',
        record: 'offsidePlus',
        layout: 'column',
        build: dislocationAdd,
        rows: [
          ...staggeredRows({ types: ['九九口诀错位加', '错位加综合'], isTab, min: 2, max: 12 }),
          {
            label: '选项',
            show: isMixed,
            fields: [
              {
                ...number,
                at: 'oneProductDigit',
                label: '单积位数',
                unit: '位',
                min: 2,
                max: 7,
              },
              {
                ...number,
                at: 'oneProductStroke',
                label: '单积笔数',
                unit: '笔',
                min: 2,
                max: 7,
              },
            ],
          },
        ],
      },
      {
        name: '1位乘2位',
        record: 'oneDigitMultiTwoDigit',
        layout: 'row',
        build: oneMultipliTwo,
        rows: [
          { label: '乘数2', fields: [{ ...digits, at: 'multiplier' }] },
          { label: '进位', fields: [{ type: 'radio', at: 'carry', options: CARRIES }] },
        ],
      },
      {
        name: '1位数乘',
        record: 'oneDigitMulti',
        layout: 'row',
        // Both this kind and the next ask the same service; the first argument tells them apart
        // and reaches the request as placeType.
        build: (count, settings) => placeMultipli(1, count, settings),
        rows: byLength(digits, false),
      },
      {
        name: '2位数乘',
        record: 'twoDigitMulti',
        layout: 'row',
        build: (count, settings) => placeMultipli(2, count, settings),
        rows: byLength(digitTicks(isTab, '1234567890'), isTab),
      },
      {
        name: '乘算综合',
        record: 'multiSynthesis',
        layout: 'row',
        build: synthesisMultipli,
        rows: [
          {
            label: '乘数1',
            fields: [
              { ...places, at: 'multiplicand.digits', label: '乘数1' },
              { ...decimals, at: 'multiplicand.frac' },
              { ...zeros, at: 'multiplicand.type' },
            ],
          },
          {
            label: '乘数2',
            fields: [
              { ...places, at: 'multiplier.digits', label: '乘数2' },
              { ...decimals, at: 'multiplier.frac' },
              { ...zeros, at: 'multiplier.type' },
            ],
          },
          {
            fields: [
              { type: 'mark', at: 'alternate', label: '乘数交替互换位置' },
              { ...decimals, at: 'answerRetain', label: '答案保留', unit: '位小数' },
            ],
          },
        ],
      },
      {
        name: '本个后进',
        record: 'unitLastCarry',
        layout: 'row',
        build: behindMultipli,
        rows: [
          {
            label: '乘数1',
            fields: [
              { ...places, at: 'multiplicand.digits', label: '乘数1', min: 1, max: 12 },
              {
                ...zeros,
                at: 'multiplicand.type',
                // The same reset as in byLength, one step deeper: the handler gets the record of
                // the kind, not the factor.
                changed({ multiplicand }) {
                  if (multiplicand.type !== 1) multiplicand.includeZeroNum = 0
                },
              },
              {
                ...zeroCount,
                at: 'multiplicand.includeZeroNum',
                show: ({ multiplicand }) => multiplicand.type === 1,
                min: ({ multiplicand }) => fewestZeros(multiplicand.digits),
                // This kind allows 12 digits, so the count can go up to 11.
                max: ({ multiplicand }) => multiplicand.digits - 1,
              },
            ],
          },
          { label: '乘数2', fields: [{ ...digits, at: 'multiplier.value' }] },
        ],
      },
      {
        name: '单积一口清',
        record: 'onetick',
        layout: 'row',
        build: onetick,
        rows: [
          {
            label: '乘数1',
            fields: [
              { ...places, at: 'multiplicand.digits', label: '乘数1' },
              { ...zeros, at: 'multiplicand.type' },
              {
                ...zeroCount,
                at: 'multiplier.includeZeroNum',
                // The count is stored with the second factor but measures the first, so its limits
                // read multiplicand. It shows whatever choice of zeros is made, and no handler
                // resets it. With 0 digits the limits are 0 and -1; the minimum wins, which gives
                // 0.
                min: ({ multiplicand }) => fewestZeros(multiplicand.digits),
                max: ({ multiplicand }) => multiplicand.digits - 1,
              },
            ],
          },
          { label: '乘数2', fields: [{ ...digits, at: 'multiplier.value' }] },
        ],
      },
    ],
  }
}
