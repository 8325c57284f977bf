import { drawQuestions, type Ticked } from '../formulas/drawQuestions'
import type { DrillApi } from './drillApis'
import type { FormulasV2Params } from './formulasV2Params'

/** The body of a drill whose questions the device makes. */
interface DeviceBody extends Pick<
  FormulasV2Params,
  'digits' | 'strokes' | 'sameNum' | 'order' | 'tags' | 'selectedGroup' | 'formulasBaseGroup'
> {
  number: number
  /** The length of every row; without any, `strokes` rows of `digits` digits. */
  param2?: number[]
}

/** Groups in which a row may repeat one digit. */
const SAME_DIGIT_GROUPS = [
  '直加直减',
  '5的组合',
  '10的组合',
  '6~9的组合',
  '5的分解',
  '10的分解',
  '6~9的分解',
]

/** The chosen formulas, or those of each chosen group. */
function tickedOf({ selectedGroup, tags, formulasBaseGroup }: DeviceBody): Ticked[] {
  return tags.map(({ name, label: code }) => {
    if (selectedGroup.name !== '综合口诀') return { name, formulas: [name] }
    const found = formulasBaseGroup.find(({ label }) => label[0] === code)
    if (!found?.group) throw new Error('口诀分组不存在')
    return { name, formulas: found.group.map((formula) => formula.name) }
  })
}

function drawSums(body: DeviceBody) {
  const { number, order, digits, strokes, param2, selectedGroup } = body
  const mayRepeat = digits > 1 && SAME_DIGIT_GROUPS.includes(selectedGroup.name)
  const sameNum = mayRepeat ? body.sameNum : 0
  const target = { order, digits, strokes, param2, sameNum }
  const { made, missing } = drawQuestions(number, tickedOf(body), target)
  return { items: made.map(({ questions }) => ({ list: questions })), missing }
}

/** Stands in for a request to the question generator. */
export const genQAFromFormulas: DrillApi = async (body) => drawSums(body as unknown as DeviceBody)
