/*
 * Runs the account store against a made-up server. A test fills `answers` and `delays` by the last
 * step of a path, and the adapter notes each request in `calls`. `start` builds a new store over
 * the same local storage, so a second call in a test stands for a reload and shows what was really
 * saved. All of these are emptied before each test.
 */
import axios, { AxiosHeaders, type InternalAxiosRequestConfig } from 'axios'
import { createPinia, defineStore } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { markRaw } from 'vue'
import type { AccountRecord, CallOptions } from '@/api/accountCalls'
import { getAC } from '@/utils/audios'
import { crypto } from '@/utils/crypto'
import { provideHost, type AppStore, type Host } from '@/utils/host'
import { isDesktopShell } from '@/utils/platform'
import { useAbacusSettings } from './abacusSettings'
import { useAccount, type AccountRules } from './account'
import { useFrameState } from './frame'
import { createPersistence } from './persistence'
import { useSideMenu } from './sideMenu'

// Vitest lifts this above the imports, so the store's modules load with the mock in place.
vi.mock('@/utils/platform')

/** The answers of the server, by the last step of the path. */
const answers: Record<string, () => { data?: unknown; code?: number; headers?: object }> = {}
const calls: InternalAxiosRequestConfig[] = []
/** What the next answer waits for. */
const delays: Record<string, Promise<void>> = {}

// A request is noted before it waits, so a test can look at one that is still under way.
axios.defaults.adapter = async (config) => {
  calls.push(config)
  const name = config.url?.split('/').at(-1) ?? ''
  // The promise is looked up once, when the request comes: deleting the entry later frees new
  // requests, not one that waits already.
  await delays[name]
  // The answer is read after the wait, so a test may change it while a request is held. Without an
  // entry the reply is code 0 with null data. A refusal is a code in the body; the HTTP status
  // stays 200.
  const { headers, ...body } = { code: 0, data: null, ...answers[name]?.() }
  const reply = { data: body, headers: new AxiosHeaders({ ...headers }) }
  return { ...reply, status: 200, statusText: '', config }
}

// The HTTP client takes the adapter over when it loads.
const { accountCalls, callsTo } = await import('@/api/accountCalls')

const SERVER = 'https://school.test/api'
const record = { userInfo: { account: 's1001', avatar: '/files/1.png', read_plus: 0, read_ten: 1 } }

type Rules = Omit<AccountRules<AccountRecord>, 'api'>

/** A front end's store as it begins, at a start of the page. */
function start(rules: Rules = { tokenField: 'Student-Token' }) {
  const api = accountCalls(callsTo(() => SERVER, '/student'))
  // Each start needs its own pinia: in a shared one the id "student" would give back the store
  // that exists already, and nothing would be read from storage.
  const store = defineStore('student', () => {
    const persistence = createPersistence('test-student')
    const frame = useFrameState(persistence)
    const { savedFields, ...account } = useAccount(persistence, frame, { api, ...rules })
    persistence.persist({ systemLocalStore: frame.systemLocalStore, ...savedFields })
    return {
      ...frame,
      ...account,
      ...useSideMenu(persistence, true),
      ...useAbacusSettings(persistence),
      AC: markRaw(getAC()),
    }
  })(createPinia())
  // The cast covers the parts of a host that are not given here, while `satisfies` still checks
  // the store.
  provideHost({ store: store satisfies AppStore } as unknown as Host)
  return store
}

/**
 * The list holds name and password encrypted; an entry comes out as "s1001:123456".
 */
const remembered = ({ accountList }: ReturnType<typeof start>) =>
  accountList.map(({ value, password }) =>
    [value, password].map((text) => crypto.decrypt(text, crypto.key)).join(':'),
  )

beforeEach(() => {
  localStorage.clear()
  // Emptied in place, because the adapter keeps using these same objects.
  calls.length = 0
  for (const name of Object.keys(answers)) delete answers[name]
  for (const name of Object.keys(delays)) delete delays[name]
  // Both places hold a token, and they differ, so a test can tell which one the rules have picked.
  answers.login = () => ({
    data: { 'Student-Token': 'in data' },
    headers: { authorization: 'Bearer in header' },
  })
  answers.getInfo = () => ({ data: record })
})

