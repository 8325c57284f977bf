import { range, sample } from 'es-toolkit'
import { techniqueOf, type Technique } from '../../../src/questions/formulas/beads'
import type { easyWrongMix } from '../../../src/questions/requests/plminusV2'
import type { BodyOf } from './bodyOf'
import { inTurns, refuse } from './inTurns'

interface Mix {
  symbol: 1 | -1
  techniques: readonly Technique[]
}

/** Moves that are easily confused, by the code of their combination. */
const mixes: Readonly<Record<number, Mix>> = {
  1: { symbol: 1, techniques: ['five', 'sixToNine'] },
  2: { symbol: 1, techniques: ['five', 'ten'] },
  3: { symbol: 1, techniques: ['ten', 'sixToNine'] },
  4: { symbol: -1, techniques: ['five', 'sixToNine'] },
  5: { symbol: -1, techniques: ['five', 'ten'] },
  6: { symbol: -1, techniques: ['ten', 'sixToNine'] },
  7: { symbol: 1, techniques: ['ten'] },
  8: { symbol: -1, techniques: ['ten'] },
}

/** The rows that need a technique where `before` stands on the abacus. */
const rowsFor = (before: number, symbol: 1 | -1, technique: Technique) =>
  range(1, 10)
    .map((digit) => digit * symbol)
    .filter((row) => before + row > 0 && techniqueOf(before % 10, row) === technique)

/** "易混动珠": after the first number, every row needs one of the chosen moves. */
export function mixedMoves({
  number,
  strokes_num,
  groups_and,
}: BodyOf<typeof easyWrongMix, 'groups_and'>) {
  const chosen = groups_and.map((code) => mixes[code])
  if (chosen.length === 0) throw refuse('请选择组合')

  // With one move a question has one technique of its combination, else they follow each other.
  const cases = chosen.flatMap(({ symbol, techniques }) =>
    techniques.map((_, first) => ({
      symbol,
      techniques: range(strokes_num - 1).map(
        (move) => techniques[(first + move) % techniques.length],
      ),
    })),
  )
  const draw = ({ symbol, techniques }: Mix) => {
    const rows = [sample(range(1, symbol > 0 ? 10 : 10 * strokes_num))]
    let result = rows[0]
    for (const technique of techniques) {
      const row = sample(rowsFor(result, symbol, technique))
      if (row === undefined) return undefined
      rows.push(row)
      result += row
    }
    return { list: rows.map(String) }
  }
  return inTurns(number, cases, draw, '所选组合出不了题，请调整设置')
}
