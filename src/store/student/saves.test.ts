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

/**
 * Vitest moves `vi.mock` above the other code, so what its factory uses has to be hoisted too.
 * Tests let retry pauses pass by raising `now`.
 */
const time = vi.hoisted(() => ({ now: 0 }))
vi.mock('@/utils/hiddenTime', () => ({ clock: () => time.now }))
vi.mock('@/utils/platform')
vi.mock('@/utils/audios', () => ({ getAC: () => ({}) }))

const school = createSchool()
/**
 * Port 0 lets the system pick a free one; `service.url` tells which.
 */
const service = await startSandbox({ port: 0, world: createWorld({ school }) })
afterAll(() => service.stop())

/** What the device keeps. */
const kept = new Map<string, string>()
/**
 * The node environment is given this storage over `kept`, which outlives each store and so carries
 * data over a restart.
 */
const localStorage = {
  getItem: (key: string) => kept.get(key) ?? null,
  setItem: (key: string, value: string) => void kept.set(key, value),
}
Object.assign(globalThis, { localStorage, navigator: {} })

// The HTTP client takes both over when it loads.
Object.assign(axios.defaults, { baseURL: service.url, adapter: 'fetch' })
/**
 * Imported here and not at the top, because static imports run before the assignments above and
 * the client would load without them.
 */
const { useStudentStore } = await import('.')

async function control<Reply>(method: string, path: string, body?: object): Promise<Reply> {
  const reply = await fetch(`${service.url}/sandbox${path}`, { method, body: JSON.stringify(body) })
  return JSON.parse((await reply.text()) || 'null') as Reply
}
/**
 * A fault with `times` wears off by itself; one without stays until `/faults` is cleared.
 */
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
  // `login` alone brings the token. The name of the student is known only after this call, which
  // one test below leaves out on purpose.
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
  // `work` is the server's own object, so its `submissions` show what has arrived without another
  // request.
  return { id: works[0].id, parts: parts.map(({ id }) => id), work: works[0] }
}

/**
 * The duration doubles as the answer, so two rows of different length also differ in their
 * answers.
 */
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
  })
  // Ids and counts go out as texts, the duration as a number.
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
  // The first and third part took 62 and 1 seconds; the second is not asked for.
  expect(await store.getHistoryTotalDuration(id, [first, others[1]])).toBe(63)
  expect(await store.verifyPassLineHomework(id)).toBe(true)
})

it('loses no save when the sign-in has run out, and sends it for its own student alone', async () => {
  const { id, parts, work } = give()
  const played = parts.map((part) => ({ id: part, row: row(5, 0) }))
  const ill = await signIn('s1001')
  // Makes the server forget every sign-in while the app still holds its token.
  school.students.tokens.clear()
  expect(await ill.submitHomework(id, played)).toMatchObject({ isSaved: false })
  expect(ill.token).toBe('')
  // The first refusal ends the sign-in, so the other two parts are not even tried, but they are
  // kept.
  expect(await bodies('/homework/save')).toHaveLength(1)

  // Another student on the same device: the count must stay at 1, or the saves would go out under
  // the wrong name.
  await (await signIn('s1002')).sendWaitingSaves()
  expect(await bodies('/homework/save')).toHaveLength(1)
  await (await signIn('s1001')).sendWaitingSaves()
  // One more start finds nothing left to send, otherwise parts would appear twice below.
  await start().sendWaitingSaves()
  expect(work.submissions.map((one) => one.sub_homework_id)).toEqual(parts)
})

it('sends what was saved before the name of its student was known', async () => {
  const { id, parts, work } = give()
  const store = start()
  await store.login({ account: 's1001', password: '123456' })
  // The server knows its students by more than one name.
  const account = crypto.encrypt('S1001@school', crypto.key)
  store.SET_ACCOUNTLIST({ account, password: '' })
  // The first attempt fails, so the save has to wait on the device while its student is still
  // unnamed.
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
  // Sends the waiting run of 50 seconds first, then this one of 9, so the server gets them in the
  // order they were played.
  await store.submitHomework(id, [{ id: parts[0], row: row(5, 0, 9) }])
  expect(work.submissions.map(({ duration }) => duration)).toEqual([50, 9])

  // Only the first of the three parts is refused. The `slice(2)` below skips the two earlier
  // submissions, and parts two and three must follow.
  await disturb('/homework/save', { times: 1, envelope: { code: 1, msg: '系统繁忙' } })
  const played = parts.map((part, index) => ({ id: part, row: row(5, 0, index) }))
  expect(await store.submitHomework(id, played)).toMatchObject({ isSaved: false })
  expect(work.submissions.slice(2).map((one) => one.sub_homework_id)).toEqual(parts.slice(1))
})

