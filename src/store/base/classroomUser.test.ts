/*
 * Drives the classroom and test paper stores against a sandbox server that is started anew for
 * each test and reports the requests that reached it. Each start makes a store on a Pinia of its
 * own, so two starts within one test share only what localStorage holds, as two visits to the page
 * do. The tests plant faults through the control address, act on the store, then compare its state
 * with the arrivals. The table at the end checks single API calls for their method, path and
 * content.
 */
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { startSandbox } from '../../../sandbox/service'
import { caller } from '../../../sandbox/testPlayer'
import { createWorld } from '../../../sandbox/world'
import * as classroomCalls from '@/api/classroom'
import * as testpaperCalls from '@/api/testpaper'
import { hostWith } from '@/testing/hostWith'
import { crypto } from '@/utils/crypto'
import type { AppStore, SavedAccount } from '@/utils/host'
import { isDesktopShell } from '@/utils/platform'
import { useClassroomStore } from '../classroom'
import { useTestpaperStore } from '../testpaper'

vi.mock('@/utils/platform')
vi.mock('@/utils/toast')

interface Arrival {
  method: string
  path: string
  query: object
  body?: unknown
  user?: string
}

let service: Awaited<ReturnType<typeof startSandbox>>
const control = <Reply>(address: string, body?: unknown) =>
  caller(`${service.url}/sandbox`)<Reply>(address, body)
const arrivals = () => control<Arrival[]>('GET /requests')

beforeEach(async () => {
  localStorage.clear()
  const world = createWorld()
  const { accounts } = world.school.teachers
  // The copy keeps the other fields of the first teacher, so t02 signs in with the same password
  // and the tests can change users.
  accounts.push({ ...accounts[0], account: 't02', name: '何老师' })
  service = await startSandbox({ port: 0, world })
  // Both have to point at the new server before a store starts, since its url is known only now.
  vi.stubEnv('APP_BASE_API', `${service.url}/school`)
  vi.stubEnv('APP_BASE_API_1', `${service.url}/school`)
})
afterEach(async () => {
  vi.unstubAllEnvs()
  await service.stop()
})

/** A store as a start of the page makes it. */
function start<Store extends AppStore>(useStore: (pinia: ReturnType<typeof createPinia>) => Store) {
  const store = useStore(createPinia())
  hostWith(store)
  return store
}

/**
 * Deciphers both texts of each account, so that a test can compare plain pairs such as t01:123456.
 */
const remembered = (accounts: readonly SavedAccount[]) =>
  accounts.map(({ value, password }) =>
    [value, password].map((text) => crypto.decrypt(text, crypto.key)).join(':'),
  )

/**
 * A new object for each call: the account store holds on to the form used last and compares its
 * account once a reply is in.
 */
const t01 = () => ({ account: 't01', password: '123456' })

it('signs a teacher in to the classroom, also after a restart', async () => {
  const store = start(useClassroomStore)
  // The sign-in reads the device code while it builds its form, so the code has to be set before
  // login.
  store.SET_DEVICE_INFO({ device_code: 'd1' })
  await store.login(t01())
  await store.getUserInfo()
  expect(await arrivals()).toMatchObject([
    {
      method: 'POST',
      path: '/school/classroom/login/login',
      body: { ...t01(), device_code: 'd1' },
    },
    { method: 'POST', path: '/school/classroom/user/getInfo', user: 't01' },
  ])
  // The token rests there sealed and the password enciphered, so neither may turn up as plain
  // text.
  const saved = localStorage.getItem('korvani-ketang')
  expect(saved).not.toContain(store.token)
  expect(saved).not.toContain('123456')

  expect(start(useClassroomStore)).toMatchObject({ token: store.token, userInfo: store.userInfo })
  // The answer holds for one question, which the next start asks when it lists its saved fields.
  // Token and user record are then left out, but the account list still comes back.
  vi.mocked(isDesktopShell).mockReturnValueOnce(true)
  const inShell = start(useClassroomStore)
  expect([inShell.token, remembered(inShell.accountList)]).toEqual(['', ['t01:123456']])
})

