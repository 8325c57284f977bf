/*
 * Restores settings from a saved request, which may be of either formula type. The groups are
 * checked first, since the form is built on them; if they don't hold, nothing is restored. Then
 * the choice is matched to these groups, and the fields that the two types name differently are
 * brought to common names.
 */
import { isPlainObject } from 'es-toolkit'
import type { FormulasV2Body } from '@/questions/requests/formulasV2'
import type { FormulaGroup, FormulasV2Params } from '@/questions/requests/formulasV2Params'
import type { ExerciseRecord } from '../drill'

type NewBody = Extract<FormulasV2Body, { sort: unknown }>
type OldBody = Exclude<FormulasV2Body, NewBody>
/** That of either formula type, as far as it can be trusted. */
type SavedBody = Partial<
  Omit<NewBody, 'formulaType'> & Omit<OldBody, 'formulaType'> & { formulaType: string }
>

/**
 * An empty list passes too, which is why the first group is asked for separately.
 */
const areRecords = (list: unknown): list is object[] =>
  Array.isArray(list) && list.every(isPlainObject)

/**
 * `group` may be empty: groups over two rods list no formulas.
 */
const isWhole = ({ label, group }: FormulaGroup) => Array.isArray(label) && areRecords(group)

/** The settings from which a request was made. It brings its own groups, type and order. */
export function savedFormulas({ params }: ExerciseRecord): Partial<FormulasV2Params> | undefined {
  const body = params?.apiParams as SavedBody | undefined
  const groups = body?.formulasBaseGroup
  if (!body || !areRecords(groups) || !groups[0] || !groups.every(isWhole)) return undefined
  const { formulaType, order, index, p2, tags, selectedGroup } = body
  // Matched by name, so that the settings refer to the object within `groups` and not to the
  // request's separate copy.
  const selected = groups.find(({ name }) => name === selectedGroup?.name)
  return {
    formulaType: formulaType === 'old' ? 'old' : 'new',
    order,
    formulasBaseGroup: groups,
    index: index === 1 ? 1 : 0,
    param2: p2,
    selectedGroup: selected ?? groups[0],
    tags: selected && areRecords(tags) ? tags : [],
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
