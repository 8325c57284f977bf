import { groupBy, union } from 'es-toolkit'
import { rulesOf } from './teachingOrders'
import type { FiringEntry, FormulasRule } from './rules'

/** Moves by the digit that the rod shows. */
export type Moves = Readonly<Partial<Record<number, FiringEntry>>>

export function mergeFmsInput(rules: readonly FormulasRule[]): Moves {
  const merged: Partial<Record<number, FiringEntry>> = {}
  for (const { d, p, n } of rules.flatMap(({ inputF }) => inputF)) {
    const known = merged[d]
    merged[d] = { d, p: union(known?.p ?? [], p), n: union(known?.n ?? [], n) }
  }
  return merged
}

/** Moves that count only while the next higher rod shows `above`, if that is given. */
export interface Target {
  moves: Moves
  above?: number
}

const targetOf = (rules: readonly FormulasRule[]): Target => ({
  moves: mergeFmsInput(rules),
  above: rules[0]?.preNumbers?.[0],
})

/** A formula to practise, and what may be used beside it. */
export interface Lesson {
  /** The formulas of the order; for one over two rods, those before its family and itself. */
  formulasSequence: readonly FormulasRule[]
  availableFormulasSequence: readonly FormulasRule[]
  mainFormulas: FormulasRule
  availableNumbers: Moves
  /** The same moves, apart by rank; the highest rank first. */
  availableNumbersRanks: readonly Moves[]
  main: Target
  excluded: Target
}

function newLesson(order: number, place: number): Lesson {
  const rules = rulesOf(order)
  const main = rules[place - 1]
  if (!main) throw new Error('口诀顺序或口诀下标错误')

  const subOrder = main.cfg?.subOrder
  const family = rules.findIndex(({ cfg }) => subOrder && cfg?.formulasType === subOrder)
  const sequence = family < 0 ? rules : [...rules.slice(0, family), main]
  const available = sequence.slice(0, place)
  return {
    formulasSequence: sequence,
    availableFormulasSequence: available,
    mainFormulas: main,
    availableNumbers: mergeFmsInput(available),
    // Whole keys come in ascending order.
    availableNumbersRanks: Object.values(groupBy(available, ({ rank }) => rank))
      .map(mergeFmsInput)
      .reverse(),
    main: targetOf([main]),
    excluded: targetOf(main.excludedFormulas ?? []),
  }
}

const lessons = new Map<string, Lesson>()

/** Kept once worked out, for every question has an engine of its own. */
export function lessonOf(order: number, place: number): Lesson {
  const key = `${order}/${place}`
  const lesson = lessons.get(key) ?? newLesson(order, place)
  lessons.set(key, lesson)
  return lesson
}