it('counts what was refused, also at a sign-out, until the pauses have grown to an hour', async () => {
  const store = await signIn('s1001')
  const { id, parts, work } = give()
  await disturb('/homework/save', { envelope: { code: 1, msg: '系统繁忙' } })
  await store.submitHomework(id, [{ id: parts[0], row: row(5, 0) }])
  expect(await store.handInSaves()).toBe(1)

  // The pauses double from one second: 1000, 2000 and so on up to 2,048,000 ms, twelve in all.
  // Through each of them the save still counts as unsent.
  for (let pause = 1000; pause < 3_600_000; pause *= 2) {
    expect(store.unsentHomework).toHaveLength(1)
    time.now += pause
    await store.sendWaitingSaves()
  }
  // Nothing has arrived yet, but the save no longer holds up a sign-out. It is still kept, and the
  // forced sending after the restart delivers it.
  expect(await store.handInSaves()).toBe(0)
  const again = start()
  expect(again.unsentHomework).toEqual([])
  await control('DELETE', '/faults')
  await again.sendWaitingSaves(true)
  expect(work.submissions).toHaveLength(1)
})

it('repeats nothing that has arrived, and lets no old attempt take the place of a better one', async () => {
  const store = await signIn('s1001')
  const { id, parts, work } = give()
  const save = (right: number, wrong: number, seconds = 30) =>
    store.submitHomework(id, [{ id: parts[0], row: row(right, wrong, seconds) }])
  const times = () => work.submissions.map(({ duration }) => duration)

  // The server stores this save and only the reply is lost, so the app cannot tell whether it has
  // arrived.
  await disturb('/homework/save', { times: 1, drop: 'after' })
  expect(await save(3, 2, 40)).toMatchObject({ isSaved: false })
  // Without the homework's details the app cannot look for the save there, so it goes on counting
  // as unsent. The next try finds it and sends nothing.
  await disturb('/homework/detail', { times: 1, status: 503 })
  expect(await store.handInSaves()).toBe(1)
  expect(await store.handInSaves()).toBe(0)
  expect(times()).toEqual([40])

  // Without a network, while the part is played on another tablet.
  await disturb('/homework', { drop: 'before' })
  for (const [right, seconds] of [
    [0, 10],
    [4, 20],
    [5, 30],
  ])
    await save(right, 5 - right, seconds)
  await control('DELETE', '/faults')
  // Played elsewhere meanwhile, with 4 right. The waiting save with 0 right is then dropped; the
  // one with 4 is not beaten and differs in length, so it is sent, as is the one with 5.
  work.submissions.push({ ...work.submissions[0], correct_count: 4, incorrect_count: 1 })
  expect(await store.handInSaves()).toBe(0)
  expect(times()).toEqual([40, 40, 20, 30])

  // A run just played is sent even though better ones are there; the comparison is for saves that
  // had to wait.
  expect(await save(1, 4, 50)).toMatchObject({ isSaved: true })
  expect(times().at(-1)).toBe(50)
})

it('leaves the rest of what it does for a student who has gone', async () => {
  const store = await signIn('s1001')
  // The delay leaves time to change students before the table of stars arrives.
  await disturb('/setting/getThrough', { times: 1, delay: 100 })
  const saving = expect(store.submitThroughHomework(1, 11, [row(5, 0)])).rejects.toThrow('left')
  await store.logout()
  await store.login({ account: 's1002', password: '123456' })
  await saving
  // Nothing may go out under s1002. The stage waits until s1001 is back.
  expect(await bodies('/studentThrough/save')).toEqual([])
  await (await signIn('s1001')).sendWaitingSaves()
  expect(await bodies('/studentThrough/save')).toHaveLength(1)
})

it('lets nobody wait for a server that does not answer, and saves all the same', async () => {
  const store = await signIn('s1001')
  const { id, parts, work } = give()
  await disturb('/homework/save', { times: 1, delay: 300 })
  await disturb('/setting/getThrough', { times: 1, delay: 300 })
  // Only `setTimeout` is faked, so the network and `Date` go on as usual while ten seconds of
  // waiting pass at once.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const saving = store.submitHomework(id, [{ id: parts[0], row: row(5, 0) }])
  const stage = expect(store.submitThroughHomework(1, 11, [row(5, 0)])).rejects.toThrow()
  await vi.advanceTimersByTimeAsync(10_000)
  vi.useRealTimers()
  expect(await saving).toMatchObject({ isSaved: false })
  await stage
  expect(work.submissions).toHaveLength(0)
  // `Date` has not seen those ten seconds, so it is moved on by hand.
  vi.setSystemTime(Date.now() + 10_000)
  await store.sendWaitingSaves()
  vi.useRealTimers()
  expect(work.submissions).toHaveLength(1)
  expect(await bodies('/studentThrough/save')).toHaveLength(1)
})

// The last column comes from the server's table of stars: 35 of 44 earns two, 3 of 7 none. A stage
// without any answers must give 0 and not fail on the empty total.
it.each([
  [35, 9, 2],
  [3, 4, 0],
  [0, 0, 0],
])('a stage with %i right and %i wrong earns %i stars', async (right, wrong, star) => {
  const store = await signIn('s1001')
  // Two rows become one save: counts and durations are added, 40 + 2 = 42, while the answers stay
  // separate for each row.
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
  // The stage was kept without its stars. They are worked out once the table can be had, and 5
  // right out of 5 gives 3.
  await start().sendWaitingSaves()
  expect(await bodies('/studentThrough/save')).toMatchObject([{ star: 3 }])
})
