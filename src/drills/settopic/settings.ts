/*
 * Holds the settings shared by sums, products and quotients, and the rules that span several of
 * their fields. `freshTopic` builds a complete start, `keepFirstRow` corrects sums in place, and
 * `allowsQuestions` decides whether the chosen calculation can be played. The settings of all
 * three calculations exist side by side, whichever one `calc` names.
 */
import { clamp, range, sum } from 'es-toolkit'
import { rowCounts } from '@/questions/formulas/rowLengths'
import type { DivisCfg } from '@/questions/generators/divis'
import type { SettopicParams } from '@/questions/generators/getExerciseQa'
import type { MultiCfg } from '@/questions/generators/multi'
import { firstRowBounds } from '@/questions/generators/plmin/firstRowBounds'
import type { PlminCfg } from '@/questions/generators/plmin/plminCfg'
import { toast } from '@/utils/toast'

/**
 * The two added fields are the bounds of `fdigits`. They are derived by `keepFirstRow` and stored
 * so that the form can read them.
 */
export interface Sums extends Required<Omit<PlminCfg, 'minusStrokes' | 'formulasIndex'>> {
  minfdigits: number
  maxfdigits: number
}
export type Products = Required<MultiCfg>
export type Quotients = Required<Omit<DivisCfg, 'nengshou'>>

/** The settings of all calculations; `calc` names the one to play. */
export interface Topic extends SettopicParams {
  plmin: Sums
  multi: Products
  divis: Quotients
}

interface Start {
  calc: Topic['calc']
  /** Rows of two digits. */
  rows: number
  longest?: number
  /** Digits of the first factor. */
  factor?: number
}

/**
 * A new object for each call, so that two operands never share their digits. Decimals are text, as
 * in the options of `DECIMALS`.
 */
const operand = (digits = 1) => ({ digits, frac: '0' })
const factor = () => ({ ...operand(), value: 1 })

/**
 * Builds new records every time. With `longest` 12 and `rows` 2, `plmin.digits` runs from `digit1`
 * to `digit12`, all 0 except `digit2`, which is 2.
 */
export const freshTopic = ({ calc, rows, longest = 12, factor: first = 1 }: Start): Topic => ({
  calc,
  plmin: {
    mode: 'plus',
    digits: Object.fromEntries(
      range(1, longest + 1).map((length) => [`digit${length}`, length === 2 ? rows : 0]),
    ),
    fdigits: 0,
    minfdigits: 0,
    maxfdigits: 8,
    frac: { mode: '0', digits: { digit1: 0, digit2: 0 } },
  },
  multi: {
    mode: 'diy',
    diy: { multiplicand: operand(first), multiplier: operand(), isMultiSwitch: false },
    onetick: { mode: 'multiplicand', multiplicand: factor(), multiplier: factor() },
    repeat: { mindigits: 1, maxdigits: 1, strokes: 3, frac: '0' },
  },
  divis: {
    mode: 'diy1',
    diy1: {
      dividend: operand(2),
      divisor: operand(),
      quotient: 'divisible',
      visibleType: 'frac',
    },
    diy2: { divisor: operand(), quotient: operand() },
    onetick: { dividend: operand(), divisor: 1 },
    guessfisrtquotient: { dividend: { digits: 1 }, divisor: { digits: 1, first1: false } },
  },
})

/** In 连减 the first number has room for all rows that are no longer than `longest`. */
export function keepFirstRow(sums: Sums, longest?: number) {
  const { min, max } = firstRowBounds(sums, longest)
  // Changes the record it is given. With bounds 3 and 8, an `fdigits` of 0 becomes 3, 1e9 becomes
  // 8, and 5 stays.
  Object.assign(sums, { minfdigits: min, maxfdigits: max, fdigits: clamp(sums.fdigits, min, max) })
}

function refusal({ calc, plmin, divis }: Topic) {
  if (calc === '乘算') return undefined
  if (calc !== '除算') {
    return sum(rowCounts(plmin.digits)) > 0 ? undefined : '不能生成零个n位数，请重新配置'
  }
  const { dividend, divisor, quotient } = divis.diy1
  if (quotient !== 'divisible') return undefined
  // Compared as numbers, so that '1' and 1 count as equal.
  if (Number(dividend.frac) !== Number(divisor.frac)) {
    return '商除得尽必须让除算小数位数必须等于被除算小数位数'
  }
  // Equal lengths pass; 2 digits divided by 3 are refused.
  return dividend.digits < divisor.digits ? '除数大于被除数，不能生成出得尽的数' : undefined
}

/** Whether the settings allow questions. Warns where they don't. */
export function allowsQuestions(settings: Topic) {
  const reason = refusal(settings)
  if (reason) toast('warning', reason)
  return !reason
}
