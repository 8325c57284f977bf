import { formulasOrder as laterOrders } from './teachingOrders'
import type { FormulasRule } from './rules'

/** The fewest rows by their length, for a formula by its name or else its type; -1 forbids them. */
const limits: Readonly<Partial<Record<string, Record<number, number>>>> = {
  b10: { 1: 3, 2: 2 },
  b69: { 1: 3, 2: 2 },
  t4050: { 1: -1, 2: 2 },
  b4050: { 1: -1, 2: 2 },
  '6~9的分解': { 1: -1, 2: 3 },
  t90100: { 1: -1, 2: 2 },
  b90100: { 1: -1, 2: 3, 3: 2 },
}

function withLimits(rule: FormulasRule): FormulasRule {
  const param1DigitsLimits = limits[rule.name] ?? limits[rule.cfg?.formulasType ?? '']
  return rule.cfg && param1DigitsLimits
    ? { ...rule, cfg: { ...rule.cfg, param1DigitsLimits } }
    : rule
}

/** The first two teaching orders as the first engine had them: it asks for more rows. */
const formulasOrder = laterOrders
  .slice(0, 2)
  .map((order) => order.map((group) => ({ ...group, formulas: group.formulas.map(withLimits) })))

/** The formulas that the first engine takes when it is given none. */
export const formulasConfig = formulasOrder[1].flatMap(({ formulas }) => formulas)
