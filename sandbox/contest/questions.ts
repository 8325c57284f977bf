/*
 * Makes questions with their answers by running the client's generator on a given source of random
 * numbers, then writes the numbers in the fields that the mode uses. The mode picks an entry of
 * the sources table, and a mode without one is an error. With the same seed and the same order of
 * calls, the same draws come again.
 */
import type { ExerciseMode } from '../../src/questions/types/exerciseConfig'
import { getExerciseQa, type SettopicParams } from '../../src/questions/generators/getExerciseQa'
import type { Exercise } from './exercises'

/** A number from 0 up to, but not, 1. */
export type Random = () => number

const MODULUS = 2 ** 31 - 1

/** The same seed gives the same numbers. */
export function randomFrom(seed: number): Random {
  // The state must stay between 1 and MODULUS - 1, because from 0 it would never move. Seed 5
  // starts at 6, and the first step makes it 289626.
  let state = (seed % (MODULUS - 1)) + 1
  return () => {
    state = (state * 48271) % MODULUS
    return state / MODULUS
  }
}

/** The client's generators draw with `Math.random`, and are done before anyone else can. */
export function drawFrom<Made>(random: Random, make: () => Made): Made {
  // Put back in finally, so that a generator that throws does not leave the replacement behind.
  // What is made must be done on return: later draws of a promise would use the usual source.
  const usual = Math.random
  Math.random = random
  try {
    return make()
  } finally {
    Math.random = usual
  }
}

export interface Item {
  /** The question, as its source writes it. */
  content: object
  answer: string
}

interface Source {
  /** The calculation; numbers to write have none. */
  params?: SettopicParams
  write(numbers: number[], answer: string): object
}

const whole = (digits: number) => ({ digits, frac: '0' })

const sources: Partial<Record<ExerciseMode, Source>> = {
  basic: { write: ([number]) => ({ number }) },
  plminus: {
    params: { calc: '加减算', plmin: { mode: 'com', digits: { digit1: 2, digit2: 2 } } },
    write: (list) => ({ list }),
  },
  multidrill: {
    params: {
      calc: '乘算',
      multi: { mode: 'diy', diy: { multiplicand: whole(2), multiplier: whole(1) } },
    },
    write: ([multiplier, multiplicand], answer) => ({
      multiplier,
      multiplicand,
      product: answer,
      answer,
    }),
  },
  dividedrill: {
    params: {
      calc: '除算',
      divis: { mode: 'diy2', diy2: { divisor: whole(1), quotient: whole(2) } },
    },
    write: ([dividend, divisor], quotient) => ({ dividend, divisor, quotient }),
  },
}

/** The questions of one exercise. */
export function makeItems(
  { exerciseMode, calcType, options: { min, max } }: Exercise,
  count: number,
  random: Random,
): Item[] {
  const source = sources[exerciseMode]
  if (!source) throw new Error(`Nothing makes questions of the kind ${exerciseMode}`)
  const { params, write } = source
  const { questions, answers } = drawFrom(random, () =>
    getExerciseQa({
      exerciseMode: params ? 'settopic' : 'basic',
      calcType,
      params,
      options: { min, max },
      numberOfQuestion: count,
    }),
  )
  return questions.map((rows, index) => {
    // Number cannot read a row such as x7 or ÷7, so the sign goes first. A minus stays and makes
    // the number negative.
    const numbers = rows.map((row) => Number(row.replace(/[x÷]/, '')))
    return { content: write(numbers, answers[index]), answer: answers[index] }
  })
}
