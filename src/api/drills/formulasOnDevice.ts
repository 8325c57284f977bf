import { sample } from 'es-toolkit'
import { toast } from '@/utils/toast'
import type { DrillApi } from './drillApis'
import type { FormulasV2Params, FormulaTag } from './formulasV2Params'

/** The body of a drill whose questions the device makes. */
interface DeviceBody extends Pick<
  FormulasV2Params,
  'digits' | 'strokes' | 'sameNum' | 'order' | 'tags' | 'selectedGroup' | 'formulasBaseGroup'
> {
  number: number
  /** The length of every row; without any, `strokes` rows of `digits` digits. */
  param2?: number[]
}

/** What a question shall be like. */
export interface FormulaTarget {
  order: number
  /** The rule to use: its place in the teaching order, from 1. */
  index: number
  digits: number
  strokes: number
  param2?: number[]
  sameNum: number
}

/** The engine that makes sums for a bead formula. */
export interface FormulaEngine {
  /** Names of the rules of a teaching order, from the first taught to the last. */
  rulesOf(order: number): readonly string[]
  /** One attempt at a question; it throws when it finds none. */
  genQA(target: FormulaTarget): { questions: number[]; sum: number }
}

const ATTEMPTS = 10
/** Questions without use, one after the other, before the drill gives up. */
const MAX_DROPPED = 20
const GIVEN_UP = '出题失败超过次数限制'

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

/** The rules that the next question may use; with all groups on offer, those of one chosen group. */
function namesOf({ selectedGroup, tags, formulasBaseGroup }: DeviceBody) {
  if (selectedGroup.name !== '综合口诀') return tags.map(({ name }) => name)
  const chosen: FormulaTag | undefined = sample(tags)
  const found = formulasBaseGroup.find(({ label }) => label[0] === chosen?.label)
  if (!found?.group) throw new Error('口诀分组不存在')
  return found.group.map(({ name }) => name)
}

function genQAFromFormulas(names: string[], body: DeviceBody, engine: FormulaEngine) {
  const { order, digits, strokes, param2, selectedGroup } = body
  const index = engine.rulesOf(order).indexOf(sample(names)) + 1
  if (index === 0) throw new Error('找不到DeepOrder')

  // Rows of given lengths never repeat their digits, whatever the form still holds.
  const repeats = !param2?.length && digits > 1 && SAME_DIGIT_GROUPS.includes(selectedGroup.name)
  const target = { order, index, digits, strokes, param2, sameNum: repeats ? body.sameNum : 0 }

  for (let attempt = 1; attempt <= ATTEMPTS; attempt += 1) {
    try {
      return engine.genQA(target)
    } catch (error) {
      // Settings that can't be met: another attempt would fail the same way.
      if (String(error).includes('预检程序提示')) throw error
      console.warn('No question for the formula', error)
    }
  }
  throw new Error(GIVEN_UP)
}

function drawSums(body: DeviceBody, engine: FormulaEngine) {
  const items: { list: number[] }[] = []
  let dropped = 0
  while (items.length < body.number) {
    const { questions, sum } = genQAFromFormulas(namesOf(body), body, engine)
    if (questions.length > 0 && sum) {
      items.push({ list: questions })
      dropped = 0
    } else {
      dropped += 1
      if (dropped === MAX_DROPPED) throw new Error(GIVEN_UP)
    }
  }
  return items
}

/** Stands in for a request to the question generator. */
export const drawFormulaSums =
  (engine: FormulaEngine): DrillApi =>
  async (body) => {
    try {
      return { items: drawSums(body as unknown as DeviceBody, engine) }
    } catch (error) {
      toast('error', error instanceof Error ? error.message : String(error))
      throw error
    }
  }
