/*
 * Joins the shared chain description with the title, defaults and form of 打百子.
 */
import { chainDrill } from '../chains'
import { defineDrill } from '../drill'
import { form } from './form'
import { freshDbz, type DbzSettings } from './settings'

export const dbz = defineDrill<DbzSettings>({
  ...chainDrill('dbz'),
  title: '打百子',
  fresh: freshDbz,
  form,
})
