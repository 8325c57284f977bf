/*
 * Runs the leftovers and the polling together against a mocked server, to see when unsent answers
 * and trainings are sent again. `start` sets up one leftover that the server won't take, then the
 * tests move fake time on in seconds and count calls. A new poll record sets off a sending, a
 * failure starts a growing pause, and regained contact ends it. The last test runs the polling
 * alone, with replies that overtake each other.
 */
import { delay } from 'es-toolkit'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api/competition'
import type { RecycleInfo } from '@/api/competition/types'
import { runInApp } from '@/testing/mountApp'
import { ServerFailure } from '@/utils/serverFailure'
import { useLeftovers } from './useLeftovers'
import { usePolling } from './usePolling'

vi.mock('@/api/competition')

const mocked = vi.mocked(api)
const contest = { scheduleIds: [9], competitionStarted: true }
const free = { scheduleIds: [] }
const noReply = new ServerFailure('', { isLost: true })

beforeEach(() => {
  vi.useFakeTimers()
  vi.resetAllMocks()
  vi.spyOn(console, 'error').mockImplementation(() => {})
})
afterEach(() => vi.useRealTimers())

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

/** The app with an answer of an earlier schedule, or with a training, that the server does not take. */
async function start(poll: RecycleInfo, isTraining = false) {
  // Each reply is a fresh copy, because the watch on the record fires only for another object.
  mocked.recycleApi.mockImplementation(() => Promise.resolve({ code: '0', body: { ...poll } }))
  mocked.submitAnswer.mockRejectedValue(new ServerFailure('系统繁忙', { code: '500' }))
  mocked.saveTrainAnswers.mockRejectedValue(noReply)
  // The answer belongs to schedule 8 while the store is at 9, which makes it a leftover.
  const answer = { questionId: '1', answer: '7', start: '', end: '', scheduleId: 8 }
  const { store } = runInApp(() => useLeftovers(usePolling()), {
    prepare(store) {
      store.SET_TOKEN('token')
      store.SET_USERINFO({ id: 1 })
      store.SET_SCHEDULEID(isTraining ? '' : 9)
      store.SET_TRAIN_ANSWERS([{ ...answer, scheduleId: isTraining ? '' : 8 }])
    },
  })
  await pass(0)
  return store
}

/** The seconds at which a call is made. */
async function secondsOf(call: { mock: { calls: unknown[] } }, length: number) {
  const seconds: number[] = []
  for (let second = 0; second < length; second++) {
    const before = call.mock.calls.length
    await pass(1)
    if (call.mock.calls.length > before) seconds.push(second + 1)
  }
  return seconds
}

it('sends an answer again after growing pauses, a minute at most while the server stumbles', async () => {
  await start(contest)
  const seconds = await secondsOf(mocked.submitAnswer, 300)
  // The first pause counts from 0: tries at 1, 3, 7, 15, 31, 63, 123, 183 and 243 seconds give the
  // list below, and the next would come after the 300.
  const pauses = seconds.map((second, index) => second - (seconds[index - 1] ?? 0))
  expect(pauses).toEqual([1, 2, 4, 8, 16, 32, 60, 60, 60])
})

it('asks ever less often about a refused answer, and holds up no other one', async () => {
  const store = await start(contest)
  const refusal = new ServerFailure('系统繁忙', { code: 1 })
  mocked.submitAnswer.mockImplementation(({ questionId }) =>
    questionId === '1' ? Promise.reject(refusal) : Promise.resolve({ code: '0', body: undefined }),
  )
  // Pauses capped at a minute would make 14 tries in 600 seconds, so fewer than 12 shows that a
  // refusal is given longer ones.
  expect((await secondsOf(mocked.submitAnswer, 600)).length).toBeLessThan(12)

  const late = { questionId: '2', answer: '7', start: '', end: '', scheduleId: 8 }
  store.addAnswer(late)
  await pass(4)
  expect(store.waitingAnswers()).toMatchObject([{ questionId: '1' }])

  // The server has been renewed: nobody waits for the end of a pause.
  mocked.submitAnswer.mockResolvedValue({ code: '0', body: undefined })
  // One failed poll drops the contact and the next good one restores it, which ends the pause of
  // answer 1.
  mocked.recycleApi.mockRejectedValueOnce(noReply)
  await pass(6)
  expect(store.waitingAnswers()).toEqual([])
})

it('saves a training once the server is back, though polls are rare', async () => {
  const store = await start(free, true)
  mocked.recycleApi.mockRejectedValue(noReply)
  await store.saveTraining().catch(() => {})
  await pass(40)
  // Only the student's own call has gone out: while polls fail, the training isn't sent again.
  expect(mocked.saveTrainAnswers).toHaveBeenCalledOnce()

  mocked.recycleApi.mockImplementation(() => Promise.resolve({ code: '0', body: { ...free } }))
  mocked.saveTrainAnswers.mockResolvedValue({ code: '0', body: {} })
  window.dispatchEvent(new Event('offline'))
  // The watcher needs this step between the events; back to back, they would leave its value
  // unchanged.
  await pass(1)
  window.dispatchEvent(new Event('online'))
  await pass(1)
  expect(store.finishedTrainings).toEqual([])
})

it('reads every record of a slow server, and none after a later one', async () => {
  // The first poll is answered at 15 seconds. Patience ends at 10, so the second leaves at 12 and
  // is answered at 42; the third leaves at 24 and is answered at 25. Record 2 thus arrives after
  // record 3 and must not replace it. Index 10 below is the state after 11 seconds.
  const seconds = [15, 30]
  vi.mocked(api.recycleApi).mockImplementation(async () => {
    const number = vi.mocked(api.recycleApi).mock.calls.length
    await delay((seconds[number - 1] ?? 1) * 1000)
    return { code: '0', body: { scheduleIds: [number] } }
  })
  const { store } = runInApp(usePolling, { prepare: (store) => store.SET_TOKEN('token') })
  const records: unknown[] = []
  for (let second = 0; second < 50; second++) {
    await vi.advanceTimersByTimeAsync(1000)
    records.push(store.recycleInfo?.scheduleIds?.[0])
  }
  expect([10, 20, 26].map((second) => records[second])).toEqual([undefined, 1, 3])
  expect(records).not.toContain(2)
  expect(store.hasContact).toBe(true)
})
