import type { Lesson } from './lessons'
import { digitAt, possible } from './turns'

/**
 * Chooses the sign that all rods under the row have moves for; of two such signs one is drawn. The
 * row is no longer than the running result.
 */
export function rowSign(lesson: Lesson, length: number, result: number): 1 | -1 {
  const { availableNumbers, excluded, mainFormulas } = lesson
  let addends = 0
  let subtrahends = 0
  let mustTake = false
  let canTake = true
  // From the left: a row can't begin with 0, so the first rod has the last word.
  for (let place = length - 1; place >= 0; place -= 1) {
    const rod = digitAt(result, place) ?? 0
    const above = digitAt(result, place + 1)
    const entry = availableNumbers[rod]
    if (!entry) continue
    const p = possible(entry, { rod, above, symb: 1 }, excluded).length
    const n = possible(entry, { rod, above, symb: -1 }, excluded).length
    if (place === length - 1 && (p === 0 || n === 0)) return p === 0 ? -1 : 1
    if (p === 0) mustTake = true
    if (n === 0) canTake = false
    addends += p
    subtrahends += n
  }
  if (mustTake) return -1
  if (!canTake) return 1
  const usual = mainFormulas.cfg?.symbol === -1 ? 0.5 : 0.7
  return Math.random() < (subtrahends > 1.5 * addends ? 0.3 : usual) ? 1 : -1
}
