// @vitest-environment node
import { afterEach, beforeEach, describe, expect, it } from 'vitest'
import type { Id } from '../../src/api/schoolTypes'
import { startSandbox } from '../service'
import { caller } from '../testPlayer'
import { createWorld } from '../world'
import { publish } from './homework'
import { createSchool, type School } from './school'
import { createTerm } from './term'
import { asTask, numbersToWrite, oralTask, sums } from './tasks'

/** In UTC+8 it is the evening before. */
const START = Date.parse('2024-05-05T15:59:59Z')

/**
 * Assigned anew before each test, so nothing that one test changes reaches the next.
 */
let service: Awaited<ReturnType<typeof startSandbox>>
let school: School
let time: number

// The school reads `time` through a function at each call, so a test moves the clock by adding to
// the variable while the service runs. Port 0 has the system pick a free port.
beforeEach(async () => {
  time = START
  school = createSchool(() => time)
  service = await startSandbox({ port: 0, world: createWorld({ school }) })
})
afterEach(() => service.stop())

interface Reply {
  code: number
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- what the tests look into
  data: any
}

/**
 * Signs in and returns a function for further calls under the same prefix. The token is taken as
 * the first value of the reply's data, whatever its name, so that one helper serves both apps.
 */
async function signIn(prefix: 'student' | 'teacher', account: string) {
  const url = `${service.url}/school/${prefix}`
  const form = { account, password: '123456' }
  const { data } = await caller(url)<Reply>('POST /login/login', form)
  const [token] = Object.values<string>(data)
  const call = caller(url, { Authorization: `Bearer ${token}` })
  return (address: string, body?: unknown) => call<Reply>(address, body)
}

const right = { userAnswers: [], userAnswers1: [] }

/**
 * Ids and counts go as texts but the duration as a number, which is how this call wants them.
 * `fields` comes last, so a test can replace one value and leave the rest valid.
 */
const saveOf = (homework: Id, part: Id, fields = {}) => ({
  student_homework_id: String(homework),
  sub_homework_id: String(part),
  duration: 30,
  correct_count: '5',
  incorrect_count: '0',
  student_homework_content: right,
  ...fields,
})

/**
 * Begins one second after `START`, so a homework with this period is still to come until a test
 * moves the clock.
 */
const period = { start: '2024-05-06 00:00:00', end: '2024-05-06 23:59:59' }

/**
 * Publishes straight into the school for tests that are not about the teacher's call. The result
 * is the object that the service works on, so later saves show in it.
 */
function give(...tasks: Parameters<typeof publish>[2]['tasks']) {
  const [schoolClass] = school.classes
  const { students } = schoolClass
  return publish(school, schoolClass, { title: '周一', ...period, tasks, students })
}

