import type { RowCounts } from '../formulas/rowLengths'

/** A group of bead formulas, as the setup screens offer it. */
export interface FormulaGroup {
  name: string
  /** One code, such as "5p". */
  label: string[]
  /** Its formulas; a group that can only be chosen whole has none. */
  group: { name: string; name2: string; label: string }[]
}

/** A chosen formula. A group chosen whole stands in all four fields. */
export interface FormulaTag {
  parentName: string
  parentLabel: string
  name: string
  label: string
}

/** Settings of the formula drill. */
export interface FormulasV2Params {
  /** "new" asks the question generator, "old" makes the questions on the device. */
  formulaType: 'new' | 'old'
  /** The teaching order, from 0. */
  order: number
  formulasBaseGroup: FormulaGroup[]
  selectedGroup: FormulaGroup
  tags: FormulaTag[]
  /** 0: `digits` and `strokes` give the rows; 1: `param2` counts them by length. */
  index: 0 | 1
  digits: number
  strokes: number
  param2: RowCounts
  multiSort: number
  advance: boolean
  contrast: boolean
  /** 1: every row repeats one digit. */
  sameNum: number
}