it.each([
  ['a field', { tokenField: 'Student-Token' }, 'in data'],
  ['the header', {}, 'in header'],
])('signs in with the token in %s, until the sign-out', async (_, rules, token) => {
  const store = start(rules)
  await store.login({ account: 's1001', password: '123456' })
  // With these rules `login` sends only its own request, so the record has to be fetched
  // separately.
  await store.getUserInfo()

  const again = start(rules)
  expect(again.token).toBe(token)
  expect(again.userInfo).toEqual(record)
  expect(remembered(again)).toEqual(['s1001:123456'])
  // Neither the token nor the password may be readable in storage.
  expect(JSON.stringify(localStorage)).not.toMatch(new RegExp(`${token}|123456`))

  await again.logout()
  // The request must still carry the token, though signing out clears it.
  expect(calls.at(-1)?.headers.Authorization).toBe(`Bearer ${token}`)
  const afterwards = start(rules)
  expect([afterwards.token, afterwards.userInfo]).toEqual(['', {}])
  expect(remembered(afterwards)).toEqual(['s1001:123456'])
})

it('signs out at once, whatever the server answers', async () => {
  const store = start()
  await store.login({ account: 's1001', password: '123456' })
  answers.logout = () => ({ code: 2 })
  const told = store.logout()
  // Looked at before the reply is awaited: the saved token must be gone by then, and the refusal
  // must not make `logout` fail afterwards.
  expect(start().token).toBe('')
  await told
})

it('asks for a sign-in at each start in the desktop shell', async () => {
  // True for one call only. The token is then missing at the next start, but the remembered
  // account stays.
  vi.mocked(isDesktopShell).mockReturnValueOnce(true)
  const store = start()
  await store.login({ account: 's1001', password: '123456' })
  const again = start()
  expect([again.token, remembered(again)]).toEqual(['', ['s1001:123456']])
})

it('sends the device code where it is asked to', async () => {
  const store = start({ tokenField: 'Student-Token', sendsDeviceCode: true })
  store.SET_DEVICE_INFO({ device_code: 'd1' })
  await store.login({ account: 's1001', password: '123456' })
  expect(JSON.parse(calls[0].data as string)).toEqual({
    account: 's1001',
    password: '123456',
    device_code: 'd1',
  })
})

it('lets a user in without the institution, and asks for it until it is there', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The name repeats the token it was called with, which shows that the new user's own token is
  // handed over.
  const getInstitution = vi.fn(async ({ ownToken }: CallOptions) => ({
    data: { name: `seen by ${ownToken}` },
  }))
  getInstitution.mockRejectedValueOnce(new Error('no such institution'))
  const store = start({ tokenField: 'Student-Token', getInstitution })
  await store.login({ account: 's1001', password: '123456' })
  expect([store.userInfo, store.institutions]).toEqual([record, {}])
  await store.completeSignIn()
  await store.completeSignIn()
  expect(store.institutions).toEqual({ name: 'seen by in data' })
  // One call failed during the sign-in and one succeeded after it; the second `completeSignIn`
  // finds the institution there and does not ask.
  expect(getInstitution).toHaveBeenCalledTimes(2)
})

it('lets in nobody whose sign-in stops half-way', async () => {
  const rules = { tokenField: 'Student-Token', getInstitution: async () => ({ data: null }) }
  const form = { account: 's1001', password: '123456' }
  const nobody = { token: '', userInfo: {}, accountList: [] }
  const store = start(rules)

  answers.getInfo = () => ({ code: 2, msg: '维护中' })
  await expect(store.login(form)).rejects.toThrow('维护中')
  answers.getInfo = () => ({ data: record })
  // Never settles, so this sign-in stays stuck between its token and the user's record.
  delays.getInfo = new Promise(() => {})
  void store.login(form)
  await vi.waitFor(() => expect(calls.at(-1)?.url).toContain('getInfo'))
  // Checks the running store and one read from storage: before the record is there, neither may
  // hold the token.
  for (const device of [store, start(rules)]) expect(device).toMatchObject(nobody)

  delete delays.getInfo
  // Ends the stuck sign-in. Otherwise the next press, with the same form, would join it and wait
  // for ever.
  store.LOGOUT()
  await store.login(form)
  expect(start(rules)).toMatchObject({ token: 'in data', userInfo: record })
})

