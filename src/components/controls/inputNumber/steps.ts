import { Decimal } from 'decimal.js'
import { decimal } from '@/utils/decimal'

export interface StepRules {
  /** A text such as "0.1" counts as its number. */
  step: number | string
  /** Values are multiples of the step. */
  stepStrictly: boolean
  min: number
  max: number
  precision?: number
}

const UP = Decimal.ROUND_HALF_CEIL

const round = (value: Decimal, { precision }: StepRules) =>
  (precision === undefined ? value : value.toDecimalPlaces(precision, UP)).toNumber()

/** Limits a number; the lower bound wins over the upper one. */
const limit = (value: number, { min, max }: StepRules) => Math.max(Math.min(value, max), min)

/** The nearest number that the rules allow. */
export function fit(value: number, rules: StepRules): number {
  const exact = decimal(value)
  const onStep = rules.stepStrictly ? exact.toNearest(decimal(rules.step), UP) : exact
  return limit(round(onStep, rules), rules)
}

/** A typed number, which need not lie on a step. */
export const accept = (value: number, rules: StepRules) =>
  limit(round(decimal(value), rules), rules)

/** The number one step up or down, even if it lies outside the bounds. */
export const neighbour = (value: number, direction: 1 | -1, rules: StepRules) =>
  round(decimal(value).plus(decimal(rules.step).times(direction)), rules)