it('remembers the new password, and is signed out by the server', async () => {
  const store = start(useClassroomStore)
  await store.login(t01())
  await store.getUserInfo()
  await store.setPwd({ oldPwd: '123456', newPwd: '654321', confirmPwd: '654321' })
  // A 401 has to end in a sign-out: token and record go, while the remembered account stays, with
  // the password that setPwd has put in.
  await control('POST /faults', { path: '/school/classroom', status: 401 })
  await expect(store.getLists()).rejects.toThrow('获取背景(音乐和图)失败')
  expect([store.token, store.userInfo]).toEqual(['', {}])
  expect(remembered(store.accountList)).toEqual(['t01:654321'])
})

it('takes the token of the last accepted sign-in, and nothing of the user before', async () => {
  const store = start(useTestpaperStore)
  await store.login(t01())
  await store.getUserInfo()
  const { token, userInfo } = store
  expect(userInfo.userInfo?.account).toBe('t01')

  // The refusal comes before the store lets anybody in, so token and record are still those of
  // t01.
  await expect(store.login({ account: 't02', password: 'wrong' })).rejects.toThrow('账号或密码错误')
  expect([store.token, store.userInfo]).toEqual([token, userInfo])

  const signIn = store.login({ account: 't02', password: '123456' })
  expect(store.token).toBe(token)
  await signIn
  // The record at hand is that of t01. The sign-in of t02 must drop it, and it stays empty until
  // getUserInfo is called.
  expect(store.userInfo).toEqual({})
  await store.setPwd({ oldPwd: '123456', newPwd: '654321', confirmPwd: '654321' })
  expect((await arrivals()).at(-1)).toMatchObject({
    path: '/school/topic/user/resetPassword',
    user: 't02',
  })

  // An accepted reply without data brings no token. The store has to end with an empty one, not
  // with that of t02.
  await control('POST /faults', { path: '/school/topic/login', envelope: { code: 0, data: null } })
  await store.login(t01())
  expect(store.token).toBe('')
})

it('loads background music and pictures, or has none', async () => {
  const store = start(useClassroomStore)
  const path = '/school/classroom/config/getLists'
  await control('POST /faults', {
    path,
    times: 1,
    envelope: { code: 0, data: { lists: ['rain'] } },
  })
  await store.getLists()
  expect(store.backLists).toEqual(['rain'])
  await control('POST /faults', { path, envelope: { code: 2, msg: '维护中' } })
  await expect(store.getLists()).rejects.toThrow('获取背景(音乐和图)失败')
  // What was loaded before does not outlive a failed reload.
  expect(store.backLists).toEqual([])
})

const { getActionLists, getCourseLists, getCampusLists } = classroomCalls
// Numbers in a query arrive as text, so id 1 is expected there as '1', while a body keeps the
// number.
it.each<[string, () => Promise<unknown>, object?]>([
  ['GET /classroom/actionOrder/list', getActionLists],
  ['GET /classroom/courseStandard/list', getCourseLists],
  ['GET /classroom/class_date/getCampusLists', getCampusLists],
  [
    'GET /classroom/class_date/getLists',
    () => classroomCalls.getClassDateLists({ id: 1 }),
    { query: { id: '1' } },
  ],
  [
    'GET /classroom/class_date/getStudentLists',
    () => classroomCalls.getStudentLists({ id: 1 }),
    { query: { id: '1' } },
  ],
  [
    'POST /classroom/class_date/signIn',
    () => classroomCalls.signIn({ id: 1 }),
    { body: { id: 1 } },
  ],
  ['PUT /qa', () => testpaperCalls.submitQa({}), { body: {} }],
])('sends %s', async (address, call, content = { query: {} }) => {
  start(useClassroomStore)
  const [method, path] = address.split(' ')
  await control('POST /faults', { path: '/school', envelope: { code: 0, data: 'reply' } })
  expect(await call()).toMatchObject({ data: 'reply' })
  // The expected array has one entry, so a call that sent two requests would fail here.
  expect(await arrivals()).toMatchObject([{ method, path: `/school${path}`, ...content }])
})
