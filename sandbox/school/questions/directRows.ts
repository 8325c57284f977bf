import { range, sample, shuffle } from 'es-toolkit'
import { techniqueOf } from '../../../src/questions/formulas/beads'

/** Rows that move beads without complements, and in one place at least by `move`. */
export function directRows(lengths: readonly number[], move: number): number[] {
  const rows: number[] = []
  let result = 0
  let isUsed = false
  for (const length of lengths) {
    const changesAt = (place: number, sign: number) => {
      const shown = Math.floor(result / 10 ** place) % 10
      const changes = range(1, 10).map((digit) => digit * sign)
      return changes.filter((change) => techniqueOf(shown, change) === 'direct')
    }
    // There is always one: a rod that takes no more can be taken from.
    const sign = shuffle([1, -1]).find((each) => changesAt(length - 1, each).length > 0)!
    let row = 0
    for (let place = length - 1; place >= 0; place -= 1) {
      const changes = changesAt(place, sign)
      const isWanted = changes.includes(move) && Math.random() < 0.5
      isUsed ||= isWanted
      row = row * 10 + (isWanted ? move : (sample(changes) ?? 0))
    }
    rows.push(row)
    result += row
  }
  return isUsed && result > 0 ? rows : []
}
