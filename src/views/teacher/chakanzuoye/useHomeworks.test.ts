/*
 * Runs the homework list against a mocked server and checks what is asked, what the teacher reads
 * and when the list loads again. The cases cover success, refusal, a lost reply and a missing
 * network, for publishing again as well as withdrawing. Dialogs answer yes unless a test says
 * otherwise.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api/teacher'
import type { TeacherHomeworkItem } from '@/api/teacher/types'
import { runInApp } from '@/testing/mountApp'
import { ServerFailure } from '@/utils/serverFailure'
import { ask } from '@/utils/dialogs'
import { toast } from '@/utils/toast'
import { useHomeworks } from './useHomeworks'

vi.mock('@/api/teacher')
vi.mock('@/utils/dialogs')
vi.mock('@/utils/toast')

const { homeworkList, redoHomework, homeworkCancel } = vi.mocked(api)
const done = { code: 0, data: null }
const homework = {
  id: 7,
  title: '周末乘算',
  classes: { classes_name: '提高一班' },
  start_time: '2024-05-06 00:00:00',
  end_time: '2024-05-07 00:00:00',
} as TeacherHomeworkItem

beforeEach(() => {
  vi.mocked(toast).mockReset()
  const list = { data: [], total: 20 }
  // Earlier calls are wiped too, because tests count the loads or expect none.
  homeworkList.mockReset().mockResolvedValue({ code: 0, data: { list } })
  redoHomework.mockResolvedValue(done)
  homeworkCancel.mockReset().mockResolvedValue(done)
  vi.mocked(ask).mockResolvedValue(true)
})

/**
 * Leaves out the toast's options, so the expected texts don't depend on how long one stays.
 */
const told = () => vi.mocked(toast).mock.calls.map(([kind, text]) => `${kind} ${text}`)

it('sends the state and the text that stands in the field with every load', async () => {
  const { search, list, viewStatus, redoHomework, homeworkCancel } = runInApp(useHomeworks).result
  await list.turnTo(2)
  // The blank at the end is a full-width one, which trim removes as well. Typing loads nothing by
  // itself.
  search.value = ' 三班　'
  viewStatus(3)
  await flushPromises()
  expect(search.value).toBe('三班')
  await list.turnTo(2)
  await homeworkCancel(homework)
  // The withdrawal starts its reload without waiting for it. That load has to end before the next
  // press, as a running one holds the lock.
  await flushPromises()
  await redoHomework(7)
  await flushPromises()
  // The fourth load follows the withdrawal and keeps state 3. The fifth follows the new publishing
  // and goes back to state 0, yet the search text stays.
  expect(homeworkList.mock.calls.map(([query]) => query)).toEqual([
    { page: 2, limit: 8, status: 0 },
    { page: 1, limit: 8, status: 3, key: '三班' },
    { page: 2, limit: 8, status: 3, key: '三班' },
    { page: 1, limit: 8, status: 3, key: '三班' },
    { page: 1, limit: 8, status: 0, key: '三班' },
  ])
  expect(told()).toEqual(['success 撤销成功', 'success 已重新发布'])
})

// An end at midnight on 7 May counts as 6 May, so both days are the same and one is shown. Days
// that can't be read stand as they came, and without any the brackets go too.
it.each([
  [{}, '“周末乘算”（2024.05.06）'],
  [{ end_time: '2024-05-10 23:59:59' }, '“周末乘算”（2024.05.06至2024.05.10）'],
  [{ start_time: '5月6日', end_time: '5月7日' }, '“周末乘算”（5月6日至5月7日）'],
  [{ start_time: null, end_time: null }, '“周末乘算”？'],
])('withdraws nothing before its teacher has read what goes: %#', async (days, name) => {
  vi.mocked(ask).mockResolvedValue(false)
  await runInApp(useHomeworks).result.homeworkCancel({
    ...homework,
    ...days,
  } as TeacherHomeworkItem)
  expect(vi.mocked(ask).mock.lastCall?.[0]).toContain(`提高一班的作业${name}`)
  expect(homeworkCancel).not.toHaveBeenCalled()
})

it.each(['redoHomework', 'homeworkCancel'] as const)(
  'lets 重做 wait for the rows that come after %s, and for no others',
  async (deed) => {
    const { list, mustWait, ...deeds } = runInApp(useHomeworks).result
    await list.turnTo(1)
    expect(mustWait.value).toBe(false)
    // The two deeds take different arguments, an id and a whole homework. The mocks accept either,
    // so one value serves for both.
    await deeds[deed](homework as never)
    await flushPromises()
    // Holds because flushing promises takes far less than the second for which rows have to
    // settle.
    expect(mustWait.value).toBe(true)
  },
)

it.each([
  [{ isLost: true }, 'warning 还不能确认作业是否已撤销，请稍等片刻，先在列表中查看！'],
  [{ code: 2 }, 'error 撤销失败，请稍后再试！'],
])('looks what is left after a withdrawal that failed with %j', async (how, words) => {
  // A lost reply counts as done and turns to page 1, while a refusal repeats the current page.
  // Either way there is a second load, but only the refusal reads as an error.
  homeworkCancel.mockRejectedValue(new ServerFailure('', how))
  const { list, homeworkCancel: cancel } = runInApp(useHomeworks).result
  await list.turnTo(1)
  await cancel(homework)
  expect(homeworkList).toHaveBeenCalledTimes(2)
  expect(told()).toEqual([words])
})

it('shows all homework when it is not known whether one was published again', async () => {
  redoHomework.mockRejectedValue(new ServerFailure('', { isLost: true, told: true }))
  const { viewStatus, redoHomework: redo } = runInApp(useHomeworks).result
  viewStatus(3)
  await flushPromises()
  await redo(7)
  // An unsure result counts as done, so the view leaves state 3, where the homework published
  // again might not show.
  expect(homeworkList.mock.lastCall?.[0]).toMatchObject({ status: 0 })
  expect(told()).toEqual(['warning 还不能确认作业是否已重新发布，请稍等片刻，先在列表中查看！'])
})

it.each([
  ['a refusal', { code: 2 }, true],
  ['a press without a network', { isLost: true }, false],
])('loads nothing after %s', async (_, how, isOnline) => {
  // onceOnly reads this before it acts. Offline, even a lost reply means that nothing was sent, so
  // it is an ordinary failure and not an unsure one.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(isOnline)
  redoHomework.mockRejectedValue(new ServerFailure('', how))
  await runInApp(useHomeworks).result.redoHomework(7)
  expect(told()).toEqual(['error 重新发布失败，请稍后再试！'])
  expect(homeworkList).not.toHaveBeenCalled()
})
