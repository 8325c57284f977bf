import { Refusal } from '../../web/http'
import { formulaSums } from './formulaSums'
import { refuse } from './inTurns'
import { mixedMoves } from './mixedMoves'
import * as products from './products'
import { carryingSums, decimalSums, growingSums, mixedSums, repeatedNumbers } from './sums'

/** Questions at once; two streams of a long practice need fewer. */
const MOST = 2000

/** The drills of one family: the field with the count asked for, and that of the reply's items. */
const family = (count: string, items: string, drills: Record<string, (body: never) => unknown[]>) =>
  Object.entries(drills).map(([path, make]) => {
    const answer = ({ body }: { body: unknown }) => {
      const number = Number((body as Record<string, unknown> | undefined)?.[count])
      if (!(Number.isInteger(number) && number > 0 && number <= MOST)) throw refuse('题数有误')
      try {
        return { [items]: make(body as never), statistics: [] }
      } catch (error) {
        // The app's own generators fail with a sentence for the user; anything else is a fault.
        if (error instanceof Refusal || !(error instanceof Error) || error.name !== 'Error')
          throw error
        throw refuse(error.message)
      }
    }
    return [path, answer] as const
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
]

/** The question generator's calls, by address. */
export const questionCalls = (prefix: string) =>
  Object.fromEntries(drills.map(([path, answer]) => [`POST ${prefix}${path}`, answer]))
