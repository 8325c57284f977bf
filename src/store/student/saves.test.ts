// @vitest-environment node
import axios from 'axios'
import { createPinia } from 'pinia'
import { afterAll, beforeEach, expect, it, vi } from 'vitest'
import type { Arrival } from '../../../sandbox/control/control'
import { publish } from '../../../sandbox/school/homework'
import { createSchool } from '../../../sandbox/school/school'
import { asTask, sums } from '../../../sandbox/school/tasks'
import { startSandbox } from '../../../sandbox/service'
import { createWorld } from '../../../sandbox/world'
import { hostWith } from '@/testing/hostWith'
import { crypto } from '@/utils/crypto'

vi.mock('@/utils/platform')
vi.mock('@/utils/audios', () => ({ getAC: () => ({}) }))

const school = createSchool()
const service = await startSandbox({ port: 0, world: createWorld({ school }) })
afterAll(() => service.stop())

/** What the device keeps. */
const kept = new Map<string, string>()
const localStorage = {
  getItem: (key: string) => kept.get(key) ?? null,
  setItem: (key: string, value: string) => void kept.set(key, value),
}
Object.assign(globalThis, { localStorage, navigator: {} })

// The HTTP client takes both over when it loads.
Object.assign(axios.defaults, { baseURL: service.url, adapter: 'fetch' })
const { useStudentStore } = await import('.')

async function control<Reply>(method: string, path: string, body?: object): Promise<Reply> {
  const reply = await fetch(`${service.url}/sandbox${path}`, { method, body: JSON.stringify(body) })
  return JSON.parse((await reply.text()) || 'null') as Reply
}
const disturb = (path: string, fault: object) =>
  control('POST', '/faults', { path: `/school/student${path}`, ...fault })

/** The bodies that arrived at an address, the refused ones too. */
const bodies = async (path: string) =>
  (await control<Arrival[]>('GET', '/requests'))
    .filter((call) => call.path === `/school/student${path}`)
    .map(({ body }) => body)

/** The app as it starts with what is on the device. */
function start() {
  const store = useStudentStore(createPinia())
  hostWith(store)
  return store
}

async function signIn(account: string) {
  const store = start()
  await store.login({ account, password: '123456' })
  await store.getUserInfo()
  return store
}

/** A homework of three parts for s1001. */
function give() {
  const [schoolClass] = school.classes
  const [student] = schoolClass.students
  const task = asTask(sums(3))
  const { parts, works } = publish(school, schoolClass, {
    title: '练习',
    start: '2024-01-01 00:00:00',
    end: '2094-01-01 00:00:00',
    students: [student],
    tasks: [task, task, task],
  })
  return { id: works[0].id, parts: parts.map(({ id }) => id), work: works[0] }
}

const row = (right: number, wrong: number, duration = 30) => ({
  duration,
  correct_count: right,
  incorrect_count: wrong,
  student_homework_content: { userAnswers: [String(duration)], userAnswers1: [] },
})

beforeEach(async () => {
  kept.clear()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  await control('DELETE', '/faults')
  await control('DELETE', '/requests')
})

it('saves a list of parts, each under its own id, and hears when the homework is complete', async () => {
  const store = await signIn('s1001')
  const { id, parts, work } = give()
  const [first, ...others] = parts
  expect(await store.submitHomework(id, [{ id: first, row: row(4, 1, 62) }])).toEqual({
    isSaved: true,
    isDone: false,
    isRefused: false,
  })
  expect(await bodies('/homework/save')).toEqual([
    {
      duration: 62,
      correct_count: '4',
      incorrect_count: '1',
      sub_homework_id: String(first),
      student_homework_id: String(id),
      student_homework_content: { userAnswers: ['62'], userAnswers1: [] },
    },
  ])
  const played = others.map((part, index) => ({ id: part, row: row(5, 0, index) }))
  expect(await store.submitHomework(id, played)).toMatchObject({ isSaved: true, isDone: true })
  expect(work.submissions.map((one) => [one.sub_homework_id, one.duration])).toEqual([
    [first, 62],
    [others[0], 0],
    [others[1], 1],
  ])
  expect(await store.getHistoryTotalDuration(id, [first, others[1]])).toBe(63)
  expect(await store.verifyPassLineHomework(id)).toBe(true)
})

it('loses no save when the sign-in has run out, and sends it for its own student alone', async () => {
  const { id, parts, work } = give()
  const played = parts.map((part) => ({ id: part, row: row(5, 0) }))
  const ill = await signIn('s1001')
  school.students.tokens.clear()
  expect(await ill.submitHomework(id, played)).toMatchObject({ isSaved: false })
  expect(ill.token).toBe('')
  expect(await bodies('/homework/save')).toHaveLength(1)

  await (await signIn('s1002')).sendWaitingSaves(true)
  expect(await bodies('/homework/save')).toHaveLength(1)
  await (await signIn('s1001')).sendWaitingSaves(true)
  await start().sendWaitingSaves(true)
  expect(work.submissions.map((one) => one.sub_homework_id)).toEqual(parts)
})

