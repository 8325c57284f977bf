/*
 * Puts the groups of bead formulas into teaching sequences, from which `rulesOf` makes the flat
 * list that gives each formula its place. Most sequences differ in the order of the complements or
 * in their wording; the last two also rename, reverse or split groups. Callers choose a sequence
 * by its index, so entries can't be moved freely.
 */
import { complementGroup, directGroup, twoRodGroups, type ComplementType } from './groups'
import type { FormulasGroup, FormulasRule } from './rules'

type Order = readonly FormulasGroup[]

const additionsFirst: ComplementType[] = ['t5', 't10', 't69', 'b5', 'b10', 'b69']
const alternating: ComplementType[] = ['t5', 'b5', 't10', 'b10', 't69', 'b69']

/**
 * The engine takes places above 37 for formulas over two rods, so these groups must stay last,
 * with 37 formulas before them.
 */
const inOrder = (complements: readonly FormulasGroup[]): Order => [
  directGroup,
  ...complements,
  ...twoRodGroups,
]
const taught = (types: readonly ComplementType[], wording: 0 | 1 | 2) =>
  inOrder(types.map((type) => complementGroup(type, wording)))

/** A group under another name, with all or some of its formulas. */
const renamed = (
  type: ComplementType,
  name: string,
  choose = (formulas: readonly FormulasRule[]) => formulas,
): FormulasGroup => {
  const group = complementGroup(type, 0)
  // The spread leaves the original group as it was; the label stays the same under the new name.
  return { ...group, name, formulas: choose(group.formulas) }
}
/**
 * Copied first, since reverse() would turn the group's own array around.
 */
const fromLast = (formulas: readonly FormulasRule[]) => [...formulas].reverse()
const upTo5 = (formulas: readonly FormulasRule[]) => formulas.slice(0, 5)
/**
 * Must cut where `upTo5` does, or a formula would be missing or taught twice and later places
 * would shift.
 */
const from6 = (formulas: readonly FormulasRule[]) => formulas.slice(5)

/** The teaching orders of the bead formulas. Each holds 45 formulas, by place from 1. */
export const formulasOrder: readonly Order[] = [
  taught(additionsFirst, 0),
  taught(alternating, 0),
  taught(alternating, 1),
  taught(additionsFirst, 1),
  taught(alternating, 2),
  taught(additionsFirst, 2),
  inOrder([
    renamed('t10', '好朋友', fromLast),
    renamed('b10', '坏朋友', fromLast),
    renamed('t5', '好兄弟', fromLast),
    renamed('b5', '坏兄弟', fromLast),
    renamed('t69', '好邻居'),
    renamed('b69', '坏邻居'),
  ]),
  inOrder([
    complementGroup('t5', 0),
    renamed('t10', '10的组合(+1~+5)', upTo5),
    complementGroup('b5', 0),
    renamed('b10', '10的分解(-1~-5)', upTo5),
    renamed('t10', '10的组合(+6~+9)', from6),
    complementGroup('t69', 0),
    renamed('b10', '10的分解(-6~-9)', from6),
    complementGroup('b69', 0),
  ]),
]

/** The formulas of a teaching order, from the first taught to the last. */
export const rulesOf = (order: number): readonly FormulasRule[] =>
  formulasOrder[order]?.flatMap(({ formulas }) => formulas) ?? []
