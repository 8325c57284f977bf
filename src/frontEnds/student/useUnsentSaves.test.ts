/*
 * Checks when unsent saves go out again, in a mounted app with a mocked server interface and fake
 * timers. Each test begins with one part whose sending has failed, then moves the clock, the
 * network or the visibility of the tab and counts the posts.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api/student'
import type { StudentHomeworkDetail } from '@/api/student/types'
import { useStudentStore } from '@/store/student'
import { mountApp } from '@/testing/mountApp'
import { ServerFailure } from '@/utils/serverFailure'
import { useUnsentSaves } from './useUnsentSaves'

vi.mock('@/api/student')

const post = vi.mocked(api.postStudentHomework)
const row = {
  duration: 9,
  correct_count: 1,
  incorrect_count: 0,
  student_homework_content: { userAnswers: ['1'], userAnswers1: [] },
}

let sight: DocumentVisibilityState
/**
 * The value has to change before the event goes out, because listeners read
 * `document.visibilityState` when they are called.
 */
const look = (now: DocumentVisibilityState) => {
  sight = now
  document.dispatchEvent(new Event('visibilitychange'))
}
/**
 * The async form also lets promises settle between timers, so `pass(0)` is enough to finish work
 * that is already due.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.spyOn(document, 'visibilityState', 'get').mockImplementation(() => sight)
  sight = 'visible'
  post.mockReset().mockRejectedValue(new ServerFailure('', { isLost: true }))
  vi.mocked(api.getStudentHomework).mockResolvedValue({
    code: 0,
    data: { studentSubHomework: [] } as unknown as StudentHomeworkDetail,
  })
})
afterEach(() => vi.useRealTimers())

/** The app with a part of a homework that the server has not taken. */
async function start() {
  const { store } = mountApp(
    { setup: useUnsentSaves, render: () => null },
    {
      useStore: useStudentStore,
      prepare(store) {
        store.SET_TOKEN('token')
        store.SET_USERINFO({ userInfo: { account: 's1001' } })
      },
    },
  )
  // This makes the first post, which fails. The counts in the tests include it.
  await store.submitHomework(1, [{ id: 2, row }])
  await pass(0)
  return store
}

it('tries again after growing pauses, and at once when the network is back', async () => {
  await start()
  await pass(1 + 2 + 4)
  // The server may still be at it.
  expect(post).toHaveBeenCalledOnce()
  // These 56 seconds bring three more posts, which makes four with the first.
  await pass(8 + 16 + 32)
  expect(post).toHaveBeenCalledTimes(4)

  window.dispatchEvent(new Event('offline'))
  await pass(10)
  post.mockResolvedValue({ code: 0, data: null })
  window.dispatchEvent(new Event('online'))
  await pass(0)
  expect(post).toHaveBeenCalledTimes(5)
  // The fifth post was accepted, so nothing is left to send and the count stays.
  await pass(300)
  expect(post).toHaveBeenCalledTimes(5)
})

it('sends nothing from a tab that nobody sees, nor during an exercise', async () => {
  const store = await start()
  look('hidden')
  await pass(300)
  // Play is noted while the tab is still hidden. The other way round, there would be a moment free
  // for sending.
  store.NOTE_PLAY(true)
  look('visible')
  await pass(300)
  expect(post).toHaveBeenCalledOnce()
  store.NOTE_PLAY(false)
  await pass(0)
  expect(post).toHaveBeenCalledTimes(2)
})
