import { difference, sample } from 'es-toolkit'
import type { ExerciseOptions } from '../types/modeOptions'
import { rndNum } from '@/utils/random'
import { madeSet, type MadeQuestion, type MadeSet } from './madeSet'
import { makeEach } from './untilFound'

const DIGITS = [...'123456789']

/** The single digits given of late, whatever the exercise. All nine come before one returns. */
let storeValueList: string[] = []

function nextSingleDigit(): string {
  if (storeValueList.length === DIGITS.length) storeValueList = []
  const digit = sample(difference(DIGITS, storeValueList))
  storeValueList.push(digit)
  return digit
}

/** A count of digits; settings may hold texts, and what is no number counts as 1. */
function toLength(bound: unknown): number {
  const length = parseInt(String(bound), 10)
  return Number.isNaN(length) ? 1 : length
}

/** Single numbers of `min` to `max` digits. A number without digits is left out. */
export function genBasicQa(options: ExerciseOptions, numberOfQuestion = 0): MadeSet {
  const [min, max] = [toLength(options.min), toLength(options.max)]
  const made = makeEach(numberOfQuestion, (): MadeQuestion => {
    if (min === 1 && max === 1) {
      const digit = nextSingleDigit()
      return { q: [digit], a: digit }
    }
    storeValueList = []
    const number = rndNum(max, min)
    return { q: [number], a: number }
  })
  return madeSet(made.filter(({ a }) => a !== ''))
}
