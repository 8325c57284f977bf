/*
 * Lays out the form of the division drill. Each kind ties a record of the settings to the rows
 * that edit it and to the function that builds its request. Rows and field parts common to several
 * kinds are built once per call, from the role, and spread where needed; the kinds with a choice
 * of two modes come from twoWays and close the list.
 */
import {
  appraiser,
  dislocationMinus,
  fillInRemainder,
  jiujiuFillGap,
} from '@/questions/requests/dividedrillV2'
import type { DividedrillV2Params } from '@/questions/requests/dividedrillV2Params'
import type { DrillLayout } from '../drill'
import type { Role } from '../role'
import { digitTicks } from '../options'
import { isMixed, staggeredRows } from '../staggeredRows'
import { BLANKS, ESTIMATES, HEADS } from './settings'
import { twoWays } from './twoWays'

/** A student uses the buttons of the steppers, a teacher also types. */
export function form(role: Role): DrillLayout<DividedrillV2Params> {
  const isTab = role === 'teacher'
  // Has no max of its own, so each field that spreads it adds one.
  const number = { type: 'number', min: 1, typed: isTab } as const
  // The divisor of 估商训练 replaces this max with the dividend of its record: at a dividend of 3 it
  // goes up to 3, not 10.
  const places = { ...number, max: 10, unit: '位' } as const
  const digits = digitTicks(isTab)
  const cases = { type: 'ticks', all: true } as const

  // Serves both fill-in kinds, which works because their records share the fields formulas and
  // fill.
  const tableRows = [
    { label: '口诀', fields: [{ ...digits, at: 'formulas' }] },
    { label: '填空', fields: [{ ...cases, at: 'fill', options: BLANKS }] },
  ] as const

  return {
    columns: 4,
    divided: true,
    kinds: [
      {
        name: '九九填空',
        record: 'nineNineFill',
        layout: 'row',
        build: jiujiuFillGap,
        rows: tableRows,
      },
      {
        name: '有余填空',
        record: 'remainderFill',
        layout: 'row',
        build: fillInRemainder,
        rows: tableRows,
      },
      {
        name: '估商训练',
        record: 'guessfisrtquotient',
        layout: 'row',
        build: appraiser,
        rows: [
          {
            label: '位数选择',
            fields: [
              { ...places, at: 'dividend', label: '被除数' },
              { ...places, at: 'divisor', label: '除数', max: ({ dividend }) => dividend },
            ],
          },
          {
            label: '题型选择',
            // A divisor has at least 1 digit, so exactly one of the two rows with this label
            // shows. The fresh length of 2 gives the second row.
            show: ({ divisor }) => divisor === 1,
            fields: [{ ...cases, at: 'type1', options: HEADS, mayBeEmpty: true }],
          },
          {
            label: '题型选择',
            // Writes to type2, a list apart from type1, because the two rows offer different
            // values.
            show: ({ divisor }) => divisor > 1,
            fields: [{ ...cases, at: 'type2', options: ESTIMATES, mayBeEmpty: true }],
          },
        ],
      },
      {
        name: '错位相减',
        record: 'offsideMinus',
        layout: 'column',
        build: dislocationMinus,
        rows: [
          ...staggeredRows({ types: ['九九口诀错位减', '错位减综合'], isTab, min: 1, max: 50 }),
          {
            label: '选项',
            show: isMixed,
            fields: [
              { ...number, at: 'cDigit', label: '位数', unit: '位', max: 50 },
              { ...number, at: 'cStrokes', label: '笔数', unit: '笔', max: 50 },
            ],
          },
        ],
      },
      ...twoWays(isTab),
    ],
  }
}
