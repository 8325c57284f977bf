/*
 * Runs `confirmPublish` with the real `useSentDays` and a mocked server, to check what goes out on
 * which day and what a second attempt does after a failure. `open` builds a homework of four days
 * for students 2 and 3, `serverHas` sets what the server reports, and `days` reads back what was
 * posted. Time is faked, so a test has to move the clock with `ended` or by hand, or a publication
 * that waits never finishes.
 */
import { delay } from 'es-toolkit'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import type { DrillTask, OralTask, SelectedTaskRow } from '@/api/schoolTypes'
import * as api from '@/api/teacher'
import { useServerAction } from '@/components/page/useServerAction'
import { makeExercise } from '@/questions/makeExercise'
import type { CalcOptions } from '@/questions/types/calcOptions'
import { newQa } from '@/questions/types/qa'
import { useTeacherStore } from '@/store/teacher'
import { runInApp } from '@/testing/mountApp'
import { ServerFailure } from '@/utils/serverFailure'
import { toast } from '@/utils/toast'
import type { WorkConfig } from './publishingDays'
import { usePublication } from './usePublication'
import { useSentDays } from './useSentDays'

vi.mock('@/api/teacher')
// Only the making of questions is replaced; `asksServer`, which the renewal calls to decide whom
// to skip, stays real.
vi.mock('@/questions/makeExercise', async (original) => ({
  ...(await original<object>()),
  makeExercise: vi.fn(),
}))
vi.mock('@/utils/toast')

const { addTask, getClassLists, getStudentList, homeworkDetail, homeworkList } = vi.mocked(api)

const reply = { code: 0, data: null }
/**
 * The server has answered, so it is certain that the day isn't out.
 */
const refusal = new ServerFailure('服务繁忙', { code: 7 })
/**
 * No answer came, so the day may or may not be out.
 */
const lost = new ServerFailure('没有网络', { isLost: true })
/**
 * The question doubles as its answer, so a single text shows which set of questions a day got.
 */
const qaOf = (question: string) => ({ ...newQa(), questions: [[question]], answers: [question] })
const workConfig: WorkConfig = {
  title: '周一',
  start_time: '2024-05-06',
  end_time: '2024-05-09',
  ruls: 'dayOnce',
  arrange_week: [],
}
/**
 * Question "0" marks the set that was looked through; the mocked `makeExercise` counts from "1".
 * The cast is needed because only some of the fields are filled in.
 */
const task = (exerciseMode: string) =>
  ({
    title: '',
    mode: 'zzct',
    data: { exerciseMode },
    status: 'normal',
    exercise: qaOf('0'),
  }) as unknown as DrillTask

const oral = (text: string): OralTask => ({
  title: '口述作业',
  mode: 'kszy',
  data: { options: { text } },
  status: 'normal',
  exercise: newQa(),
})

function open(...tasks: SelectedTaskRow[]) {
  /** A server that never answers: nobody waits for it. */
  const saveTasks = vi.fn<(rows: readonly SelectedTaskRow[]) => Promise<void>>(
    () => new Promise(() => {}),
  )
  const homework = ref({
    workConfig,
    target_student: { classId: 1, student: [2, 3] },
    selectedTaskList: tasks.length > 0 ? tasks : [task('basic')],
  })
  // The store needs a token, since `confirmPublish` compares the one it started with to the
  // current one.
  const { result, store } = runInApp(
    () => {
      const sentDays = useSentDays({ homework, fields: {}, isUnfinished: () => true })
      return usePublication({
        action: useServerAction(),
        homework,
        sentDays,
        // Stands in for the student picker and sends at once.
        sendTo: async (send) => void (await send()),
        saveTasks,
      })
    },
    { useStore: useTeacherStore, prepare: (store) => store.SET_TOKEN('first') },
  )
  return { publish: result.confirmPublish, homework, saveTasks, store }
}