describe('a published homework', () => {
  // A function, because `school` is set only in `beforeEach`, after this block has been read.
  const payload = () => ({
    title: '周一',
    target_student: { classId: school.classes[0].id, student: [1001] },
    start_time: period.start,
    end_time: period.end,
    ruls: 'once',
    arrange_week: [],
    selected_task_list: [asTask(numbersToWrite(3)), oralTask('打百子')],
  })

  it('reaches its students when its first day begins in UTC+8, and comes back with figures', async () => {
    const [student, other] = [await signIn('student', 's1001'), await signIn('student', 's1002')]
    const teacher = await signIn('teacher', 't01')
    const current = 'GET /homework/list?expired=0&page=1&limit=3'
    expect(await teacher('POST /homework/save', payload())).toMatchObject({ code: 0 })
    // It is 23:59:59 in UTC+8, one second too early, so even the total is 0.
    expect((await student(current)).data.list).toMatchObject({ data: [], total: 0, per_page: 3 })
    // Now it is exactly 00:00:00, and the start itself already belongs to the period.
    time += 1000
    // The other student is in the same class but not in `target_student`.
    expect((await other(current)).data.list.data).toEqual([])
    // This is the id of the student's own work. The homework has another one, which the teacher's
    // list gives below.
    const [{ id }] = (await student(current)).data.list.data

    const { subHomework } = (await student(`GET /homework/detail?id=${id}`)).data
    expect(subHomework[0].homework_content.exercise.questions).toHaveLength(5)
    const [numbers, oral] = subHomework.map((part: { id: number }) => part.id)
    const save = (part: number, fields = {}) =>
      student('POST /homework/save', saveOf(id, part, fields))
    const first = await save(numbers, { correct_count: '3', incorrect_count: '2' })
    // One of two parts is in, so the homework is not done yet.
    expect(first.data.done).toBe(0)
    expect((await save(oral, { correct_count: '1', duration: 0 })).data.done).toBe(1)
    // The second try comes a minute later, to show that `done_time` keeps the moment when the last
    // missing part first came in.
    time += 60_000
    await save(numbers, { correct_count: '4', incorrect_count: '1', duration: 12 })
    // The latest tries count: 4 right and 1 wrong, plus 1 right for the oral part, make 5 of 6, or
    // 83%. The time adds up all tries: 30 + 0 + 12 = 42.
    const figures = { done: 1, done_time: '2024-05-06 00:00:00', correctRate: '83%' }
    expect((await student(`GET /homework/detail?id=${id}`)).data).toMatchObject({
      ...figures,
      totalTime: 42,
    })

    const [homework] = (await teacher('GET /homework/list?page=1&limit=3')).data.list.data
    expect(homework).toMatchObject({ notCount: 0, notCommentCount: 1 })
    const rows = `GET /homework/getStudentList?homework_id=${homework.id}&page=1&limit=6`
    // One row only, as the work was given to one student. Its `id` is the one that the student's
    // list gave.
    expect((await teacher(rows)).data.list.data).toMatchObject([
      { id, nickname: '林小满', incorrectTotalCount: 1, correctRate: '83%', comment: '' },
    ])
    const range = 'start_time=2024-05-01&end_time=2024-05-06'
    const situation = `GET /studentHomework/list?student_id=1001&page=1&limit=4&${range}`
    // The first tries have 3 + 1 right of 6, or 67%, and took 30 seconds without the 12 of the
    // second try.
    expect((await teacher(`${situation}&is_comment=0`)).data.list.data).toMatchObject([
      { firstCorrectRate: '67%', firstTotalTime: 30, totalTime: 42, totalSmallCount: 6 },
    ])
    await teacher('POST /studentHomework/submitComment', { id, evaluate: '很棒' })
    // With a comment the work leaves the list of those without one, and the student gets to read
    // it.
    expect((await teacher(`${situation}&is_comment=0`)).data.list.data).toEqual([])
    expect((await student(current)).data.list.data).toMatchObject([{ ...figures, comment: '很棒' }])
  })

  // Each row replaces one field of a payload that the test above sees accepted, so that field
  // alone can be the cause of the refusal.
  it.each([
    ['a foreign class', { target_student: { classId: 99, student: [1001] } }],
    ['a student of another class', { target_student: { classId: 1, student: [1001, 1003] } }],
    ['no student', { target_student: { classId: 1, student: [] } }],
    ['no task', { selected_task_list: [] }],
    ['a task without questions', { selected_task_list: [{ title: 'x', mode: 'zzct', data: {} }] }],
    ['an end before its start', { end_time: '2024-05-05 23:59:59' }],
  ])('is refused with %s', async (_, fields) => {
    const teacher = await signIn('teacher', 't01')
    const reply = await teacher('POST /homework/save', { ...payload(), ...fields })
    expect(reply.code).not.toBe(0)
    // A refusal must also leave nothing half published behind.
    expect(school.homework).toEqual([])
  })

  it('is given again, and taken back', async () => {
    const teacher = await signIn('teacher', 't01')
    const student = await signIn('student', 's1001')
    const { id } = give(asTask(sums(3)))
    // Three days and a second after `START` it is 2024-05-09 00:00:00, well past the end of the
    // period.
    time += 3 * 86_400_000 + 1000
    const titles = async (expired: number) =>
      (await student(`GET /homework/list?expired=${expired}`)).data.list.data.length
    expect([await titles(0), await titles(1)]).toEqual([0, 1])
    await teacher('POST /homework/redoHomework', { id })
    // Giving it again adds a second homework and leaves the old one among the expired.
    expect([await titles(0), await titles(1)]).toEqual([1, 1])
    // The new period starts at the beginning of the current day and keeps the old length of
    // 23:59:59.
    expect(school.homework[0]).toMatchObject({
      start: '2024-05-09 00:00:00',
      end: '2024-05-09 23:59:59',
    })
    // `id` is still that of the first homework, so the expired one goes and the new one stays.
    await teacher('POST /homework/cancel', { id })
    expect([await titles(0), await titles(1)]).toEqual([1, 0])
  })
})

it('takes no save of another’s homework, of an unknown part or with other types', async () => {
  const student = await signIn('student', 's1001')
  const homework = give(asTask(sums(3)))
  time += 1000
  const [{ id: part }] = homework.parts
  // Works stand in the order of the class's students, so the first belongs to s1001, who is signed
  // in.
  const [own, others] = homework.works.map(({ id }) => id)
  // In order: another student's work, a part that does not exist, a duration as text, a count as
  // number, and content without its answer lists.
  for (const save of [
    saveOf(others, part),
    saveOf(own, `${part}000`),
    saveOf(own, part, { duration: '30' }),
    saveOf(own, part, { correct_count: 5 }),
    saveOf(own, part, { student_homework_content: {} }),
  ]) {
    expect((await student('POST /homework/save', save)).code).not.toBe(0)
  }
  // Looks at the works of all students, so a save that landed with the wrong one would show as
  // well.
  expect(homework.works.flatMap(({ submissions }) => submissions)).toEqual([])
})

