/*
 * Joins settings, form and saved requests into one drill; as `asks` is never empty, a student's
 * exercise carries the duration and life numbers too.
 */
import type { PlminusV2Params } from '@/questions/requests/plminusV2Params'
import { defineDrill } from '../drill'
import { ASKED } from '../options'
import { requestSettings, taskLines } from '../savedRequest'
import { form } from './form'
import { freshPlminus } from './settings'

export const plminusV2 = defineDrill<PlminusV2Params>({
  title: '加减综合',
  exerciseMode: 'plminusV2',
  fresh: freshPlminus,
  form,
  asks: () => ASKED,
  read: requestSettings,
  summary: (data) => taskLines(data, data.params?.calsName),
})
