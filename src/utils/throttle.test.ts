/*
 * Drives the throttle with a fake clock; the threshold 0 falls back to 160 ms.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { throttle } from './throttle'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

it('runs once per threshold during a burst, and once after it', () => {
  const runs: number[] = []
  const start = performance.now()
  const call = throttle(
    runs,
    function (text) {
      this.push(performance.now() - start)
      expect(text).toBe('tap')
    },
    0,
    'tap',
  )

  for (let time = 0; time <= 450; time += 50) {
    call()
    vi.advanceTimersByTime(50)
  }
  vi.advanceTimersByTime(1000)
  // With calls every 50 ms, 200 and 400 are the first past each threshold; the call at 450 fires
  // 160 later.
  expect(runs).toEqual([200, 400, 610])
})
