import axios, { AxiosHeaders, type InternalAxiosRequestConfig } from 'axios'
import { createPinia, defineStore } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { markRaw } from 'vue'
import type { AccountRecord } from '@/api/accountCalls'
import { getAC } from '@/utils/audios'
import { crypto } from '@/utils/crypto'
import { provideHost, type AppStore, type Host } from '@/utils/host'
import { isDesktopShell } from '@/utils/platform'
import { useAbacusSettings } from './abacusSettings'
import { useAccount, type AccountRules } from './account'
import { useFrameState } from './frame'
import { createPersistence } from './persistence'
import { useSideMenu } from './sideMenu'

vi.mock('@/utils/platform')

/** The answers of the server, by the last step of the path. */
const answers: Record<string, () => { data?: unknown; code?: number; headers?: object }> = {}
const calls: InternalAxiosRequestConfig[] = []

axios.defaults.adapter = async (config) => {
  calls.push(config)
  const name = config.url?.split('/').at(-1) ?? ''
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
  provideHost({ store: store satisfies AppStore } as unknown as Host)
  return store
}

const remembered = ({ accountList }: ReturnType<typeof start>) =>
  accountList.map(({ value, password }) =>
    [value, password].map((text) => crypto.decrypt(text, crypto.key)).join(':'),
  )

beforeEach(() => {
  localStorage.clear()
  calls.length = 0
  for (const name of Object.keys(answers)) delete answers[name]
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
  await store.getUserInfo()

  const again = start(rules)
  expect(again.token).toBe(token)
  expect(again.userInfo).toEqual(record)
  expect(again.readingOptions).toEqual({ readPlus: 0, readTen: 1 })
  expect(remembered(again)).toEqual(['s1001:123456'])
  expect(JSON.stringify(localStorage)).not.toMatch(new RegExp(`${token}|123456`))

  await again.logout()
  expect(calls.at(-1)?.headers.Authorization).toBe(`Bearer ${token}`)
  const afterwards = start(rules)
  expect([afterwards.token, afterwards.userInfo]).toEqual(['', {}])
  expect(remembered(afterwards)).toEqual(['s1001:123456'])
})

it('asks for a sign-in at each start in the desktop shell', async () => {
  vi.mocked(isDesktopShell).mockReturnValueOnce(true)
  const store = start()
  await store.login({ account: 's1001', password: '123456' })
  const again = start()
  expect([again.token, remembered(again)]).toEqual(['', ['s1001:123456']])
})

it('sends the device code, and fetches the institution with the new token, where it is asked to', async () => {
  const getInstitution = vi.fn(async () => ({ data: { name: `seen by ${store.token}` } }))
  const store = start({ tokenField: 'Student-Token', sendsDeviceCode: true, getInstitution })
  store.SET_DEVICE_INFO({ device_code: 'd1' })
  await store.login({ account: 's1001', password: '123456' })
  expect(JSON.parse(calls[0].data as string)).toEqual({
    account: 's1001',
    password: '123456',
    device_code: 'd1',
  })
  expect(store.institutions).toEqual({ name: 'seen by in data' })
})

it('remembers a new password under the name that was typed, once the server has taken it', async () => {
  const store = start()
  await store.login({ account: 's1002', password: 'other' })
  await store.login({ account: 'S1001@school', password: '123456' })
  await store.getUserInfo()

  const change = { oldPwd: '123456', newPwd: 'abacus', confirmPwd: 'abacus' }
  answers.resetPassword = () => ({ code: 2 })
  await expect(store.setPwd(change)).rejects.toThrow()
  expect(remembered(store)).toEqual(['s1002:other', 'S1001@school:123456'])

  answers.resetPassword = () => ({ code: 0 })
  const again = start()
  await again.setPwd(change)
  expect(remembered(again)).toEqual(['s1002:other', 'S1001@school:abacus'])
})

it('gives no late reply to the next user', async () => {
  const store = start()
  await store.login({ account: 's1001', password: '123456' })
  const late = store.getUserInfo()
  const signOut = store.logout()
  store.LOGOUT()
  store.SET_TOKEN('of the next')
  await Promise.all([late, signOut])
  expect([store.token, store.userInfo]).toEqual(['of the next', {}])
})
