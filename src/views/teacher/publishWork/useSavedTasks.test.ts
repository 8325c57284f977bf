/*
 * Opens the list of saved tasks against a mocked server and checks how a record's own fields are
 * laid over those of its content.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import type { UserTaskRecord } from '@/api/schoolTypes'
import * as api from '@/api/teacher'
import { runInApp } from '@/testing/mountApp'
import { useSavedTasks } from './useSavedTasks'

vi.mock('@/api/teacher')

it('calls a saved task as its teacher does, and else as it was published', async () => {
  const content = { title: '加减综合', mode: 'zzct', data: { exerciseMode: 'settopic' } }
  // Three kinds of blank title, then a real one. The null mode and data must not displace those of
  // the content either.
  const data = [undefined, null, '', '我的题目'].map(
    (title, id) => ({ id, title, mode: null, data: null, content }) as unknown as UserTaskRecord,
  )
  vi.mocked(api.userTaskList).mockResolvedValue({ code: 0, data: { list: { data, total: 4 } } })
  const { switchOptional, recordHomeworks } = runInApp(useSavedTasks).result
  switchOptional()
  await flushPromises()
  expect(recordHomeworks.value.map(({ title }) => title)).toEqual([
    ...['加减综合', '加减综合', '加减综合'],
    '我的题目',
  ])
  expect(recordHomeworks.value[3]).toMatchObject({ id: 3, mode: content.mode, data: content.data })
})
