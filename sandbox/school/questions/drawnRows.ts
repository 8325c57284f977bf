import { range, sample, shuffle } from 'es-toolkit'
import { smaller, tenTo, total } from './bigNumbers'
import { signedRows, type RowMaker, type Signs, type Turn } from './signedRows'

/** What the rows of a sum shall be like. */
export interface RowsPlan {
  /** The digits of each row before the point. */
  lengths: readonly number[]
  places?: number
  /** 1 in random order, 2 the largest first, 3 the shortest first, 4 the longest first. */
  sort: number
  /** 2 one digit repeated, 3 ends in 0, 4 only 0 between first and last, 5 after the first only 0. */
  shape?: number
  /** All digits come equally often. */
  isEven?: boolean
  /** Where rows carry or borrow as often as they can. */
  carries?: 'everywhere' | 'in the units'
}

/** The values of the digits that are free; the others follow from them or are 0. */
const freeDigits: Readonly<Record<number, (values: bigint[]) => bigint[]>> = {
  2: (values) => [total(values)],
  3: (values) => (values.length > 1 ? values.slice(0, -1) : values),
  4: (values) => (values.length > 2 ? [values[0], values[values.length - 1]] : values),
  5: (values) => values.slice(0, 1),
}

/** Row lengths in the order that was asked for. */
export function inOrder(lengths: readonly number[], sort: number, signs?: Signs): number[] {
  const ascending = lengths.toSorted((one, other) => one - other)
  const rows = sort === 3 ? ascending : sort === 4 ? ascending.reverse() : shuffle(lengths)
  const isFirstLongest = sort === 2 || signs === 'all' || signs === 'most'
  if (!isFirstLongest) return rows
  // Everything is taken from the first row.
  const longest = Math.max(...lengths)
  rows.splice(rows.indexOf(longest), 1)
  return [longest, ...rows]
}

/** The rows of one question; nothing when the draw can't be used. */
export function drawnRows(plan: RowsPlan, signs: Signs): bigint[] | undefined {
  const { places = 0, sort, shape = 1, isEven, carries } = plan
  // A 0 moves no bead: where digits are spread evenly, it comes only if nothing else fits.
  const uses = [isEven ? Infinity : 0, ...Array<number>(9).fill(0)]

  function choose(digits: number[], value: bigint, shown: number, isTaken: boolean): number {
    const carrying = digits.filter((digit) => (isTaken ? digit > shown : digit + shown > 9))
    const isWanted = carries === 'everywhere' || (carries === 'in the units' && value === 1n)
    const offered = isWanted && carrying.length > 0 ? carrying : digits
    const least = Math.min(...offered.map((digit) => uses[digit]))
    const digit = sample(isEven ? offered.filter((each) => uses[each] === least) : offered)
    uses[digit] += 1
    return digit
  }

  let largest: bigint | undefined
  const makerOf = (length: number, index: number): RowMaker => {
    const values = range(length + places).map((place) => tenTo(length + places - 1 - place))
    const free = freeDigits[shape]?.(values) ?? values
    const isFirst = index === 0 && (sort === 2 || signs === 'all' || signs === 'most')
    const largestOf = 9n * total(free)
    return {
      least: free[0],
      most: largestOf,
      draw({ before, isTaken, most = largestOf }: Turn) {
        const limit = largest === undefined ? most : smaller(most, largest)
        let row = 0n
        for (const [place, value] of free.entries()) {
          const highest = Number(smaller((limit - row) / value, 9n))
          const lowest = place > 0 ? 0 : isFirst ? 5 : 1
          const shown = Number(((isTaken ? before - row : before + row) / value) % 10n)
          row += BigInt(choose(range(lowest, highest + 1), value, shown, isTaken)) * value
        }
        if (isFirst && sort === 2) largest = row
        return row
      },
    }
  }
  return signedRows(inOrder(plan.lengths, sort, signs).map(makerOf), signs)
}
