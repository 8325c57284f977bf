/*
 * Runs `useSignOut` against the real competition store with a mocked API, starting from a
 * signed-in player with two answers still to send. One test lets sending fail, the other lets it
 * hang.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api/competition'
import { useCompetitionStore } from '@/store/competition'
import { runInApp } from '@/testing/mountApp'
import { ServerFailure } from '@/utils/serverFailure'
import { useSignOut } from './useSignOut'

vi.mock('@/api/competition')

const answer = { answer: '1', start: '', end: '', questionId: '7', scheduleId: 's1' }

function leave() {
  const { handInAnswers, logout } = useCompetitionStore()
  return useSignOut({ handIn: handInAnswers, logout })
}

const open = () =>
  runInApp(leave, {
    prepare: (store) => {
      store.SET_TOKEN('token')
      store.SET_USERINFO({ id: 7 })
      store.SET_TRAIN_ANSWERS([answer, { ...answer, questionId: '8' }])
    },
  })

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
})

it('leaves answers behind only after a yes', async () => {
  // Neither answer gets through, so `handIn` resolves with 2 and the sign-out waits for the user's
  // yes.
  vi.mocked(api.submitAnswer).mockRejectedValue(new ServerFailure('', { isLost: true }))
  const { store, result, showLogin } = open()
  await result.logoutHandle()
  expect([result.staying.value, store.token]).toEqual([2, 'token'])
  await result.signOut()
  expect([store.token, showLogin.mock.calls.length]).toEqual(['', 1])
  expect(store.trainAnswers).toHaveLength(2)
})

it('neither holds up nor signs out a player whom a contest calls away meanwhile', async () => {
  // This promise never settles, so `handIn` cannot end the race.
  vi.mocked(api.submitAnswer).mockReturnValue(new Promise(() => {}))
  const { store, result, wrapper } = open()
  const leaving = result.logoutHandle()
  expect(store.isLoading).toBe(true)
  // Unmounting disposes the scope, which resolves `calledAway` with undefined. That is not 0, so
  // `signOut` is not called.
  wrapper.unmount()
  await leaving
  expect([store.isLoading, store.token]).toEqual([false, 'token'])
})
