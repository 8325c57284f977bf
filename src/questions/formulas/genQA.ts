import { sum } from 'es-toolkit'
import { rulesOf } from './teachingOrders'
import { NewFormulas } from './newFormulas'
import type { FormulasRule } from './rules'
import { singleRow } from './singleRow'

/** What a question shall be like. */
export interface FormulaTarget {
  /** The teaching order, from 0. */
  order: number
  /** The formula to practise: its place in the teaching order, from 1. */
  formulasTestId: number
  digits: number
  strokes: number
  /** The length of every row; without any, `strokes` rows of `digits` digits. */
  param2?: readonly number[]
  /** 1: every row repeats one digit `digits` times. */
  sameNum: number
}

export interface FormulasQAResult {
  /** Signed rows; none when no question was found. */
  questions: number[]
  sum: number
}

/** Rows that repeat one digit don't practise "-6=-10+4" or later; a formula before it stands in. */
function placeForRepeats(rules: readonly FormulasRule[], place: number): number {
  const minus6 = rules.findIndex(
    ({ cfg, inputF }) => cfg?.formulasType === 'b10' && inputF.some(({ n }) => n.includes(-6)),
  )
  return place > minus6 ? minus6 - 1 : place
}

/** One question for a formula. The search ends at `deadline`, a time of `performance.now()`. */
export function genQA(target: FormulaTarget, deadline?: number): FormulasQAResult {
  const { order, strokes, param2 = [], sameNum } = target
  const hasLengths = param2.length > 0
  const repeats = sameNum && !hasLengths && target.digits >= 1 ? target.digits : 0
  const digits = repeats ? 1 : target.digits
  const rules = rulesOf(order)
  const place = repeats ? placeForRepeats(rules, target.formulasTestId) : target.formulasTestId

  const written = (row: number) =>
    repeats ? Math.sign(row) * Number(String(Math.abs(row)).repeat(repeats)) : row

  if (!hasLengths && strokes < 2) {
    if (strokes < 1) throw new Error('预检程序提示：口数不能为0')
    const row = written(singleRow(place, digits, rules))
    return { questions: [row], sum: row }
  }

  const engine = new NewFormulas(
    order,
    place,
    hasLengths ? { type: 3, param2 } : { type: 1, strokes, digits },
  )
  engine.getQA(deadline)
  const questions = engine.strokeResult.map(({ num }) => written(num))
  return { questions, sum: sum(questions) }
}
