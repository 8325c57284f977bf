import type { GroupCalls } from '../calls'
import { mixedQuotients } from './decimalQuotients'
import { formulaSums } from './formulaSums'
import { refuse } from './inTurns'
import { levelSet } from './levelSet'
import { mixedMoves } from './mixedMoves'
import * as products from './products'
import * as quotients from './quotients'
import { carryingSums, decimalSums, growingSums, mixedSums, repeatedNumbers } from './sums'

/** Questions at once; two streams of a long practice need fewer. */
const MOST = 2000

type LevelBody = { modecfgParams?: { numberOfQuestion?: unknown } }
type Make = (body: never) => unknown[]

/** Checks the count that is asked for, and hands on why a generator makes no questions. */
const answering =
  (make: Make, countOf: (body: never) => unknown) =>
  ({ body }: { body: unknown }) => {
    const count = Number(countOf(body as never))
    if (!(Number.isInteger(count) && count > 0 && count <= MOST)) throw refuse('题数有误')
    try {
      return make(body as never)
    } catch (error) {
      // The app's own generators fail with a sentence for the user; anything else is a fault.
      if (error instanceof Error && error.constructor === Error) throw refuse(error.message)
      throw error
    }
  }

/** The drills of one family: the field with the count asked for, and that of the reply's items. */
const family = (count: string, items: string, drills: Record<string, Make>) =>
  Object.entries(drills).map(([path, make]) => {
    const answer = answering(make, (body: Record<string, unknown> | undefined) => body?.[count])
    return [path, (call: { body: unknown }) => ({ [items]: answer(call), statistics: [] })] as const
  })

const drills = [
  ...family('number', 'process', {
    '/addSubtract/comprehensive': mixedSums,
    '/addSubtract/smallTraining': decimalSums,
    '/addSubtract/easyWrongMix': carryingSums,
    '/addSubtract/easyMixBeads': mixedMoves,
    '/addSubtract/increaseSpeed': growingSums,
    '/addSubtract/fixedLoop': repeatedNumbers,
    '/addSubtract/algorithm': formulaSums,
  }),
  ...family('totalCount', 'list', {
    '/testMultiplication/jiujiuFormula': products.tableProducts,
    '/testMultiplication/dislocationAdd': products.staggeredProducts,
    '/testMultiplication/oneMultipliTwo': products.shortProducts,
    '/testMultiplication/placeMultipli': products.productsByLength,
    '/testMultiplication/synthesisMultipli': products.mixedProducts,
    '/testMultiplication/behindMultipli': products.carriedProducts,
  }),
  ...family('question_count', 'topic', {
    '/division/generate_questions': quotients.filledQuotients,
    '/division/fill_in_remainder': quotients.filledWithRemainder,
    '/division/generate_appraiser': quotients.estimatedQuotients,
  }),
  ...family('question_count', 'top_ic', {
    '/division/dislocation_subtraction': quotients.staggeredQuotients,
    '/division/one_digit_division': quotients.shortQuotients,
    '/division/multi_digit_division': quotients.longQuotients,
    '/division/remainder_division': quotients.quotientsWithRemainder,
    '/division/generate_division_questions': mixedQuotients,
  }),
  [
    '/core/gen',
    answering(levelSet, (body?: LevelBody) => body?.modecfgParams?.numberOfQuestion),
  ] as const,
]

/** The calls of the question generator and of its level-set service. */
export const questionCalls = (prefix: string): GroupCalls => ({
  signedIn: Object.fromEntries(drills.map(([path, answer]) => [`POST ${prefix}${path}`, answer])),
})