it('asks once more for a user whom a stumbling server has left out', async () => {
  const store = start()
  await store.login({ account: 's1001', password: '123456' })
  answers.getInfo = () => ({ data: { userInfo: null } })
  await store.getUserInfo()
  expect(store.userInfo).toEqual({})
  answers.getInfo = () => ({ data: record })
  await store.completeSignIn()
  expect(store.userInfo).toEqual(record)
})

it('keeps a choice that was made while an older record was on its way', async () => {
  const store = start()
  await store.login({ account: 's1001', password: '123456' })
  await store.getUserInfo()
  let arrive = () => {}
  const way = new Promise<void>((resolve) => (arrive = resolve))
  delays.getInfo = way

  // Asked for before the choice is made, so its record still says 1 when it arrives after the
  // save.
  const late = store.getUserInfo()
  await store.updateUserInfo({ key: 'read_ten', value: 0 })
  arrive()
  await late
  expect(store.userInfo.userInfo?.read_ten).toBe(0)
  // What the server knows by now counts again.
  await store.getUserInfo()
  expect(store.userInfo.userInfo?.read_ten).toBe(1)
})

it('saves two quick picks in their order, and shows the last one', async () => {
  const store = start()
  await store.login({ account: 's1001', password: '123456' })
  await store.getUserInfo()
  let arrive = () => {}
  delays.save = new Promise<void>((resolve) => (arrive = resolve))
  // Shows the value at once and then saves it, as a quick pick does.
  const pick = (value: number) => {
    store.UPDATE_USERINFO({ key: 'read_ten', value })
    return store.updateUserInfo({ key: 'read_ten', value })
  }
  const saved = () =>
    calls.filter(({ url }) => url?.endsWith('/save')).map(({ data }) => JSON.parse(data as string))

  const first = pick(0)
  const second = pick(1)
  // The second save must not leave while the first is held, or the server could take them in the
  // wrong order.
  await vi.waitFor(() => expect(saved()).toEqual([{ read_ten: 0 }]))
  arrive()
  await first
  // The end of the first save must not set the display back to 0.
  expect(store.userInfo.userInfo?.read_ten).toBe(1)
  await second
  expect(saved()).toEqual([{ read_ten: 0 }, { read_ten: 1 }])
})

it.each([
  ['login', '登录失败', { account: 's1001', password: '123456' }],
  ['getInfo', '获取用户数据失败'],
  ['save', '更新用户数据失败', { key: 'read_ten', value: 0 }],
  ['resetPassword', '修改失败', { oldPwd: '1', newPwd: '2', confirmPwd: '2' }],
])('has words for a refusal without any: %s', async (path, text, form?: object) => {
  const store = start()
  store.SET_TOKEN('token')
  const actions = {
    login: store.login,
    getInfo: store.getUserInfo,
    save: store.updateUserInfo,
    resetPassword: store.setPwd,
  }
  // The actions take different forms, so the cast gives them one signature for the table.
  const act = actions[path as keyof typeof actions] as (form?: object) => Promise<unknown>
  // Without a message the store's own words are thrown; with one, as below, the server's words go
  // first.
  answers[path] = () => ({ code: 2 })
  await expect(act(form)).rejects.toThrow(text)
  answers[path] = () => ({ code: 2, msg: '维护中' })
  await expect(act(form)).rejects.toThrow('维护中')
  // No refusal signs the user out, not even that of a new login.
  expect(store.token).toBe('token')
})