it('lets teachers see and change what is theirs alone', async () => {
  school = createTerm(1, createSchool())
  // The service from `beforeEach` still serves the old school. The new one takes its place in
  // `service`, so `afterEach` stops that one.
  await service.stop()
  service = await startSandbox({ port: 0, world: createWorld({ school }) })
  const [homework] = school.homework
  const [work] = homework.works
  const days = 'start_time=2000-01-01&end_time=2100-01-01'
  // The order matters for t01, whose calls all go through: the student, the homework and the class
  // are removed last, after the calls that need them.
  const calls: [address: string, body?: object][] = [
    ['GET /classes/detail?id=1'],
    ['PUT /classes/update', { id: '1', name: '一班' }],
    ['POST /student/save', { account: 's1036', classes_id: '1' }],
    ['PUT /student/update', { id: '1001', nickname: '小满' }],
    [`GET /student/detail?id=1001&${days}`],
    [`GET /studentHomework/list?student_id=1001&${days}`],
    [`GET /homework/detail?id=${homework.id}`],
    [`GET /homework/getStudentList?homework_id=${homework.id}`],
    [`GET /studentHomework/detail?id=${work.id}&student_id=1001`],
    ['POST /studentHomework/submitComment', { id: work.id, evaluate: '很棒' }],
    ['POST /student/awards', { student_ids: [1001], reward_id: school.rewards[0].id }],
    ['DELETE /user/deleteReward', { id: school.rewards[0].id }],
    ['POST /userTask/lockTask', { id: school.savedTasks[0].id }],
    ['POST /userTask/update', { id: school.savedTasks[0].id, title: '复习' }],
    ['POST /homework/redoHomework', { id: homework.id }],
    ['POST /student/delete', { id: [1001] }],
    ['POST /homework/cancel', { id: homework.id }],
    ['DELETE /classes/delete', { id: [1] }],
  ]
  // The foreign teacher goes first, while everything is still there to be refused. Code 1 is what
  // `refuse` gives, unlike the 400 of `checkBody`, so it is not the form of a body that stops t02.
  for (const [account, code] of [
    ['t02', 1],
    ['t01', 0],
  ] as const) {
    const teacher = await signIn('teacher', account)
    for (const [address, body] of calls) {
      // The address is compared along with the code so that a failure names its call.
      expect([address, (await teacher(address, body)).code]).toEqual([address, code])
    }
  }
  const student = await signIn('student', 's1001')
  const { rewardList } = (await student('GET /user/getUserData')).data
  // Read after the reward was deleted and the student taken out of the class, so diplomas have to
  // outlast both.
  expect(rewardList).toHaveLength(3)
  expect(rewardList[0]).toMatchObject({ title: '明日之星', conclusion: '特颁此证' })
})

it('keeps the results of the stages, each student’s own', async () => {
  const [student, other] = [await signIn('student', 's1001'), await signIn('student', 's1002')]
  const [stage] = (await student('GET /through/list')).data.list.data
  const result = {
    through_id: stage.id,
    sub_through_id: stage.subThrough[0].id,
    correct_count: 5,
    incorrect_count: 0,
    duration: 20,
    star: 3,
    student_through_content: [right],
  }
  const save = (fields = {}) => student('POST /studentThrough/save', { ...result, ...fields })
  expect((await save()).code).toBe(0)
  // The stage exists but has no such inner id.
  expect((await save({ sub_through_id: 99 })).code).not.toBe(0)
  expect((await save({ star: '3' })).code).not.toBe(0)
  const results = async (of: typeof student) =>
    (await of('GET /through/list')).data.list.data[0].studentThrough
  // Exactly one row: the two refused saves have left none.
  expect(await results(student)).toEqual([
    { through_id: result.through_id, sub_through_id: result.sub_through_id, star: 3 },
  ])
  expect(await results(other)).toEqual([])
})

it('keeps a picture that a student uploads, and nothing else', async () => {
  const { data } = await caller(`${service.url}/school/student`)<Reply>('POST /login/login', {
    account: 's1001',
    password: '123456',
  })
  const put = async (type: string) => {
    const body = new FormData()
    body.append('file', new File(['picture'], 'me.png', { type }))
    // No content type is set here, as `fetch` writes it itself together with the boundary of the
    // form.
    const headers = { Authorization: `Bearer ${data['Student-Token']}` }
    const reply = await fetch(`${service.url}/school/student/file/put`, {
      method: 'POST',
      headers,
      body,
    })
    return (await reply.json()) as Reply
  }
  const { file_url } = (await put('image/png')).data
  // Fetched without a token, as an image element in a page would do it.
  const picture = await fetch(`${service.url}/school${file_url}`)
  expect(picture.headers.get('content-type')).toBe('image/png')
  expect(await picture.text()).toBe('picture')
  // The bytes are the same as before, so the declared type alone makes the difference.
  expect((await put('image/svg+xml')).code).toBe(1)
})
