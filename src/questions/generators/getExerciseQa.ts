import { cloneDeep, pick } from 'es-toolkit'
import type { ExerciseConfig } from '../types/exerciseConfig'
import { newQa, type Qa } from '../types/qa'
import { authTwins, isArithmetic } from '../types/twins'
import { ownEntry } from '@/utils/ownEntry'
import type { DivisCfg } from './divis'
import { createExerciseHelperFromParams, type Exercise } from './exerciseMaker'
import type { MultiCfg } from './multi'
import { firstRowBounds } from './plmin/firstRowBounds'
import type { PlminCfg } from './plmin/plminCfg'

/** The `params` of a calculation that the user has put together. */
export interface SettopicParams {
  calc: keyof typeof calculations
  plmin?: PlminCfg
  multi?: MultiCfg
  divis?: DivisCfg
}

/** The generator of a calculation, and which record it reads. */
const calculations = {
  加减算: { exerciseSubMode: 'plmin', record: 'plmin' },
  加减算2: { exerciseSubMode: 'plmin2', record: 'plmin' },
  乘算: { exerciseSubMode: 'multi', record: 'multi' },
  除算: { exerciseSubMode: 'divis', record: 'divis' },
} as const

/** Older tasks hold a first number too short for their rows, and the form has no field for it. */
function lengthenFirstRow(sums: PlminCfg) {
  sums.fdigits = Math.max(sums.fdigits ?? 0, firstRowBounds(sums).min)
}

/** Where a display mode shows the questions, `options` are the settings of that mode. */
function source(config: ExerciseConfig): Partial<Exercise> {
  const { exerciseMode, params, options } = config
  if (exerciseMode === 'settopic' || exerciseMode === 'drawbead') {
    const settings = params as SettopicParams | undefined
    // In 画珠训练 the user sets that length.
    if (exerciseMode === 'settopic' && settings?.plmin) lengthenFirstRow(settings.plmin)
    const { exerciseSubMode, record } = ownEntry(calculations, settings?.calc) ?? {}
    return { exerciseMode, exerciseSubMode, exerciseParams: record && settings?.[record] }
  }
  return { exerciseMode, exerciseParams: isArithmetic(config) ? params : options }
}

/**
 * Makes the questions of an exercise on the device. What can't be made fails with an error whose
 * text is for the user.
 */
export function getExerciseQa(config: ExerciseConfig): Qa {
  // Generators change their settings; these may be a form's, or go into stored homework.
  const exercise = {
    ...source(cloneDeep(config)),
    exerciseQuantity: config.numberOfQuestion,
    displayParams: config,
  }
  const generate = () => {
    const helper = createExerciseHelperFromParams(exercise)
    helper.genQA()
    return pick(helper.exercise, [...(Object.keys(newQa()) as (keyof Qa)[]), 'missing'])
  }

  const qa = generate()
  if (!authTwins(config)) return qa
  const { questions: questions1, answers: answers1 } = generate()
  return { ...qa, questions1, answers1 }
}
