/*
 * Joins the parts of the formula drill. It has no `config`, because the form's `build` makes the
 * request, from which `savedFormulas` later restores the settings.
 */
import type { FormulasV2Params } from '@/questions/requests/formulasV2Params'
import { defineDrill } from '../drill'
import { ASKED } from '../options'
import { taskLines } from '../savedRequest'
import { form } from './form'
import { savedFormulas } from './savedFormulas'
import { freshFormulas } from './settings'

export const formulasV2 = defineDrill<FormulasV2Params>({
  title: '口诀训练',
  exerciseMode: 'formulasV2',
  fresh: freshFormulas,
  form,
  asks: () => ASKED,
  read: savedFormulas,
  summary: taskLines,
})
