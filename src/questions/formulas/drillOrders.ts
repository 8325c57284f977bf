import { formulasOrder as allOrders } from './teachingOrders'
import { directGroup } from './groups'
import type { FormulasGroup, FormulasRule } from './rules'

/** The teaching orders of the formula drill; an order's formulas stand where the engine has them. */
export const formulasOrder = allOrders.slice(0, 6)

/** Only the remote generator knows how to practise these. */
const byRequest = ['+6', '+7', '+8', '+9', '-6', '-7', '-8', '-9'].map((name): FormulasRule => ({
  name,
  name2: name,
  label: name,
  rank: 1,
  inputF: [],
}))
const directGroup2: FormulasGroup = {
  ...directGroup,
  formulas: [...directGroup.formulas.slice(0, 2), ...byRequest],
}

/** The same orders for questions of the remote generator, which takes the direct moves singly. */
export const formulasOrder2 = formulasOrder.map(([, ...others]) => [directGroup2, ...others])
