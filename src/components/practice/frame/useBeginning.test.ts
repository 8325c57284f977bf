/*
 * Runs `useBeginning` on a fake clock inside a mounted app, whose unmounting ends the scope that
 * the composable watches. `start` is a mock, so each case decides how a try ends.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { runInApp } from '@/testing/mountApp'
import { useBeginning } from './useBeginning'

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockImplementation(() => {})
})
afterEach(() => vi.useRealTimers())

it('tries until the run begins, and says meanwhile that it does not', async () => {
  const start = vi.fn<() => Promise<boolean>>()
  start.mockImplementationOnce(() => {
    throw new Error('A broken paper')
  })
  start.mockResolvedValueOnce(false).mockResolvedValue(true)
  const { result } = runInApp(() => useBeginning(start))
  result.beginSoon()
  const seen = []
  for (let second = 0; second < 9; second++) {
    seen.push(result.isStuck.value)
    await vi.advanceTimersByTimeAsync(1000)
  }
  // Tries fall at 1, 3 and 5 seconds: the first throws, the second resolves with false, the third
  // with true.
  expect(seen).toEqual([false, true, true, true, true, false, false, false, false])
  expect(start).toHaveBeenCalledTimes(3)
})

it('gives up when the screen is left', async () => {
  let finish: (hasBegun: boolean) => void = () => {}
  const start = vi.fn(() => new Promise<boolean>((resolve) => (finish = resolve)))
  const { result, wrapper } = runInApp(() => useBeginning(start))
  result.beginSoon()
  await vi.advanceTimersByTimeAsync(1000)
  wrapper.unmount()
  // The try ends in vain only after the unmounting, so no retry may follow.
  finish(false)
  await vi.advanceTimersByTimeAsync(9000)
  expect(start).toHaveBeenCalledOnce()
})
