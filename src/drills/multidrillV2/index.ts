/*
 * Joins the form, the fresh settings and the helpers for saved requests into the multiplication
 * drill. It has no config of its own, as each kind in the form names what builds its request.
 */
import type { MultidrillV2Params } from '@/questions/requests/multidrillV2Params'
import { defineDrill } from '../drill'
import { ASKED } from '../options'
import { requestSettings, taskLines } from '../savedRequest'
import { form } from './form'
import { freshMultidrill } from './settings'

export const multidrillV2 = defineDrill<MultidrillV2Params>({
  title: '乘算训练',
  exerciseMode: 'multidrillV2',
  fresh: freshMultidrill,
  form,
  asks: () => ASKED,
  read: requestSettings,
  summary: (data) => taskLines(data, data.params?.calsName),
})
