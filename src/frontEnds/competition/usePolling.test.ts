/*
 * Checks the rhythm of the polls under fake time, by noting the second of each one.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import * as api from '@/api/competition'
import { runInApp } from '@/testing/mountApp'
import { usePolling } from './usePolling'

vi.mock('@/api/competition')

it('asks rarely only where no contest is named twice: a server may slip', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const seconds: number[] = []
  const start = Date.now()
  vi.mocked(api.recycleApi).mockImplementation(async () => {
    seconds.push((Date.now() - start) / 1000)
    const isContest = [1, 3].includes(seconds.length)
    return { code: '0', body: { scheduleIds: isContest ? [9] : [] } }
  })
  runInApp(usePolling, { prepare: (store) => store.SET_TOKEN('token') })
  await vi.advanceTimersByTimeAsync(100_000)
  // Polls 1 and 3 name a contest, so the free one between them changes nothing. Those at 6 and 8
  // are two free ones in a row, hence the minute until 68.
  expect(seconds).toEqual([0, 2, 4, 6, 8, 68])
})
