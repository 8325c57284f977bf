// @vitest-environment node
import { afterEach, beforeEach, expect, it } from 'vitest'
import { startSandbox } from '../service'
import { caller } from '../testPlayer'

let service: Awaited<ReturnType<typeof startSandbox>>
// Each test gets a sandbox of its own, so a password or version changed in one does not reach the
// next. Port 0 has the system pick a free port.
beforeEach(async () => {
  service = await startSandbox({ port: 0 })
})
// Returning the result lets vitest wait for it if it is a promise.
afterEach(() => service.stop())

type Reply = { code: number; data: Record<string, string> }

async function signIn(prefix: string, account: string, password = '123456') {
  const login = await caller(`${service.url}/school`)<Reply>(`POST ${prefix}/login/login`, {
    account,
    password,
  })
  // The name of the token differs between the two groups, so the first value is taken whatever its
  // key. A refused login may have no data; the token is then undefined, and login can still be
  // checked.
  const [token] = Object.values(login.data ?? {})
  return { login, call: caller(`${service.url}/school`, { Authorization: `Bearer ${token}` }) }
}

it('lets students and teachers in, each at their own door', async () => {
  const student = await signIn('/student', 's1001')
  expect(student.login.data).toHaveProperty('Student-Token')
  expect(await student.call('GET /student/user/getInfo')).toMatchObject({
    data: { userInfo: { account: 's1001', name: '林小满' } },
  })
  // A student's token is good for the student paths alone, and below the same holds for a
  // teacher's.
  expect(await student.call('GET /teacher/user/getInfo')).toMatchObject({ code: 401 })
  const teacher = await signIn('/teacher', 't01')
  expect(teacher.login.data).toHaveProperty('Teacher-Token')
  expect(await teacher.call('GET /student/setting/getPersonal')).toMatchObject({ code: 401 })
  // The account exists, but not among the teachers, so the login itself fails.
  expect((await signIn('/teacher', 's1001')).login.code).toBe(1)
})

it('answers the drills of signed-in students and teachers alone', async () => {
  // With type 2 the numbers are not shuffled, and one round gives just two rows, so both sums can
  // be foretold in full.
  const body = { number: 2, num_array: '12,5', loop_count: 1, question_type: 2, type: 2 }
  const list = ['12', '5']
  const reply = { code: 0, data: { process: [{ list }, { list }] } }
  for (const [prefix, account, terminal] of [
    ['/student', 's1001', 'student'],
    ['/teacher', 't01', 'classroomv2'],
  ]) {
    const { call } = await signIn(prefix, account)
    const address = `POST /${terminal}/addSubtract/fixedLoop`
    expect(await call(address, body)).toMatchObject(reply)
    // An empty text leaves no number after the split, which repeatedNumbers refuses with this
    // message.
    expect(await call(address, { ...body, num_array: '' })).toMatchObject({
      code: 1,
      msg: '数组不能为空',
    })
    // The same request without a token is turned away.
    expect(await caller(`${service.url}/drills`)(address, body)).toMatchObject({ code: 401 })
  }
})

it('takes a new password and new fields, and nothing that is not the user’s to set', async () => {
  const { call } = await signIn('/student', 's1002')
  const change = { old_password: '123456', password: 'abacus', repassword: 'abacus' }
  expect(await call('PUT /student/user/resetPassword', change)).toMatchObject({ code: 0 })
  // 0 must be taken as a value and not as a missing field.
  expect(await call('PUT /student/user/save', { read_ten: 0 })).toMatchObject({ code: 0 })
  expect(await call('PUT /student/user/save', { account: 's1001' })).toMatchObject({ code: 1 })
  // The type counts too: the number 0 was accepted, the text "1" is not.
  expect(await call('PUT /student/user/save', { read_ten: '1' })).toMatchObject({ code: 1 })
  // Logging out ends the token, so the same caller is a stranger at the next request.
  await call('POST /student/login/logout')
  expect(await call('GET /student/user/getInfo')).toMatchObject({ code: 401 })

  expect((await signIn('/student', 's1002')).login.code).toBe(1)
  // Signing in anew shows what was kept: read_ten is still 0 and the account still s1002, so the
  // refused saves changed nothing.
  const again = await signIn('/student', 's1002', 'abacus')
  expect(await again.call('GET /student/user/getInfo')).toMatchObject({
    data: { userInfo: { account: 's1002', read_ten: 0 } },
  })
})

it('offers the versions that a test has set, before a sign-in too', async () => {
  const versions = { android: { version: '1.0.600', url: 'https://example.com/new' } }
  // Goes to the root of the service, not to the school below it, and the caller after it has no
  // token.
  await caller(service.url)('POST /sandbox/versions', versions)
  const ask = caller(`${service.url}/school`)
  expect(await ask('GET /student/upgrade/getVersion')).toMatchObject({ code: 0, data: versions })
  expect(await ask('GET /teacher/upgrade/getVersion')).toMatchObject({ code: 0, data: versions })
})
