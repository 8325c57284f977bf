/*
 * Runs the account picker in an app whose API and toasts are mocked, and checks who gets signed
 * in, what is asked of the server and where the router ends up. `start` fills the store and lets
 * sign-ins succeed, while the hook before each test gives the other requests a reply that also
 * notes their names in `sent`. Tests then make single requests fail or wait, tap a card through
 * `clickHandle`, and compare the route, the store and `sent`. A failing or delayed reply is set
 * after `start`, which installs the usual answer to `login2`.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api/competition'
import type { CompetitionAccount } from '@/api/competition/types'
import { runInApp } from '@/testing/mountApp'
import { crypto } from '@/utils/crypto'
import { toast } from '@/utils/toast'
import { usePicker } from './usePicker'

vi.mock('@/api/competition')
vi.mock('@/utils/toast')

const account = (id: number): CompetitionAccount => ({
  id,
  committeeId: 9,
  loginName: `player-${id}`,
  changeInitialPassword: false,
})
const one = account(1)
const other = account(2)

const reply = <Body>(body: Body) => ({ code: '0', body })
const area = { id: 5, soundPlatform: 'p', soundRole: 'r' }
const noReply = new Error('系统繁忙')

/**
 * With one account the picker signs in by itself on mounting, so tests that tap for themselves
 * pass two. The password is stored encrypted because `clickHandle` decrypts it with the same key.
 */
function start(...accounts: CompetitionAccount[]) {
  const app = runInApp(usePicker, {
    prepare: (store) => {
      store.SET_COMPETITION_LIST(accounts)
      store.SET_PASSWORD(crypto.encrypt('123456', crypto.key))
      vi.mocked(api.login2).mockImplementation(async () => {
        return { ...reply({ others: { areaId: 5 } }), token: 'token' }
      })
    },
  })
  return { ...app, path: () => app.router.currentRoute.value.path }
}

/** Which requests went out, in their order. */
let sent: string[]

beforeEach(() => {
  // This comes first, since it would also wipe the replies that are set below.
  vi.resetAllMocks()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  sent = []
  const { getUserInfo, getFile, getCompetitionArea, getFiles, logout } = vi.mocked(api)
  const answer =
    <Body>(name: string, body: Body) =>
    () => {
      // The name is noted when the request is made, not when its reply arrives. A call that a test
      // rejects once bypasses this function and leaves no entry.
      sent.push(name)
      return Promise.resolve(reply(body))
    }
  getFiles.mockResolvedValue({})
  getUserInfo.mockImplementation(answer('player', { id: 1 }))
  getFile.mockImplementation(answer('picture', []))
  getCompetitionArea.mockImplementation(answer('area', area))
  logout.mockImplementation(answer('sign-out', undefined))
})

it('signs in without a tap only when there is a single account', async () => {
  const several = start(one, other)
  await flushPromises()
  expect(api.login2).not.toHaveBeenCalled()
  expect(several.path()).toBe('/')

  const single = start(one)
  await flushPromises()
  const [account] = vi.mocked(api.login2).mock.lastCall ?? []
  // The store holds no device code here, so the picker falls back to 'test'.
  expect(account).toMatchObject({ loginName: 'player-1', deviceCode: 'test' })
  expect(single.store.areaConfig).toEqual(area)
  expect(single.path()).toBe('/competition/info')
})

it('runs one sign-in however often a card is tapped', async () => {
  const { result } = start(one, other)
  // All three taps start before the first one has a reply. `map` also hands over index and array,
  // which `clickHandle` ignores.
  await Promise.all([one, one, other].map(result.clickHandle))
  expect(api.login2).toHaveBeenCalledOnce()
})

it('lets nobody in who has gone back to the form before the reply', async () => {
  const { result, wrapper, store, path } = start(one, other)
  const { login2 } = vi.mocked(api)
  // The usual answer is kept before it is replaced, so that the delayed sign-in still succeeds in
  // the end.
  const accept = login2.getMockImplementation()!
  let arrive = () => {}
  login2.mockImplementation(async (form) => {
    await new Promise<void>((resolve) => (arrive = resolve))
    return accept(form)
  })
  // Awaiting this would hang, because the reply comes only with `arrive()`. The request must be
  // out by then, or `arrive` is still the empty function and the reply never comes.
  void result.clickHandle(one)
  wrapper.unmount()
  arrive()
  await flushPromises()
  // The server has accepted the sign-in, so it is told to end it. Neither the player nor the area
  // is asked for.
  expect([store.token, path(), sent]).toEqual(['', '/', ['sign-out']])
})

it('tells a refusal and lets the player try again', async () => {
  const { result, path } = start(one, other)
  vi.mocked(api.login2).mockRejectedValueOnce(new Error('账号已停用'))
  await result.clickHandle(one)
  expect(toast).toHaveBeenCalledWith('warning', '账号已停用', {})
  expect(path()).toBe('/')
  await result.clickHandle(one)
  expect(path()).toBe('/competition/info')
})

// Each row names the request that fails once and the requests that the second tap has to send.
// Without the player all three are still missing; without the area, only that one. The sign-in
// itself is not repeated.
it.each([
  ['the player', api.getUserInfo, ['area', 'player', 'picture']],
  ['the area', api.getCompetitionArea, ['area']],
] as const)('asks again for %s, then goes on', async (_, request, missing) => {
  const { result, path } = start(one, other)
  vi.mocked(request).mockRejectedValueOnce(noReply)
  await result.clickHandle(one)
  expect(path()).toBe('/')

  sent = []
  await result.clickHandle(one)
  // The order does not matter here. The expected list is copied because `sort` changes its array,
  // and the rows are read-only.
  expect(sent.sort()).toEqual([...missing].sort())
  expect(api.login2).toHaveBeenCalledOnce()
  expect(path()).toBe('/competition/info')
})

it('signs in without the picture, and shows nobody else in its place', async () => {
  const { result, store, path } = start(one, other)
  // Leaves the traces of player 2 behind, so that a failed picture for player 1 would reveal an
  // old one still in the store.
  store.SET_USERINFO({ id: 2 })
  store.SET_AVATAR('/of-another-player.png')
  store.LOGOUT()
  vi.mocked(api.getFile).mockRejectedValueOnce(noReply)
  await result.clickHandle(one)
  expect(path()).toBe('/competition/info')
  expect(store.avatar).toBe('')
})

it('goes on although the missing area fails again', async () => {
  const { result, path } = start(one, other)
  // This fails on every call, unlike the single failure above: the first tap stays on the picker,
  // the second goes on without the area.
  vi.mocked(api.getCompetitionArea).mockRejectedValue(noReply)
  await result.clickHandle(one)
  await result.clickHandle(one)
  expect(path()).toBe('/competition/info')
})

it('signs the first account out before another one is signed in', async () => {
  const { result, path } = start(one, other)
  vi.mocked(api.getCompetitionArea).mockRejectedValueOnce(noReply)
  await result.clickHandle(one)

  sent = []
  // The first account already has a session, although its area is missing, so that session has to
  // end before `login2` is called for the second.
  await result.clickHandle(other)
  expect(sent[0]).toBe('sign-out')
  expect(vi.mocked(api.login2).mock.lastCall?.[0]).toMatchObject({ loginName: 'player-2' })
  expect(path()).toBe('/competition/info')
})
