import { getStrokeMinusSetting } from '../../../src/questions/generators/plmin/plminCfg'
import { smaller, total } from './bigNumbers'
import { refuse } from './inTurns'

/** Which rows are subtracted: none, some, all but the first, or whatever leaves a result. */
export type Signs = 'none' | 'some' | 'all' | 'most'

/** Where a row comes in. */
export interface Turn {
  /** The result of the rows before it. */
  before: bigint
  isTaken: boolean
  /** No larger number can be taken. */
  most?: bigint
}

export interface RowMaker {
  least: bigint
  most: bigint
  draw(turn: Turn): bigint
}

/** By a question's kind: all kinds in turn, sums, differences, sums and differences. */
export const signsByType: Readonly<Record<number, readonly Signs[]>> = {
  1: ['none', 'some'],
  2: ['none'],
  3: ['all'],
  4: ['some'],
}

/** Rows whose result stays above 0 all the way; nothing when the draw has left no room for that. */
export function signedRows(makers: readonly RowMaker[], signs: Signs): bigint[] | undefined {
  const count = makers.length
  if (count < 2 && signs !== 'none') return undefined

  let quota = signs === 'some' ? Math.max(getStrokeMinusSetting(count), 1) : 0
  /** What the rows still to be taken need at least. */
  let reserve = signs === 'all' ? total(makers.slice(1).map(({ least }) => least)) : 0n
  if (signs === 'all' && makers[0].most <= reserve) throw refuse('首笔不够减，请减少笔数')
  let before = 0n
  const rows: bigint[] = []
  for (const [index, { least, draw }] of makers.entries()) {
    const canTake = index > 0 && before > least
    const isTaken =
      signs === 'all'
        ? index > 0
        : canTake && (signs === 'most' || Math.random() < quota / (count - index))
    if (!isTaken) {
      rows.push(draw({ before, isTaken }))
    } else {
      quota -= 1
      if (signs === 'all') reserve -= least
      const room = before - reserve - least - 1n
      if (room < 0n) return undefined
      // Of many rows the first must not use up the room of the others.
      const share = signs === 'all' ? smaller(room, (room * 2n) / BigInt(count - index)) : room
      rows.push(-draw({ before, isTaken, most: least + share }))
    }
    before += rows[index]
  }
  // Where long rows come late, fewer can be taken than usual.
  return signs === 'some' && rows.every((row) => row >= 0n) ? undefined : rows
}
