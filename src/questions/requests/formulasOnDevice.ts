import { drawQuestions } from '../formulas/drawQuestions'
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

/** Names of the chosen formulas. Chosen groups give a list each, since each is drawn as often. */
function choicesOf({ selectedGroup, tags, formulasBaseGroup }: DeviceBody): string[][] {
  if (selectedGroup.name !== '综合口诀') return [tags.map(({ name }) => name)]
  return tags.map((tag) => {
    const found = formulasBaseGroup.find(({ label }) => label[0] === tag.label)
    if (!found?.group) throw new Error('口诀分组不存在')
    return found.group.map(({ name }) => name)
  })
}

function drawSums(body: DeviceBody) {
  const { number, order, digits, strokes, param2, selectedGroup } = body
  const mayRepeat = digits > 1 && SAME_DIGIT_GROUPS.includes(selectedGroup.name)
  const sameNum = mayRepeat ? body.sameNum : 0
  const target = { order, digits, strokes, param2, sameNum }
  return drawQuestions(number, choicesOf(body), target).map(({ questions }) => ({
    list: questions,
  }))
}

/** Stands in for a request to the question generator. */
export const genQAFromFormulas: DrillApi = async (body) => ({
  items: drawSums(body as unknown as DeviceBody),
})
