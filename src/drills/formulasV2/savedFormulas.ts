import type { FormulasV2Body } from '@/questions/requests/formulasV2'
import type { FormulasV2Params } from '@/questions/requests/formulasV2Params'
import { recordsOf } from '@/utils/recordsOf'
import type { ExerciseRecord } from '../drill'

type NewBody = Extract<FormulasV2Body, { sort: unknown }>
type OldBody = Exclude<FormulasV2Body, NewBody>
/** That of either formula type, as far as it can be trusted. */
type SavedBody = Partial<
  Omit<NewBody, 'formulaType'> & Omit<OldBody, 'formulaType'> & { formulaType: string }
>

/** The settings from which a request was made. It brings its own groups, type and order. */
export function savedFormulas({ params }: ExerciseRecord): Partial<FormulasV2Params> | undefined {
  const body = params?.apiParams as SavedBody | undefined
  if (!Array.isArray(body?.formulasBaseGroup)) return undefined
  const groups = recordsOf(body.formulasBaseGroup)
  if (groups.length === 0) return undefined
  const { formulaType, order, index, p2, tags, selectedGroup } = body
  const selected = groups.find(({ name }) => name === selectedGroup?.name)
  return {
    formulaType: formulaType === 'old' ? 'old' : 'new',
    order,
    formulasBaseGroup: groups,
    index: index === 1 ? 1 : 0,
    param2: p2,
    selectedGroup: selected ?? groups[0],
    tags: selected ? tags : [],
    ...(formulaType === 'old'
      ? { digits: body.digits, strokes: body.strokes, sameNum: body.sameNum }
      : {
          digits: body.few_wei,
          strokes: body.few_bi,
          multiSort: body.sort,
          advance: body.basic_advanced,
          contrast: body.contrast,
        }),
  }
}
