/*
 * Checks that the homework text is trimmed, refused when blank, and unchanged after being saved
 * and loaded into a second drill.
 */
import { expect, it, vi } from 'vitest'
import { setField } from '@/testing/setField'
import { toast } from '@/utils/toast'
import { openDrill } from '../openDrill'
import { kszy } from '.'

vi.mock('@/utils/toast')

it('is its trimmed text alone, and never blank', () => {
  const drill = openDrill(kszy, 'teacher')
  // A newline and a full-width space count as blank too, because `trim` removes both.
  setField(drill, 'text', ' \n　')
  expect(drill.getConfigData()).toBeUndefined()
  expect(toast).toHaveBeenCalledWith('warning', '请输入作业内容才可添加作业')

  setField(drill, 'text', ' 线下打百子 ')
  const data = drill.getConfigData() ?? {}
  expect(data).toEqual({ options: { text: '线下打百子' } })
  expect(drill.settings.text).toBe('线下打百子')

  const other = openDrill(kszy, 'teacher')
  other.setConfigData({ title: 'mine', data })
  expect(other.getConfigData()).toEqual(data)
})
