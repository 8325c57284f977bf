/*
 * Runs the student picker with a mocked API and follows its classes, students and ticks through
 * choices, failures and retries. A class has to be picked before its students can be ticked, and
 * the ticks belong to that class alone. Counting the calls to the API shows when the picker asks
 * again and when it relies on what it has.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api/teacher'
import { useServerAction } from '@/components/page/useServerAction'
import { runInApp } from '@/testing/mountApp'
import { ServerFailure } from '@/utils/serverFailure'
import { toast } from '@/utils/toast'
import { useStudentPicker } from './useStudentPicker'

vi.mock('@/api/teacher')
vi.mock('@/utils/toast')

const { classDetail, getClassLists } = vi.mocked(api)

// Resetting also removes the calls and one-time replies of the test before, so call counts start
// at zero.
beforeEach(() => {
  const student = [11, 12, 13].map((id) => ({ id, nickname: `${id}`, account: '', avatar: '' }))
  classDetail.mockReset().mockResolvedValue({ code: 0, data: { info: { student } } })
})

const openPicker = () =>
  runInApp(() => useStudentPicker({ action: useServerAction(), failText: '获取失败' }), {
    prepare: (store) => store.SET_TOKEN('token'),
  }).result

it('keeps students in the order of their ticks, and knows whether they are all', async () => {
  const picker = openPicker()
  await picker.pickClass(7)
  expect(picker.checkAll).toBe(false)
  picker.toggle(13)
  picker.toggle(11)
  // checkAll has three values: false for no tick, 'mixed' for some and true for all.
  expect([picker.student, picker.checkAll]).toEqual([[13, 11], 'mixed'])
  picker.toggle(12)
  expect(picker.checkAll).toBe(true)
  picker.toggle(13)
  // From a partial choice toggleAll completes it; only from a full one does it clear the ticks.
  picker.toggleAll()
  expect(picker.student).toEqual([11, 12, 13])
  picker.toggleAll()
  expect(picker.student).toEqual([])
})

it('forgets students and ticks as soon as another class is chosen', async () => {
  const picker = openPicker()
  await picker.pickClass(7)
  picker.toggleAll()
  // Only the next call fails. Later ones get the reply with three students again.
  classDetail.mockRejectedValueOnce(new ServerFailure('', { code: 2 }))
  const choice = picker.pickClass(8)
  // Looked at before the choice is awaited: the old students must be gone while the request is
  // still under way.
  expect([picker.classId, picker.studentList, picker.student]).toEqual([8, [], []])
  await choice
  expect(vi.mocked(toast).mock.calls.map(([, text]) => text)).toEqual(['获取失败'])
  // The first retry loads the students, the second finds them there and sends nothing. With the
  // calls for class 7 and the failed one for class 8 that makes three.
  await picker.retry(false)
  await picker.retry(false)
  expect([picker.classId, picker.studentList.length]).toEqual([8, 3])
  expect(classDetail).toHaveBeenCalledTimes(3)
})

it('lists the students of the class whose name shows, however quick the next choice', async () => {
  const picker = openPicker()
  // The second choice comes while the first is still loading and is dropped whole: no request goes
  // out for 8, and classId stays 7.
  await Promise.all([picker.pickClass(7), picker.pickClass(8)])
  expect([picker.classId, classDetail.mock.calls.map(([query]) => query)]).toEqual([
    7,
    [{ id: '7' }],
  ])
})

it('asks again for classes that could not be loaded when their list opens', async () => {
  const picker = openPicker()
  getClassLists.mockRejectedValueOnce(new ServerFailure('', { code: 2 }))
  await picker.getClassLists()
  const lists = { data: [{ id: 7, name: '三班', studentCount: 3 }], total: 1 }
  getClassLists.mockResolvedValue({ code: 0, data: { lists } })
  // True asks for the classes, where false asked for the students. Of the two retries only the
  // first sends a call, so the failed one and this make 2.
  await picker.retry(true)
  await picker.retry(true)
  expect([picker.classList.map(({ text }) => text), getClassLists.mock.calls.length]).toEqual([
    ['三班'],
    2,
  ])
})

it('finds out who has left the class once the server has refused something for it', async () => {
  const picker = openPicker()
  await picker.pickClass(7)
  picker.toggleAll()
  const student = [11, 13].map((id) => ({ id, nickname: `${id}`, account: '', avatar: '' }))
  classDetail.mockResolvedValue({ code: 0, data: { info: { student } } })
  const send = (failure: ServerFailure) => picker.sendTo(() => Promise.reject(failure))
  // A lost reply tells nothing about the class, so all the ticks stay. The failure still reaches
  // the caller.
  await expect(send(new ServerFailure('', { isLost: true }))).rejects.toThrow()
  expect(picker.student).toEqual([11, 12, 13])
  // A refusal makes the picker load the class again. Student 12 is no longer in it and loses the
  // tick, and the two who remain are all there are, so checkAll is true.
  await expect(send(new ServerFailure('学生不在班级中', { code: 2 }))).rejects.toThrow('学生')
  expect([picker.student, picker.checkAll]).toEqual([[11, 13], true])
})