/** The start and the question of each day that went out. */
const days = () =>
  addTask.mock.calls.map(([{ start_time, selected_task_list }]) => {
    // The first task speaks for the whole day.
    const [{ exercise, status }] = selected_task_list
    return [start_time.slice(8, 10), exercise?.answers[0], status]
  })

const page = <Row>(...data: Row[]) => ({ code: 0, data: { list: { data, total: data.length } } })

/**
 * What the server has of the day: a homework with this task for each list of students. Unless it is asked
 * for all, it lists only what has begun.
 */
function serverHas(task: Partial<SelectedTaskRow>, ...groups: number[][]) {
  // The homework rows below carry the name and size of a class but no id; this list ties them to
  // class 1.
  getClassLists.mockResolvedValue({
    code: 0,
    data: { lists: { data: [{ id: 1, name: '三班', studentCount: 2 }], total: 1 } },
  })
  const classes = { classes_name: '三班', studen_count: 2 }
  // The id is the place in `groups`, by which `getStudentList` finds the students again: with
  // [[4], [3]], homework 1 belongs to student 3. The day is written otherwise than in the payload,
  // so comparing the texts wouldn't find it.
  const rows = groups.map((_, id) => ({ id, title: '周一', start_time: '2024/5/06', classes }))
  // An empty row comes first, which the search has to bear.
  homeworkList.mockImplementation(
    async ({ status }) => page(null, ...(status === 0 ? rows : [])) as never,
  )
  const subHomework = [{ id: 1, homework_content: task }]
  homeworkDetail.mockResolvedValue({ code: 0, data: { subHomework } } as never)
  getStudentList.mockImplementation(
    async ({ homework_id }) =>
      page(...groups[Number(homework_id)].map((student_id) => ({ student_id }))) as never,
  )
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'setInterval'] })
  // This also removes replies that a test queued but didn't use, so the defaults have to be set
  // after it.
  vi.resetAllMocks()
  addTask.mockResolvedValue(reply)
  let made = 0
  vi.mocked(makeExercise).mockImplementation(() => {
    made += 1
    // The second call falls on the third day, because the first day goes out without a call.
    if (made === 2) return Promise.reject(new Error('没有生成题目'))
    return Promise.resolve({ qa: qaOf(String(made)) } as CalcOptions)
  })
})
afterEach(() => vi.useRealTimers())

/** Waits for what takes time, too. */
async function ended<Result>(work: Promise<Result>) {
  // Long enough for a server that is asked twice, ten seconds apart.
  await vi.advanceTimersByTimeAsync(20_000)
  return work
}

it('repeats the questions of the day before where none can be made', async () => {
  const { publish, homework, saveTasks } = open()
  expect(await ended(publish())).toBe(true)
  expect(days()).toEqual([
    ['06', '0', 'normal'],
    ['07', '1', 'normal'],
    ['08', '1', 'error'],
    ['09', '3', 'normal'],
  ])
  // The days are made from a copy, so the form keeps the questions that were looked through.
  expect(homework.value.selectedTaskList[0].exercise?.answers).toEqual(['0'])
  expect(saveTasks).toHaveBeenCalledExactlyOnceWith(homework.value.selectedTaskList)
})

it('asks a silent server once for questions, and not again for the days after', async () => {
  vi.mocked(makeExercise).mockImplementation(({ exerciseMode }) =>
    exerciseMode === 'basic'
      ? Promise.resolve({ qa: qaOf('new') } as CalcOptions)
      : Promise.reject(lost),
  )
  const { publish } = open(task('plminusV2'), task('basic'), task('multidrillV2'))
  expect(await ended(publish())).toBe(true)
  const asked = vi.mocked(makeExercise).mock.calls.map(([{ exerciseMode }]) => exerciseMode)
  // The first task fails on the 7th. From then on tasks that need the server are skipped, the
  // third one even on that same day, while "basic" is made for the 7th, 8th and 9th.
  expect(asked).toEqual(['plminusV2', 'basic', 'basic', 'basic'])
  expect(vi.mocked(toast).mock.calls.map(([kind]) => kind)).toEqual(['warning', 'success'])
})

