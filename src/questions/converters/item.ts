import { plainText } from '@/utils/decimal'
import type { ExerciseConfig } from '../types/exerciseConfig'
import type { QaInfo } from '../types/qaInfo'

/** A value of a generated item. */
export type Cell = string | number | null | undefined

/** Servers write an optional field that has no value as null or empty; 0 is a value. */
export const isPresent = (cell: Cell) => cell !== undefined && cell !== null && cell !== ''

export const toText = (cell: Cell) => plainText(cell ?? '')

/** A question on its way into a set. Rows of single numbers come without an answer. */
export interface SetQuestion {
  question: string[]
  answer?: string
  info?: QaInfo
}

/** Makes the questions of one generated item: one, none, or the easier and harder of a pair. */
export type ItemConverter<Item> = (item: Item, config: ExerciseConfig) => SetQuestion[]
