/*
 * Defines the division drill by handing its fresh settings, form, reader of saved requests and
 * summary to defineDrill.
 */
import type { DividedrillV2Params } from '@/questions/requests/dividedrillV2Params'
import { defineDrill } from '../drill'
import { ASKED } from '../options'
import { requestSettings, taskLines } from '../savedRequest'
import { form } from './form'
import { freshDividedrill } from './settings'

export const dividedrillV2 = defineDrill<DividedrillV2Params>({
  title: '除算训练',
  exerciseMode: 'dividedrillV2',
  fresh: freshDividedrill,
  form,
  asks: () => ASKED,
  read: requestSettings,
  // Saved data may lack params, hence the optional access.
  summary: (data) => taskLines(data, data.params?.calsName),
})
