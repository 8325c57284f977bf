/*
 * Describes the drill that makes sums from ticked formulas. `config` refuses an empty selection
 * with a warning and otherwise saves the settings as `params`, which `savedParams` reads back.
 */
import {
  FormulasOrders,
  getFormulasOrder,
  initFormulasParams,
  type FormulasParams,
} from '@/questions/formulas/formulaExercise'
import { toast } from '@/utils/toast'
import { defineDrill, type ExerciseRecord } from '../drill'
import { ASKED } from '../options'
import { taskLines } from '../savedRequest'
import { canRepeat, form } from './form'

/** A task keeps the teaching order in which it was made. */
function savedParams({ params }: ExerciseRecord) {
  const saved = params as Partial<FormulasParams> | undefined
  // A missing order becomes NaN, which finds no entry, so the account's order is used instead.
  const isKnown = FormulasOrders[Number(saved?.order)] !== undefined
  return saved && { ...saved, order: isKnown ? saved.order : getFormulasOrder() }
}

export const formulas = defineDrill<FormulasParams>({
  title: '口诀出题',
  exerciseMode: 'formulas',
  fresh: () => ({ ...initFormulasParams(), params1: { digits: 1, strokes: 1 } }),
  form,
  asks: () => ASKED,
  config({ settings }) {
    if (settings.formulasSelected.length === 0) {
      toast('warning', '请选择口诀子项')
      return undefined
    }
    // The repeat field may be hidden while its setting is still 1. Only the saved copy gets 0, so
    // the choice returns when digits can repeat again.
    const sameNum = canRepeat(settings) ? settings.sameNum : 0
    return { params: { ...settings, sameNum }, isRepeatMulti: false }
  },
  read: savedParams,
  summary: (data) =>
    taskLines(data, (data.params as Partial<FormulasParams> | undefined)?.formulasGroup),
})