it('stops at the first refusal, and then publishes only what is left', async () => {
  const { publish, saveTasks } = open()
  // The 6th is taken and the 7th refused; after these two, the default reply holds again.
  addTask.mockResolvedValueOnce(reply).mockRejectedValueOnce(refusal)
  expect(await ended(publish())).toBe(false)
  expect(saveTasks).not.toHaveBeenCalled()
  addTask.mockClear()
  expect(await ended(publish())).toBe(true)
  expect(days().map(([day]) => day)).toEqual(['07', '08', '09'])
  // After a refusal nothing is in doubt, so the server isn't searched.
  expect(homeworkList).not.toHaveBeenCalled()
})

it.each([
  { what: 'the server has the day', groups: [[2, 3]], next: ['07', [2, 3]] },
  { what: 'another group has it', groups: [[4], [3]], next: ['06', [2]] },
  { what: 'nobody has it', groups: [], next: ['06', [2, 3]] },
  { what: 'it is another homework', question: '7', groups: [[2, 3]], next: ['06', [2, 3]] },
])('after a lost reply looks whether $what', async ({ question = '0', groups, next }) => {
  const { publish, homework } = open()
  addTask.mockRejectedValueOnce(lost)
  expect(await ended(publish())).toBe(false)

  serverHas({ exercise: qaOf(question) }, ...groups)
  // While the search itself fails, nothing may be posted, or the 6th could go out twice.
  homeworkList.mockRejectedValueOnce(lost)
  expect(await ended(publish())).toBe(false)
  expect(addTask).toHaveBeenCalledOnce()

  addTask.mockClear()
  // The server knows the day by its old title, so the search must not use the new one.
  homework.value.workConfig = { ...workConfig, title: '星期一' }
  expect(await ended(publish())).toBe(true)
  const [{ start_time, target_student }] = addTask.mock.calls[0]
  expect([start_time.slice(8, 10), target_student.student]).toEqual(next)
})

it('gives a server that is slower than the gateway before it some time', async () => {
  const { publish } = open()
  addTask.mockImplementationOnce(async () => {
    // The homework turns up on the server only after its reply was lost: the first look finds
    // nothing, and five seconds later it is there. The 6th must not be posted again.
    await delay(30_000)
    throw lost
  })
  const first = publish()
  await vi.advanceTimersByTimeAsync(30_000)
  expect(await first).toBe(false)
  const day = { exercise: qaOf('0') }
  serverHas(day)
  const again = publish()
  await vi.advanceTimersByTimeAsync(5000)
  serverHas(day, [2, 3])
  expect(await ended(again)).toBe(true)
  expect(days().map(([day]) => day)).toEqual(['06', '07', '08', '09'])
})

// Spoken tasks have the same empty exercise, so only the text can differ. A match leaves three of
// the four days to post, another text all four.
it.each([
  ['打百子', 3],
  ['拨珠', 4],
])('tells spoken tasks apart by their texts: the server has %s', async (text, posts) => {
  const { publish } = open(oral('打百子'))
  addTask.mockRejectedValueOnce(lost)
  expect(await ended(publish())).toBe(false)
  serverHas(oral(text), [2, 3])
  addTask.mockClear()
  expect(await ended(publish())).toBe(true)
  expect(addTask).toHaveBeenCalledTimes(posts)
})

it('publishes nothing in the name of the next teacher, who hears nothing of it', async () => {
  const { publish, saveTasks, store } = open()
  // The first day still goes out under the old token; the check before the second one stops the
  // rest.
  addTask.mockImplementationOnce(async () => {
    store.SET_TOKEN('second')
    return reply
  })
  expect(await ended(publish())).toBe(false)
  expect(addTask).toHaveBeenCalledOnce()
  expect(saveTasks).not.toHaveBeenCalled()
  expect(toast).not.toHaveBeenCalled()
})
