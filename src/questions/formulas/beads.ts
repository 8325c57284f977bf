/**
 * How the beads of one rod add or take a digit: "direct" moves them one way only; "five" needs the
 * upper bead's complement, "ten" a carry or borrow with a direct move back, "sixToNine" both.
 */
export type Technique = 'direct' | 'five' | 'ten' | 'sixToNine'

const upper = (digit: number) => (digit >= 5 ? 1 : 0)
const lower = (digit: number) => digit % 5

function isDirect(digit: number, change: number) {
  const end = digit + change
  return (upper(end) - upper(digit)) * change >= 0 && (lower(end) - lower(digit)) * change >= 0
}

/** The technique for a change of -9 to 9, but not 0, on a rod that shows `digit`. */
export function techniqueOf(digit: number, change: number): Technique {
  const end = digit + change
  if (end >= 0 && end <= 9) return isDirect(digit, change) ? 'direct' : 'five'
  return isDirect(digit, change - 10 * Math.sign(change)) ? 'ten' : 'sixToNine'
}
