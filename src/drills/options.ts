import { range } from 'es-toolkit'
import type { Option } from '@/components/form/field'

/** Options that are stored by their number, from 1. */
export const numbered = (...labels: string[]): Option[] =>
  labels.map((label, index) => ({ label, value: index + 1 }))

/** Options that are stored by their label. */
export const named = (...labels: string[]): Option[] =>
  labels.map((label) => ({ label, value: label }))

/** A list of digits, stored as texts. */
export const digitTicks = (isTab: boolean, digits = '123456789') =>
  ({
    type: 'ticks',
    all: true,
    options: [...digits].map((digit): Option => ({ label: digit, value: digit })),
    look: isTab ? 'chips' : 'boxes',
  }) as const

/* What is stored as false and true. */

export const NO_OR_YES: readonly Option[] = [
  { label: '否', value: false },
  { label: '是', value: true },
]

export const LEVELS: readonly Option[] = [
  { label: '基础', value: false },
  { label: '进阶', value: true },
]

/** In which order a question has its rows. */
export const MULTI_SORT = numbered('随机排序', '首笔最大', '档数升序', '档数降序')

/** The common settings that most drills leave to the user. */
export const ASKED = ['gameType', 'numberOfQuestion', 'duration'] as const

interface CountRules {
  min: number
  max: number
  typed?: boolean
  longest?: number
}

/** How many rows of each length a question has, in `digits`. */
export const rowCountFields = ({ longest = 12, ...rules }: CountRules) =>
  range(1, longest + 1).map((length) => ({
    ...rules,
    type: 'number' as const,
    at: `digits.digit${length}` as const,
    label: `${length}位`,
    unit: '笔',
  }))

/** How many numbers of each length a question has, in the record on a path. */
export const numberCountFields = <At extends string>(
  at: At,
  { longest = 12, ...rules }: CountRules,
) =>
  range(1, longest + 1).map((length) => ({
    ...rules,
    type: 'number' as const,
    at: `${at}.digit${length}` as const,
    unit: `个${length}位数`,
  }))
