import { range, without } from 'es-toolkit'
import { Refusal } from '../../web/http'

/** What can't be met, in words for the user. */
export const refuse = (sentence: string) => new Refusal('1', sentence)

/** Milliseconds for all questions of a call: nobody else is answered meanwhile. */
const LIMIT = 5000
/**
 * Draws so many items, for which the cases take turns. A case that has given nothing in so many
 * `draws` leaves it to the others; `sentence` refuses when none is left.
 */
export function inTurns<Case, Made>(
  count: number,
  cases: readonly Case[],
  draw: (one: Case, deadline: number) => Made | undefined,
  sentence: string,
  draws = 3000,
): Made[] {
  const deadline = performance.now() + LIMIT
  let open = [...cases]
  return range(count).map((turn) => {
    while (open.length > 0) {
      const one = open[turn % open.length]
      for (let drawn = 0; drawn < draws; drawn += 1) {
        if (performance.now() > deadline) throw refuse('出题时间过长，请减少题数或笔数')
        const made = draw(one, deadline)
        if (made !== undefined) return made
      }
      open = without(open, one)
    }
    throw refuse(sentence)
  })
}