it('sends what was saved before the name of its student was known', async () => {
  const { id, parts, work } = give()
  const store = start()
  await store.login({ account: 's1001', password: '123456' })
  // The server knows its students by more than one name.
  const account = crypto.encrypt('S1001@school', crypto.key)
  store.SET_ACCOUNTLIST({ account, password: '' })
  await disturb('/homework/save', { times: 1, status: 503 })
  await store.submitHomework(id, [{ id: parts[0], row: row(5, 0) }])

  const again = start()
  await again.completeSignIn()
  await again.sendWaitingSaves()
  expect(work.submissions).toHaveLength(1)
})

it('sends an older save of a part before its replay, and no refused one holds up the others', async () => {
  const store = await signIn('s1001')
  const { id, parts, work } = give()
  await disturb('/homework/save', { drop: 'before' })
  await store.submitHomework(id, [{ id: parts[0], row: row(3, 2, 50) }])
  await control('DELETE', '/faults')
  await store.submitHomework(id, [{ id: parts[0], row: row(5, 0, 9) }])
  expect(work.submissions.map(({ duration }) => duration)).toEqual([50, 9])

  await disturb('/homework/save', { times: 1, envelope: { code: 1, msg: '作业已撤销' } })
  const played = parts.map((part, index) => ({ id: part, row: row(5, 0, index) }))
  expect(await store.submitHomework(id, played)).toMatchObject({ isSaved: false })
  expect(work.submissions.slice(2).map((one) => one.sub_homework_id)).toEqual(parts.slice(1))
})

it('neither counts nor repeats what was refused for good, until an occasion to ask once more', async () => {
  const store = await signIn('s1001')
  const { id, parts, work } = give()
  await disturb('/homework/save', { times: 2, envelope: { code: 1, msg: '作业已撤销' } })
  const saving = store.submitHomework(id, [{ id: parts[0], row: row(5, 0) }])
  expect(store.unsentHomework).toHaveLength(1)
  expect(await saving).toMatchObject({ isSaved: false, isRefused: true })

  const again = start()
  await again.sendWaitingSaves()
  expect([again.unsentHomework, (await bodies('/homework/save')).length]).toEqual([[], 1])
  expect(await again.handInSaves()).toBe(0)
  expect(work.submissions).toEqual([])
  await again.sendWaitingSaves(true)
  expect(work.submissions).toHaveLength(1)
})

it('lets nobody wait for a server that does not answer, and saves all the same', async () => {
  const store = await signIn('s1001')
  const { id, parts, work } = give()
  await disturb('/homework/save', { times: 1, delay: 300 })
  await disturb('/setting/getThrough', { times: 1, delay: 300 })
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const saving = store.submitHomework(id, [{ id: parts[0], row: row(5, 0) }])
  const stage = expect(store.submitThroughHomework(1, 11, [row(5, 0)])).rejects.toThrow()
  await vi.advanceTimersByTimeAsync(10_000)
  vi.useRealTimers()
  expect(await saving).toMatchObject({ isSaved: false })
  await stage
  expect(work.submissions).toHaveLength(0)
  await store.sendWaitingSaves()
  await store.sendWaitingSaves()
  expect(work.submissions).toHaveLength(1)
  expect(await bodies('/studentThrough/save')).toHaveLength(1)
})

it.each([
  [35, 9, 2],
  [3, 4, 0],
  [0, 0, 0],
])('a stage with %i right and %i wrong earns %i stars', async (right, wrong, star) => {
  const store = await signIn('s1001')
  await store.submitThroughHomework(1, 11, [row(right, 0, 40), row(0, wrong, 2)])
  expect(await bodies('/studentThrough/save')).toEqual([
    {
      through_id: 1,
      sub_through_id: 11,
      correct_count: right,
      incorrect_count: wrong,
      duration: 42,
      star,
      student_through_content: [
        { userAnswers: ['40'], userAnswers1: [] },
        { userAnswers: ['2'], userAnswers1: [] },
      ],
    },
  ])
})

it('a stage waits for the table of stars', async () => {
  const store = await signIn('s1001')
  await disturb('/setting/getThrough', { times: 1, status: 503 })
  await expect(store.submitThroughHomework(1, 11, [row(5, 0)])).rejects.toThrow()
  expect(await bodies('/studentThrough/save')).toEqual([])
  await start().sendWaitingSaves()
  expect(await bodies('/studentThrough/save')).toMatchObject([{ star: 3 }])
})
