import { minBy } from 'es-toolkit'
import { clock } from '@/utils/hiddenTime'

const SHORTEST = 1000
const LONGEST = 3_600_000

/** Something that the server has to take, as it rests on the device. */
export interface Refusable {
  /** How often the server has said no. */
  refusals?: number
}

/** Milliseconds until the server is asked once more about what it has refused so often. */
export const pauseAfter = (refusals: number) => Math.min(SHORTEST * 2 ** (refusals - 1), LONGEST)

/** The pauses grow no longer: by now the server means it. */
export const isRefusedForGood = ({ refusals = 0 }: Refusable) => pauseAfter(refusals) === LONGEST

/**
 * A "no" may come from a busy server, or from one that is being renewed. So what was refused has more
 * turns, behind all else: one thing at a time, the least refused first. What is refused again makes all of
 * them wait, so that even a hundred that never go through load no server.
 */
export function useTurns() {
  let refusedAt = -Infinity

  return {
    /** Of what was refused, the thing to send now; none during a pause. */
    next<Thing extends Refusable>(refused: readonly Thing[]): Thing | undefined {
      const least = minBy(refused, ({ refusals = 0 }) => refusals)
      const isDue = clock() - refusedAt >= pauseAfter(least?.refusals ?? 0)
      return isDue ? least : undefined
    },
    noteRefusal() {
      refusedAt = clock()
    },
    /** Something has changed: the server may say yes now. */
    endPause() {
      refusedAt = -Infinity
    },
  }
}
