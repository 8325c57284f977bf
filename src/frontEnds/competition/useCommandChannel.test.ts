/*
 * Checks what a sign-in order does to a device at which player 7 is signed in. The server's calls
 * and the socket helper are mocked, while the store and the channel run for real. `start` fills
 * the store, opens the channel and hands back `order`, which delivers the command as the socket
 * would. From there an order hands in answers, signs out, signs in by device code and perhaps
 * reloads the page; `sent` records the order of the calls, and fake timers drive the waits.
 */
import { flushPromises } from '@vue/test-utils'
import { delay } from 'es-toolkit'
import { beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api/competition'
import { runInApp } from '@/testing/mountApp'
import { reloadPage } from '@/utils/page'
import { ServerFailure } from '@/utils/serverFailure'
import { toast } from '@/utils/toast'
import { initWebsocket } from '@/utils/websocket-helper'
import { useCommandChannel } from './useCommandChannel'

vi.mock('@/api/competition')
vi.mock('@/utils/page')
vi.mock('@/utils/toast')
vi.mock('@/utils/websocket-helper')

const answerTo = (questionId: string) => ({
  ...{ answer: '1', start: '', end: '' },
  ...{ questionId, scheduleId: 's1' },
})
const reply = <Body>(body: Body) => ({ code: '0', body })

/** What reached the server, in its order. */
let sent: string[]

// The reset comes first, as it would also wipe the replies given below it. By default each call
// succeeds and the next player is number 8, so a test overrides only the call it is about.
beforeEach(() => {
  vi.useFakeTimers()
  vi.resetAllMocks()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  sent = []
  const { submitAnswer, logout, loginByDeviceCode, getUserInfo, getFile } = vi.mocked(api)
  submitAnswer.mockImplementation(({ questionId }) => {
    sent.push(String(questionId))
    return Promise.resolve(reply(undefined))
  })
  logout.mockImplementation(() => {
    sent.push('sign-out')
    return Promise.resolve(reply(undefined))
  })
  loginByDeviceCode.mockImplementation(() => {
    sent.push('sign-in')
    return Promise.resolve({ ...reply({ userNo: 8, others: {} }), token: 'of the next one' })
  })
  getUserInfo.mockResolvedValue(reply({ id: 8 }))
  getFile.mockResolvedValue(reply([]))
  // Vitest runs a function returned from `beforeEach` after the test, so real timers come back
  // even when a test fails.
  return () => vi.useRealTimers()
})

/** A device at which player 7 has answered two questions; `order` sends it an order. */
async function start() {
  const { result, store, showLogin } = runInApp(useCommandChannel, {
    prepare(store) {
      store.SET_TOKEN('token')
      store.SET_USERINFO({ id: 7 })
      store.SET_AVATAR('/7.png')
      store.SET_PASSWORD('secret')
      store.SET_COMPETITION_LIST([
        { id: 7, committeeId: 1, loginName: 'p7', changeInitialPassword: false },
      ])
      store.SET_SCHEDULEID('s1')
      store.SET_TRAIN_ANSWERS([answerTo('1'), answerTo('2')])
    },
  })
  let order = () => {}
  // Stands in for the connection: it connects at once with a client that can only subscribe, and
  // keeps the listener so that `order` can call it.
  vi.mocked(initWebsocket).mockImplementation((_, onConnected) => {
    const subscribe = (_channel: string, hear: (message: { body: string }) => void) => {
      order = () => hear({ body: '{"command":"login"}' })
    }
    onConnected({ subscribe } as unknown as Parameters<typeof onConnected>[0])
  })
  // The channel must be open before `order` is returned, for the object below takes the value of
  // that moment; earlier it would be the empty function.
  await result.open('d1')
  return { store, showLogin, order }
}

it('sends all answers before the next player comes, however often that is ordered', async () => {
  const { store, order } = await start()
  // Answer 3 is given while answer 1 is on its way. The last answer has then changed after the
  // first round, so `handIn` goes round once more and 3 still leaves before the sign-out.
  vi.mocked(api.submitAnswer).mockImplementationOnce(({ questionId }) => {
    sent.push(String(questionId))
    store.addAnswer(answerTo('3'))
    return Promise.resolve(reply(undefined))
  })
  order()
  // This order finds the first one still handing in and returns at once, hence a single sign-out
  // and a single sign-in.
  order()
  await flushPromises()
  expect(sent).toEqual(['1', '2', '3', 'sign-out', 'sign-in'])
  expect(store.asideAnswers).toEqual([])
  expect(store.userInfo.id).toBe(8)
  expect(reloadPage).toHaveBeenCalledOnce()
})

it('waits ten seconds for a server that takes no answer, and keeps them for their player', async () => {
  const { store, order } = await start()
  // A promise that never settles leaves the ten seconds of patience as the only way on: at 9,900
  // ms player 7 is still there, at 10,000 ms player 8 is.
  vi.mocked(api.submitAnswer).mockReturnValue(new Promise(() => {}))
  order()
  await vi.advanceTimersByTimeAsync(9900)
  expect(store.userInfo.id).toBe(7)
  await vi.advanceTimersByTimeAsync(100)
  expect(store.userInfo.id).toBe(8)
  expect(store.trainAnswers).toEqual([])
  // Both answers carry the player who gave them, so player 8 being signed in doesn't make them
  // that player's.
  expect(store.asideAnswers).toMatchObject([{ player: '7' }, { player: '7' }])
})

it('asks a server that is away again, until somebody signs in or out', async () => {
  const { store, order } = await start()
  const { loginByDeviceCode } = vi.mocked(api)
  const away = new ServerFailure('', { isLost: true })
  // Two lost replies are followed by the default success, which has to come within seven seconds.
  loginByDeviceCode.mockRejectedValueOnce(away).mockRejectedValueOnce(away)
  order()
  await vi.advanceTimersByTimeAsync(7000)
  expect(store.userInfo.id).toBe(8)

  // `mockReset` also forgets the calls made so far, so the count at the end begins with this
  // second order.
  loginByDeviceCode.mockReset().mockRejectedValue(away)
  order()
  await vi.advanceTimersByTimeAsync(1000)
  // Signing out during the pause ends the repeats: the minute after it brings no second call.
  await store.logout()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(loginByDeviceCode).toHaveBeenCalledOnce()
})

it('leaves nobody signed in, and nothing to sign in with, when the next player is refused', async () => {
  const { store, showLogin, order } = await start()
  // A failure that isn't marked as lost is final: it is told to the user and not tried again. The
  // order ends there, before the page could be reloaded.
  vi.mocked(api.loginByDeviceCode).mockRejectedValue(new ServerFailure('没有座位'))
  order()
  await flushPromises()
  expect(showLogin).toHaveBeenCalled()
  expect(toast).toHaveBeenCalledWith('error', '没有座位', {})
  const { token, userInfo, avatar, password, competitionList } = store
  expect([token, userInfo, avatar, password, competitionList]).toEqual(['', {}, '', '', []])
  expect(reloadPage).not.toHaveBeenCalled()
})

it('leaves the page as it is for a player whose record comes later', async () => {
  const { store, order } = await start()
  // The sign-in itself succeeds, so there is a token, but no user id. The reload needs both.
  vi.mocked(api.getUserInfo).mockRejectedValue(new ServerFailure('', { isLost: true }))
  order()
  await flushPromises()
  expect(store.token).toBe('of the next one')
  expect(reloadPage).not.toHaveBeenCalled()
})

// The time that the sign-in takes counts against the 15,000 ms countdown: after 5,000 ms there are
// 10,000 left. After 40,000 ms the difference is negative and is raised to 1, so a countdown
// remains to be run out. The same player is back, hence no reload.
it.each([
  ['goes on', 5000, 10_000],
  ['is over, at no cost of theirs,', 40_000, 1],
])('brings back a player whose countdown %s', async (_, wait, timeToStart) => {
  const { store, order } = await start()
  store.KEEP_COUNTDOWN(15_000)
  vi.mocked(api.getUserInfo).mockImplementation(() => delay(wait).then(() => reply({ id: 7 })))
  order()
  await vi.advanceTimersByTimeAsync(wait)
  expect([store.token, store.findTimeToStart()]).toEqual(['of the next one', timeToStart])
  expect(reloadPage).not.toHaveBeenCalled()
})

it('follows the later of two orders whose sign-ins cross', async () => {
  const { store, order } = await start()
  let letIn: (reply: Awaited<ReturnType<typeof api.loginByDeviceCode>>) => void = () => {}
  vi.mocked(api.loginByDeviceCode).mockReturnValueOnce(
    new Promise((resolve) => {
      letIn = resolve
    }),
  )
  order()
  // The first order must get past its handing in before the second comes, or the second would be
  // ignored. Its sign-in then hangs until `letIn` is called.
  await flushPromises()
  order()
  await flushPromises()
  // The first sign-in is answered last, with player 9. Token, account list and reload must all
  // remain those of the second order.
  letIn({ ...reply({ userNo: 9, others: {} }), token: 'late' })
  await flushPromises()
  expect(store.token).toBe('of the next one')
  expect(store.competitionList).toMatchObject([{ id: 8 }])
  expect(reloadPage).toHaveBeenCalledOnce()
})
