import { beforeEach, expect, it, vi } from 'vitest'
import type { DrillTask, SelectedTaskRow } from '@/api/schoolTypes'
import { addTask } from '@/api/teacher'
import { useServerAction } from '@/components/page/useServerAction'
import { makeExercise } from '@/questions/makeExercise'
import type { CalcOptions } from '@/questions/types/calcOptions'
import { newQa } from '@/questions/types/qa'
import { runInApp } from '@/testing/mountApp'
import { toast } from '@/utils/toast'
import type { WorkConfig } from './publishingDays'
import { usePublication } from './usePublication'

vi.mock('@/api/teacher')
vi.mock('@/questions/makeExercise')
vi.mock('@/utils/toast')

const reply = { code: 0, data: null }
const qaOf = (question: string) => ({ ...newQa(), questions: [[question]], answers: [question] })
const workConfig: WorkConfig = {
  title: '周一',
  start_time: '2024-05-06',
  end_time: '2024-05-09',
  ruls: 'dayOnce',
  arrange_week: [],
}

function open() {
  const saveTasks = vi.fn<(rows: readonly SelectedTaskRow[]) => Promise<void>>()
  const { result, store } = runInApp(() =>
    usePublication({
      action: useServerAction(),
      sendTo: async (send) => void (await send()),
      saveTasks,
    }),
  )
  const task = { title: '', mode: 'zzct', data: {}, status: 'normal', exercise: qaOf('0') }
  const homework = {
    workConfig,
    target_student: { classId: 1, student: [2] },
    selectedTaskList: [task as DrillTask],
  }
  return { publish: () => result.confirmPublish(homework), homework, saveTasks, store }
}

/** The start and the question of each day that went out. */
const days = () =>
  vi.mocked(addTask).mock.calls.map(
    ([
      {
        start_time,
        selected_task_list: [task],
      },
    ]) => [start_time.slice(8, 10), task.exercise?.answers[0], task.status],
  )

beforeEach(() => {
  vi.mocked(addTask).mockReset().mockResolvedValue(reply)
  vi.mocked(toast).mockReset()
  let made = 0
  vi.mocked(makeExercise)
    .mockReset()
    .mockImplementation(() => {
      made += 1
      if (made === 2) return Promise.reject(new Error('没有生成题目'))
      return Promise.resolve({ qa: qaOf(String(made)) } as CalcOptions)
    })
})

it('repeats the questions of the day before where none can be made', async () => {
  const { publish, homework, saveTasks } = open()
  expect(await publish()).toBe(true)
  expect(days()).toEqual([
    ['06', '0', 'normal'],
    ['07', '1', 'normal'],
    ['08', '1', 'error'],
    ['09', '3', 'normal'],
  ])
  expect(homework.selectedTaskList[0].exercise?.answers).toEqual(['0'])
  expect(saveTasks).toHaveBeenCalledExactlyOnceWith(homework.selectedTaskList)
})

it('stops at the first refusal, and then publishes only what is left', async () => {
  const { publish, saveTasks } = open()
  vi.mocked(addTask).mockResolvedValueOnce(reply).mockRejectedValueOnce(new Error('服务繁忙'))
  expect(await publish()).toBe(false)
  expect(saveTasks).not.toHaveBeenCalled()
  vi.mocked(addTask).mockClear()
  expect(await publish()).toBe(true)
  expect(days().map(([day]) => day)).toEqual(['07', '08', '09'])
})

it('publishes nothing in the name of the next teacher', async () => {
  const { publish, saveTasks, store } = open()
  store.SET_TOKEN('first')
  vi.mocked(addTask).mockImplementationOnce(async () => {
    store.SET_TOKEN('second')
    return reply
  })
  expect(await publish()).toBe(false)
  expect(addTask).toHaveBeenCalledOnce()
  expect(saveTasks).not.toHaveBeenCalled()
})
