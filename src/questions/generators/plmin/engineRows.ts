import { sum } from 'es-toolkit'
import { NewFormulas } from '../../formulas/newFormulas'
import { untilFound } from '../untilFound'

const ORDER = 0
const ALL_FORMULAS = 45
/** From so many rows on hardly any question would pass the tests. */
const LONG = 30

/**
 * Whether rows of these lengths, in this order, let `minus` of them be subtracted: none after
 * another, and none that is longer than all before it can add up to. The engine would find out by
 * trying for long.
 */
function allows(lengths: readonly number[], minus: number): boolean {
  let most = 0
  let taken = 0
  let isTaken = false
  for (const length of lengths) {
    isTaken = !isTaken && most >= 10 ** (length - 1)
    if (isTaken) taken += 1
    most += 10 ** length - 1
  }
  return taken >= minus
}

/**
 * Signed rows that the bead formulas allow. `minus` of them are subtracted, none after another, and
 * the result is never 0 on the way.
 */
export function engineRows(
  counts: readonly number[],
  minus: number,
  formulasIndex = ALL_FORMULAS,
): number[] {
  const isLong = sum(counts) >= LONG
  return untilFound((deadline) => {
    const param = { type: 2, param2: counts } as const
    const engine = new NewFormulas(ORDER, formulasIndex, param, false, -1, minus)
    const lengths = engine.strokeSettings.map(({ digitsQuantity }) => digitsQuantity)
    if (!allows(lengths, minus)) return undefined

    engine.getQA(deadline)
    const rows = engine.strokeResult
    const isGood =
      rows.filter(({ symb }) => symb < 0).length === minus && rows.every(({ result }) => result > 0)
    return rows.length > 0 && (isLong || isGood) ? rows.map(({ num }) => num) : undefined
  })
}
