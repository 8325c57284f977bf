/*
 * Checks that usePageScale, in its page mode, tells a turned tablet from an open keyboard. The
 * helper scaleAt resizes the window, lets the debounce run out and compares the body's style with
 * the store.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { runInApp } from '@/testing/mountApp'
import { pageScale } from '@/utils/pageScale'
import { usePageScale } from './usePageScale'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

it('follows a tablet that is turned, but no keyboard', () => {
  const { store } = runInApp(() => usePageScale('page'))
  const scaleAt = (innerWidth: number, innerHeight: number) => {
    Object.assign(window, { innerWidth, innerHeight })
    window.dispatchEvent(new Event('resize'))
    // Just the debounce delay of usePageScale; with less, the old scale would still stand.
    vi.advanceTimersByTime(10)
    expect(document.body.style.getPropertyValue('--base-val')).toBe(store.scaleNum)
    return Number(store.scaleNum)
  }

  const upright = pageScale(800, 1280)
  expect([scaleAt(800, 1280), scaleAt(800, 700)]).toEqual([upright, upright])
  // Turned with its keyboard open, which then goes and comes back.
  expect(scaleAt(1280, 400)).toBe(pageScale(1280, 400))
  const lying = pageScale(1280, 800)
  // At the same width, 800 is higher than the measured 400 and counts; going back to 400 does not.
  expect([scaleAt(1280, 800), scaleAt(1280, 400)]).toEqual([lying, lying])
})
