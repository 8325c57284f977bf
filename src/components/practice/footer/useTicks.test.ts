/*
 * Drives the ticking clock by hand, with a mocked performance.now and a setTimeout that just
 * remembers its latest callback. The times compared are those for which the timers were set, not
 * those at which they fire.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { flash } from '../modeKit/frames'
import { useTicks } from './useTicks'

let now = 0
let timer: { callback: () => void; at: number } | undefined

beforeEach(() => {
  now = 0
  vi.spyOn(performance, 'now').mockImplementation(() => now)
  vi.spyOn(window, 'setTimeout').mockImplementation(((callback: () => void, wait: number) => {
    timer = { callback, at: now + wait }
    return 1
  }) as typeof window.setTimeout)
})
afterEach(() => {
  timer = undefined
})

/** The times at which the clock is due while its timers come late by the given milliseconds. */
function dueTimes(...delays: number[]) {
  useTicks(() => {}).start()
  return delays.map((late) => {
    const { callback, at } = timer!
    now = at + late
    callback()
    return at
  })
}

it('does not drift with late timers', () => {
  expect(dueTimes(40, 300, 0, 15, 0)).toEqual([1000, 2000, 3000, 4000, 5000])
})

it('does not count the time in which the device slept', () => {
  // The second timer fires at 62,000 instead of 2,000; the next tick is due at once, and the beat
  // goes on from there.
  const [, , woken, next] = dueTimes(0, 60_000, 0, 0)
  expect([woken, next]).toEqual([62_000, 63_000])
})

it('lets a flashed number go first', () => {
  const number = { animate: () => ({}) } as unknown as Element
  flash(1, number, () => {})
  // The tick due at 1000 waits 59 ms for the flash, yet the one after it stays at 2000.
  expect(dueTimes(0, 0, 0)).toEqual([1000, 1059, 2000])
})
