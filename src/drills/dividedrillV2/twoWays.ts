/*
 * Builds the division kinds whose record holds a mode and two sets of values, diy1 for a given
 * dividend and diy2 for a given quotient. A field that one set alone has is shown by isWay, while
 * a field that both have finds its path through ofWay and so edits the set in use. The set not in
 * use keeps its values when the mode changes.
 */
import {
  divisionQuestions,
  multiDigitDivision,
  oneDigitDivision,
  remainderDivision,
} from '@/questions/requests/dividedrillV2'
import type { DividedrillV2Params } from '@/questions/requests/dividedrillV2Params'
import type { DrillKind } from '../drill'
import { digitTicks } from '../options'
import { HEADS, isWay, MODES, ofWay, quotientsOf, renewQuotient, ZEROS } from './settings'

/** The kinds that set the digits either of the dividend or of the quotient. */
export function twoWays(isTab: boolean): DrillKind<DividedrillV2Params>[] {
  const mode = { type: 'radio', at: 'mode', options: MODES } as const
  const places = { type: 'number', unit: '位', min: 1, max: 10, typed: isTab } as const
  // The path is fixed because diy2 has no dividend; likewise diy1 has no quotient.
  const dividend = { ...places, at: 'diy1.dividend', label: '被除数', show: isWay(1) } as const
  const quotient = { ...places, at: 'diy2.quotient', label: '商', show: isWay(2) } as const
  // Replaces the range of 1 to 10 with 0 to 4, where 0 means whole numbers. The fields for the
  // dividend's and the divisor's decimals also run renewQuotient, since the quotients on offer
  // depend on these two.
  const decimals = { ...places, unit: '位小数', min: 0, max: 4 } as const
  const digits = digitTicks(isTab)

  // The divisor takes its path from the mode, 'diy1.divisor' in mode 1 and 'diy2.divisor' in mode
  // 2, so one field does for both.
  const lengths = {
    label: '选择位数',
    fields: [mode, dividend, { ...places, at: ofWay('divisor'), label: '除数' }, quotient],
  } as const
  const heads = {
    label: '选择题型',
    fields: [{ type: 'ticks', at: ofWay('type1'), options: HEADS, all: true }],
  } as const
  // Carries no label, so that 1位数除 can add one that names the dividend or the quotient by the
  // mode.
  const zeros = { type: 'radio', at: ofWay('type2'), options: ZEROS } as const
  // Fits both 多位数除 and 有余除算, whose records have the same shape.
  const longRows = [lengths, heads, { label: '算式含“0”', fields: [zeros] }] as const

  // 1位数除 can't use lengths, because its divisor is a list of digits to tick and not a length; a
  // note stands in that place. 除算综合 leaves out heads and zeros, since its record has neither type1
  // nor type2.
  return [
    {
      name: '1位数除',
      record: 'oneDigitDivide',
      layout: 'row',
      build: oneDigitDivision,
      rows: [
        {
          label: '选择位数',
          fields: [mode, dividend, { type: 'note', label: '除数1位' }, quotient],
        },
        {
          label: '选择除数',
          fields: [
            { ...digits, at: 'diy1.divisor', show: isWay(1) },
            { ...digits, at: 'diy2.divisor', show: isWay(2), look: 'boxes' },
          ],
        },
        heads,
        {
          fields: [{ ...zeros, label: ({ mode }) => (mode === 1 ? '被除数含“0”' : '商含“0”') }],
        },
      ],
    },
    {
      name: '多位数除',
      record: 'multidigitDivide',
      layout: 'row',
      build: multiDigitDivision,
      rows: longRows,
    },
    {
      name: '有余除算',
      record: 'remainderDivide',
      layout: 'row',
      build: remainderDivision,
      rows: longRows,
    },
    {
      name: '除算综合',
      record: 'divideSynthesis',
      layout: 'row',
      build: divisionQuestions,
      rows: [
        lengths,
        {
          label: '小数设置',
          fields: [
            {
              ...decimals,
              at: 'diy1.dividendFrac',
              label: '被除数',
              show: isWay(1),
              changed: renewQuotient,
            },
            { ...decimals, at: ofWay('divisorFrac'), label: '除数', changed: renewQuotient },
            { ...decimals, at: 'diy1.answerRetain', label: '答案保留', show: isWay(1) },
            { ...decimals, at: 'diy2.quotientFrac', label: '商', show: isWay(2) },
          ],
        },
        {
          label: '参数设置',
          show: isWay(1),
          fields: [{ type: 'radio', at: 'diy1.type', options: quotientsOf }],
        },
      ],
    },
  ]
}
