import { drawQuestions } from './drawQuestions'
import { formulasOrder } from './teachingOrders'
import { lengthsOf, rowCounts, type RowCounts } from './rowLengths'
import type { MadeSet } from '../generators/madeSet'
import type { Qa } from '../types/qa'
import { useAppStore } from '@/utils/host'
import { initDigitsParam } from '../generators/freshParams'

/** The group that offers all other groups. */
const ALL_GROUPS = '综合口诀'

/** Settings of a formula exercise. They are stored with homework. */
export interface FormulasParams {
  /** The rows are alike, as in `params1`, or counted by length in `params2`. */
  mode: 'param1' | 'param2'
  formulasGroup: string
  /** Names of formulas; of groups when `formulasGroup` offers these. */
  formulasSelected: string[]
  params1: { digits: number; strokes: number }
  params2: RowCounts
  /** 1: every row repeats one digit. */
  sameNum: number
  /** The teaching order, from 0; without it the user's own. */
  order?: number
}

/** Names of the groups and their formulas in each teaching order. */
export const FormulasOrders = formulasOrder.map((order) =>
  order.map(({ name, formulas }) => ({ name, children: formulas.map((rule) => rule.name) })),
)

/** The user's teaching order, from 0. */
export function getFormulasOrder(): number {
  try {
    const { action_order } = useAppStore().userInfo?.userInfo ?? {}
    const order = Number(action_order) - 1
    if (!FormulasOrders[order]) throw new Error(`action_order: ${action_order}`)
    return order
  } catch (error) {
    console.warn('无法获取口诀下标，默认使用0, 错误', error)
    return 0
  }
}

/** The groups to choose from. */
export function getFormulas(order = getFormulasOrder()) {
  const groups = FormulasOrders[order] ?? []
  return [...groups, { name: ALL_GROUPS, children: groups.map(({ name }) => name) }]
}

export const initFormulasParams = (): FormulasParams => ({
  mode: 'param1',
  formulasGroup: '直加直减',
  formulasSelected: [],
  params1: { digits: 0, strokes: 0 },
  params2: initDigitsParam(),
  sameNum: 0,
  order: getFormulasOrder(),
})

function rowsOf({ mode, params1, params2 }: FormulasParams) {
  if (mode === 'param1') return params1
  return { digits: 0, strokes: 0, param2: lengthsOf(rowCounts(params2, 6)) }
}

/** Questions that practise the chosen formulas. Its errors are meant for the user. */
export function genFormulas(
  params: FormulasParams,
  numberOfQuestions = 0,
): MadeSet & Pick<Qa, 'missing'> {
  const { formulasGroup, formulasSelected, sameNum, order = getFormulasOrder() } = params
  const groups = getFormulas(order)
  const namesIn = (group: string, reason: string) => {
    const found = groups.find(({ name }) => name === group)
    if (!found) throw new Error(reason)
    return found.children
  }
  namesIn(formulasGroup, '找不到口诀类型')
  if (formulasSelected.length === 0) throw new Error('请选择子口诀')

  const ticked = formulasSelected.map((name) => ({
    name,
    formulas: formulasGroup === ALL_GROUPS ? namesIn(name, '口诀分组不存在') : [name],
  }))
  const target = { order, sameNum, ...rowsOf(params) }
  const { made, missing } = drawQuestions(numberOfQuestions, ticked, target)
  return {
    missing,
    questions: made.map(({ questions }) => questions.map(String)),
    answers: made.map(({ sum }) => String(sum)),
  }
}
