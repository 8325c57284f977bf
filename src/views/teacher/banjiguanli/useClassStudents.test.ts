/*
 * Uses the composable without its page, through the dialogs and refs it returns, on a mocked
 * server. `save` resolves with whether the entry was taken, but the list is loaded behind it
 * without being awaited, so `flushPromises` has to come before the students or the page number are
 * looked at. What `classDetail` answers decides who is in the class at each load.
 */
import { flushPromises } from '@vue/test-utils'
import { range } from 'es-toolkit'
import { expect, it, vi } from 'vitest'
import * as api from '@/api/teacher'
import type { ClassStudentRecord, TeacherClassRecord } from '@/api/teacher/types'
import { useServerAction } from '@/components/page/useServerAction'
import { runInApp } from '@/testing/mountApp'
import { ServerFailure } from '@/utils/serverFailure'
import { toast } from '@/utils/toast'
import { useClassStudents } from './useClassStudents'

vi.mock('@/api/teacher')
vi.mock('@/utils/toast')

it('asks for the name of a student who has none', async () => {
  const { result } = runInApp(() => useClassStudents(useServerAction(), () => {}))
  // The null becomes an empty field, which is refused before anything is sent.
  result.startRenaming({ id: 7, nickname: null } as unknown as ClassStudentRecord)
  const dialog = result.dialogs.find(({ title }) => title === '更换姓名')!
  expect(await dialog.save()).toBe(false)
  expect(toast).toHaveBeenCalledExactlyOnceWith('warning', '请输入学生姓名')
})

it('lets the bins wait once one has brought another student to its place', async () => {
  const student = [7, 8].map((id) => ({ id }))
  const reply = (from: number) => ({ code: 0, data: { info: { student: student.slice(from) } } })
  // The opening finds 7 and 8, and each later load 8 alone.
  vi.mocked(api.classDetail)
    .mockResolvedValueOnce(reply(0) as never)
    .mockResolvedValue(reply(1) as never)
  const { result } = runInApp(() => useClassStudents(useServerAction(), () => {}))
  await result.openClass({ id: 1, name: '提高一班' } as TeacherClassRecord)
  expect(result.mustWait.value).toBe(false)
  await result.handleDel(7)
  await flushPromises()
  // 8 now stands where 7 was pressed, so a second press at that place would hit the wrong student.
  expect(result.students.value).toMatchObject([{ id: 8 }])
  expect(result.mustWait.value).toBe(true)
})

it('keeps account and page until the student is added, and looks who is there', async () => {
  const listOf = (count: number) => {
    const student = range(count).map((id) => ({ id }))
    return { code: 0, data: { info: { student } } } as never
  }
  // The test before leaves its answers and calls behind, and the calls are counted below.
  vi.mocked(api.classDetail).mockReset().mockResolvedValue(listOf(14))
  // The first reply is lost, so it is open whether the student was added: the entry stays, and the
  // list is asked for again.
  vi.mocked(api.addStudent)
    .mockRejectedValueOnce(new ServerFailure('', { isLost: true, told: true }))
    .mockResolvedValue({ code: 0, data: null })
  const { result } = runInApp(() => useClassStudents(useServerAction(), () => {}))
  await result.openClass({ id: 1, name: '提高一班' } as TeacherClassRecord)
  const { entry, save } = result.dialogs.find(({ title }) => title === '添加学生')!
  entry.value = 's1001'
  result.currentPageNum.value = 3
  expect(await save()).toBe(false)
  expect(entry.value).toBe('s1001')
  await flushPromises()
  expect(api.classDetail).toHaveBeenCalledTimes(2)
  // 14 students reach as far as page 3, so the quiet reload leaves it open.
  expect(result.currentPageNum.value).toBe(3)
  vi.mocked(api.classDetail).mockResolvedValue(listOf(7))
  await result.repeat()
  // 7 students have no page 3, so the reload falls back to the last page there is.
  expect(result.currentPageNum.value).toBe(2)

  expect(await save()).toBe(true)
  expect(entry.value).toBe('')
  await flushPromises()
  // After an addition that is confirmed, the list is loaded as a new one, which starts at page 1.
  expect(result.currentPageNum.value).toBe(1)
})