it('remembers a new password under the name that was typed, once the server has taken it', async () => {
  const store = start()
  await store.login({ account: 's1002', password: 'other' })
  // The typed name differs from the record's "s1001", so the entry can only be found by what was
  // typed. The other account must stay as it is.
  await store.login({ account: 'S1001@school', password: '123456' })
  await store.getUserInfo()

  const change = { oldPwd: '123456', newPwd: 'abacus', confirmPwd: 'abacus' }
  answers.resetPassword = () => ({ code: 2 })
  await expect(store.setPwd(change)).rejects.toThrow()
  expect(remembered(store)).toEqual(['s1002:other', 'S1001@school:123456'])

  answers.resetPassword = () => ({ code: 0 })
  // This store has never seen the form: the typed name has to come from storage.
  const again = start()
  await again.setPwd(change)
  expect(remembered(again)).toEqual(['s1002:other', 'S1001@school:abacus'])
})

it('asks again for a user whose record came without its content', async () => {
  const store = start()
  store.SET_TOKEN('token')
  answers.getInfo = () => ({ data: { userInfo: null } })
  await store.getUserInfo()
  answers.getInfo = () => ({ data: record })
  await store.completeSignIn()
  expect(store.userInfo).toEqual(record)
})

it('gives no late reply to the next user', async () => {
  const store = start()
  await store.login({ account: 's1001', password: '123456' })
  const late = store.getUserInfo()
  const signOut = store.logout()
  store.LOGOUT()
  // The next user is in while the record and the sign-out of the last one are still open. Neither
  // may fill or clear anything when it ends.
  store.SET_TOKEN('of the next')
  await Promise.all([late, signOut])
  expect([store.token, store.userInfo]).toEqual(['of the next', {}])
})

describe('a press on the form, while a sign-in is under way,', () => {
  // Shared by the tests of this group, and changed by the last one, which therefore has to stay
  // last.
  const form = { account: 's1001', password: '123456' }
  const names = () => calls.map(({ data }) => (JSON.parse(data as string) as typeof form).account)

  /** Presses for s1001, with the reply on its way. */
  function press() {
    let arrive = () => {}
    delays.login = new Promise<void>((resolve) => (arrive = resolve))
    const store = start()
    return { store, first: store.login(form), arrive }
  }

  it('joins it, and alone hears how it ends', async () => {
    const { store, first, arrive } = press()
    // A copy, so the two presses are matched by their content and not by being one object.
    const second = store.login({ ...form })
    expect(store.isSigningIn(form)).toBe(true)
    answers.login = () => ({ code: 1, msg: '账号已停用' })
    arrive()
    const [told, heard] = await Promise.allSettled([first, second])
    // Both presses fail, but only the later one carries an untold error; the earlier is marked as
    // told, so the message is not shown twice.
    expect(told).toMatchObject({ reason: { told: true } })
    expect(heard).toMatchObject({ reason: { told: false, message: '账号已停用' } })
    expect([names(), store.isSigningIn(form)]).toEqual([['s1001'], false])
  })

  it.each([
    ['of another user', { account: 's1002', password: '123456' }, 0],
    ['with another password', { account: 's1001', password: '654321' }, 0],
    ['that has had no reply for long', form, 30_000],
  ])('takes the place of one %s', async (_, next, wait) => {
    const { store, first, arrive } = press()
    // Moves the clock on in place of waiting. At 30,000 ms even the same form starts a new sign-in
    // and does not join the old one.
    vi.spyOn(performance, 'now').mockReturnValue(performance.now() + wait)
    delete delays.login
    answers.login = () => ({ data: { 'Student-Token': 'of the next' } })
    await store.login(next)
    // Read by the held first request once it is let go; its token must not replace that of the
    // newer sign-in.
    answers.login = () => ({ data: { 'Student-Token': 'late' } })
    arrive()
    await expect(first).rejects.toMatchObject({ told: true })
    expect([names(), store.token]).toEqual([['s1001', next.account], 'of the next'])
    expect(calls.map(({ signal }) => signal?.aborted)).toEqual([true, false])
  })

  it('lets nobody in once somebody else is typing', async () => {
    const { store, first, arrive } = press()
    // Changes the very object that was handed to `login`, as typing in the form would. The reply
    // then no longer fits the form and is dropped, with nothing remembered.
    form.account = 's10'
    arrive()
    await expect(first).rejects.toMatchObject({ told: true })
    expect([store.token, remembered(store)]).toEqual(['', []])
  })
})
