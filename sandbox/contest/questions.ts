import type { ExerciseMode, ExerciseOptions } from '../../src/utils/exercise/exerciseConfig'
import type { Exercise } from './exercises'

/** A number from 0 up to, but not, 1. */
export type Random = () => number

const MODULUS = 2 ** 31 - 1

/** The same seed gives the same numbers. */
export function randomFrom(seed: number): Random {
  let state = (seed % (MODULUS - 1)) + 1
  return () => {
    state = (state * 48271) % MODULUS
    return state / MODULUS
  }
}

export interface Item {
  /** The question, as its source writes it. */
  content: object
  answer: string
}

/** A whole number between two bounds, both included. */
type Draw = (min: number, max: number) => number

const ROWS = 4

const makers: Partial<Record<ExerciseMode, (draw: Draw, options: ExerciseOptions) => Item>> = {
  basic(draw, { min, max }) {
    const digits = draw(Number(min), Number(max))
    const number = draw(10 ** (digits - 1), 10 ** digits - 1)
    return { content: { number }, answer: String(number) }
  },
  plminus(draw) {
    const list: number[] = []
    let sum = 0
    while (list.length < ROWS) {
      const number = draw(1, 99)
      const row = number <= sum && draw(0, 1) ? -number : number
      list.push(row)
      sum += row
    }
    return { content: { list }, answer: String(sum) }
  },
  multidrill(draw) {
    const [multiplier, multiplicand] = [draw(12, 99), draw(2, 9)]
    const product = multiplier * multiplicand
    return {
      content: { multiplier, multiplicand, product, answer: product },
      answer: String(product),
    }
  },
  dividedrill(draw) {
    const [divisor, quotient] = [draw(2, 9), draw(12, 99)]
    const dividend = divisor * quotient
    return { content: { dividend, divisor, quotient }, answer: String(quotient) }
  },
}

/** The questions of one exercise. */
export function makeItems(
  { exerciseMode, options }: Exercise,
  count: number,
  random: Random,
): Item[] {
  const make = makers[exerciseMode]
  if (!make) throw new Error(`Nothing makes questions of the kind ${exerciseMode}`)
  const draw: Draw = (min, max) => min + Math.floor(random() * (max - min + 1))
  return Array.from({ length: count }, () => make(draw, options))
}
