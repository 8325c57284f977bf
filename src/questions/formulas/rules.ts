import { range } from 'es-toolkit'

/** What a formula does on a rod that shows `d`. */
export interface FiringEntry {
  d: number
  /** Digits that it adds. */
  p: number[]
  /** Digits that it takes, negative. */
  n: number[]
}

type FormulasType =
  't5' | 'b5' | 't10' | 'b10' | 't69' | 'b69' | 't4050' | 'b4050' | 't90100' | 'b90100'

/** A bead formula. Names, short names and labels are stored with exercises and sent to servers. */
export interface FormulasRule {
  name: string
  name2: string
  label: string
  inputF: FiringEntry[]
  /** Direct moves 1, moves over two rods 2, complements 3. */
  rank: number
  /** The formula counts as used only while the next higher rod shows this digit. */
  preNumbers?: number[]
  /** Formulas that spoil a question made for this one. */
  excludedFormulas?: readonly FormulasRule[]
  /** Direct moves have none. */
  cfg?: {
    /** "t" adds and "b" takes: by fives, by tens, by both, or over two rods. */
    formulasType: FormulasType
    symbol: 1 | -1
    /** What a formula over two rods rests on; of the others only those taught before are used. */
    subOrder?: FormulasType
    /** The fewest rows of a question by their length; -1 forbids the length. */
    param1DigitsLimits?: Readonly<Partial<Record<number, number>>>
  }
}

export interface FormulasGroup {
  name: string
  /** One code. */
  label: string[]
  formulas: readonly FormulasRule[]
}

/** Lists the moves of a formula by the digit that the rod shows. */
export const firing = (moves: (digit: number, change: number) => boolean): FiringEntry[] =>
  range(10)
    .map((d) => ({
      d,
      p: range(1, 10).filter((change) => moves(d, change)),
      n: range(-1, -10, -1).filter((change) => moves(d, change)),
    }))
    .filter(({ p, n }) => p.length + n.length > 0)
