import type { ExerciseConfig } from '../types/exerciseConfig'
import { lengthsOf, rowCounts, type RowCounts } from '../formulas/rowLengths'
import { formulasApis } from './drillApis'
import { handleParams } from './formulaCodes'
import { genQAFromFormulas } from './formulasOnDevice'
import type { FormulasV2Params } from './formulasV2Params'
import { countedIn, runDrill } from './runDrill'

/** The form offers rows of up to so many digits. */
const LONGEST = 6

/** The rows by length, when they are set that way. */
const handleStrokesAndDigits = (index: FormulasV2Params['index'], param2: RowCounts) =>
  index === 0 ? [] : rowCounts(param2, LONGEST)

export function genFormulasParams(number: number, settings: FormulasV2Params) {
  const { index, digits, strokes, param2, tags, formulasBaseGroup } = settings
  const { order, formulaType, selectedGroup, sameNum } = settings
  // The settings themselves, by which a stored task restores its form.
  const form = { index, order, tags, selectedGroup, formulasBaseGroup, p2: param2 }

  if (formulaType === 'old') {
    const lengths = index === 1 ? lengthsOf(rowCounts(param2, LONGEST)) : undefined
    return {
      apiParams: { ...form, formulaType, number, param2: lengths, digits, strokes, sameNum },
      apiName: 'genQAFromFormulas',
    }
  }
  return {
    apiParams: {
      ...form,
      formulaType,
      ...handleParams(tags, formulasBaseGroup),
      number,
      type: index + 1,
      few_wei: digits,
      few_bi: strokes,
      several: handleStrokesAndDigits(index, param2),
      sort: settings.multiSort,
      basic_advanced: settings.advance,
      contrast: settings.contrast,
    },
    apiName: 'formulasApi',
  }
}

/** A tab restores its form from it; `formulaType` tells which of the two bodies it is. */
export type FormulasV2Body = ReturnType<typeof genFormulasParams>['apiParams']

export const getFormulasV2Qa = (config: ExerciseConfig) =>
  runDrill(config, {
    title: '口诀出题',
    apis: { ...formulasApis, genQAFromFormulas },
    ...countedIn('number'),
  })
