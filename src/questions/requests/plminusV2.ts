/*
 * Turns the settings of the add/subtract form into requests: each builder picks the record of its
 * kind of question, renames its fields to those of the body and returns the body with the name of
 * the endpoint. The body also carries the whole settings under `params`. Nothing is sent here;
 * `getPlminusV2Qa` later runs such a request from a saved exercise, and can do so repeatedly. Each
 * builder must put the count in `number`, because that is the field doubled for two streams.
 */
import { range } from 'es-toolkit'
import type { ExerciseConfig } from '../types/exerciseConfig'
import { rowCounts } from '../formulas/rowLengths'
import { plminusApis } from './drillApis'
import type { PlminusV2Params, RowsByLength } from './plminusV2Params'
import { countedIn, runDrill } from './runDrill'

/** The rows of each length, where the lengths differ. */
function rowsByLength({ digits, mindigits, maxdigits }: RowsByLength) {
  // With equal bounds there is one length only, and `num_total` already tells its rows.
  if (mindigits === maxdigits) return []
  // The end of `range` is exclusive, hence the + 1. Bounds 0 and 2 give the lengths 1 and 2, while
  // `num_min` still sends the 0.
  return range(Math.max(mindigits, 1), maxdigits + 1).map((length) => ({
    few_digits: length,
    few_strokes: digits[`digit${length}`],
  }))
}

const commonRows = (rows: RowsByLength) => ({
  sort: rows.multiSort,
  num_min: rows.mindigits,
  num_max: rows.maxdigits,
  num_total: rows.strokes,
  digits_strokes: rowsByLength(rows),
})

/** "均匀题型" is kind 1, "随机题型" kind 2. */
export function comprehensive(kind: 1 | 2, number: number, params: PlminusV2Params) {
  const { digits, mode, multiSort, multiNum, advance } =
    kind === 1 ? params.uniformity : params.random
  return {
    apiParams: {
      number,
      params,
      uniform_random: kind,
      question_type: mode,
      sort: multiSort,
      multiple_gear: [multiNum],
      basic_advanced: advance,
      several: rowCounts(digits),
    },
    apiName: 'comprehensiveApi',
  }
}

export function smallTraining(number: number, params: PlminusV2Params) {
  const { mode, numCode, decimal, advance } = params.decimal
  return {
    apiParams: {
      number,
      params,
      question_type: mode,
      uniform_random: numCode,
      radix_point: decimal,
      basic_advanced: advance,
      ...commonRows(params.decimal),
    },
    apiName: 'smallTrainingApi',
  }
}

export function easyWrongMix(number: number, params: PlminusV2Params) {
  const { option, pattern, strokeCount, type, group } = params.fallibleMix
  // Moving beads have an endpoint of their own, which gets groups instead of row lengths.
  if (option === 4) {
    return {
      apiParams: { number, params, strokes_num: strokeCount, type, groups_and: group },
      apiName: 'easyMixBeadsApi',
    }
  }
  // Spreading `false` adds nothing, so `many_less_ten` is absent unless the option is 3.
  return {
    apiParams: {
      ...(option === 3 && { many_less_ten: pattern }),
      number,
      params,
      question_type: option,
      basic_advanced: false,
      ...commonRows(params.fallibleMix),
    },
    apiName: 'easyWrongMixApi',
  }
}

export function increaseSpeed(number: number, params: PlminusV2Params) {
  const { option, mode, array, loop, type, multiple, addNum, gradeNum } = params.extendDigit
  if (option !== 4) {
    return {
      apiParams: {
        number,
        params,
        question_type: option,
        identical: multiple,
        add_number: addNum,
        how_many: gradeNum,
        ...commonRows(params.extendDigit),
      },
      apiName: 'increaseSpeedApi',
    }
  }
  // Checked before joining, since an empty list would be sent as an empty text.
  if (array.length === 0) throw new Error('数组不能为空')
  return {
    apiParams: {
      number,
      params,
      question_type: mode,
      num_array: array.join(','),
      loop_count: loop,
      type,
    },
    apiName: 'fixedLoopApi',
  }
}

export const getPlminusV2Qa = (config: ExerciseConfig) =>
  runDrill(config, { title: '加减综合', apis: plminusApis, ...countedIn('number') })
