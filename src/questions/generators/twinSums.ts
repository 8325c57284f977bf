import { countBy } from 'es-toolkit'
import type { Qa } from '../types/qa'
import { randomNumBoth } from '@/utils/random'
import { genPlmin } from './plmin/plmin'

/** Sums for two heads at once: `strokes` rows of `min` to `max` digits, `mode` decimals. */
export interface TwinsOptions {
  min: number
  max: number
  strokes: number
  mode: string
}

/** Both streams, and all questions, have as many rows of each length. */
export function genTwinsQa(options: TwinsOptions, numberOfQuestion = 0): Partial<Qa> {
  const { min, max, strokes, mode } = options
  const lengths = Array.from({ length: strokes }, () => randomNumBoth(min, max))
  const digits = countBy(lengths, (length): `digit${number}` => `digit${length}`)
  const cfg = { mode: 'plmin', digits, frac: { mode } } as const
  const { questions, answers } = genPlmin(cfg, numberOfQuestion)
  const { questions: questions1, answers: answers1 } = genPlmin(cfg, numberOfQuestion)
  return { questions, answers, questions1, answers1 }
}
