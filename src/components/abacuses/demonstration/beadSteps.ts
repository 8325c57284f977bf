import { parseValue } from './rodPattern'

export interface RodTarget {
  /** The rod, 0 the leftmost. */
  digit: number
  /** The digit that it goes to. */
  num: number
}

/** What one digit of a number does to the abacus. */
export interface BeadStep extends RodTarget {
  /** The digit is set, "bs", or taken on its own rod, "bw", or with a carry or borrow, "jt". */
  digitType: 'bs' | 'bw' | 'jt'
  /** The higher rods that a carry or borrow changes, the nearest first. */
  pdList: RodTarget[]
  /** The number that the digit belongs to, with its sign. */
  currVal: string
}

/** Sets the first number. */
export const setSteps = (rods: readonly number[], currVal: string): BeadStep[] =>
  parseValue(currVal)
    .map((num, digit): BeadStep => ({ digit, num, digitType: 'bs', pdList: [], currVal }))
    .filter(({ digit, num }) => num !== rods[digit])

/**
 * Adds a number with "+" to what the rods show, or takes one with "-" away, from the highest rod
 * down. A carry or borrow meets the higher rods as they stand at that moment.
 */
export function plusMinusSteps(rods: readonly number[], currVal: string): BeadStep[] {
  const sign = currVal.startsWith('-') ? -1 : 1
  const now = [...rods]

  /** Returns whether the rod passes a carry or borrow on. */
  function change(digit: number, by: number): boolean {
    const sum = now[digit] + sign * by
    now[digit] = (sum + 10) % 10
    return sum !== now[digit]
  }

  function step(operand: number, digit: number): BeadStep {
    const pdList: RodTarget[] = []
    let passesOn = change(digit, operand)
    const digitType = passesOn ? 'jt' : 'bw'
    const num = now[digit]
    for (let rod = digit - 1; passesOn; rod -= 1) {
      passesOn = change(rod, 1)
      pdList.push({ digit: rod, num: now[rod] })
    }
    return { digit, num, digitType, pdList, currVal }
  }

  return parseValue(currVal.slice(1))
    .map(step)
    .filter(({ digit, num }) => num !== rods[digit])
}
