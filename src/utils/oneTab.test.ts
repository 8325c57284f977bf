/*
 * Checks that work under a shared name runs in one tab at a time, and runs anyway where the
 * browser offers no usable locks. Stubbed globals and fake timers are undone after each test, as
 * the cases need different navigators.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { inOneTab } from './oneTab'

afterEach(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

it.each([
  ['has no locks', {}],
  [
    'refuses them',
    { locks: { query: () => Promise.reject(new DOMException('', 'SecurityError')) } },
  ],
])('does the work all the same where the browser %s', async (_, navigator) => {
  vi.stubGlobal('navigator', navigator)
  expect(await inOneTab('save', async () => 'saved')).toBe('saved')
})

type Turn = (lock: object | null) => unknown

/** The locks of a browser, with a single name. */
function createLocks() {
  // The last turn in the queue; a new one chains onto it, and it is cleared only if no other has
  // queued since.
  let held: Promise<unknown> | undefined
  function take(turn: Turn) {
    const mine = Promise.resolve(held)
      .then(() => turn({}))
      .finally(() => {
        if (held === mine) held = undefined
      })
    held = mine
    return mine
  }
  return {
    query: () => Promise.resolve({}),
    request(_name: string, ...[options, turn]: [Turn] | [object, Turn]) {
      if (!turn) return take(options as Turn)
      // As with `ifAvailable`, a taken lock is answered at once with null instead of queueing.
      return held ? Promise.resolve(turn(null)) : take(turn)
    },
  }
}

it('gives the next tab its turn once that knows of the work, and holds up nobody else', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('navigator', { locks: createLocks() })
  const work = vi.fn((hasWaited: boolean) => Promise.resolve(hasWaited))
  expect(await inOneTab('save', work)).toBe(false)

  const next = inOneTab('save', work)
  // The first call has resolved but keeps the lock for 500 ms, so at 100 ms the second still
  // waits. By 1000 ms it has run, with `hasWaited` true.
  await vi.advanceTimersByTimeAsync(100)
  expect(work).toHaveBeenCalledOnce()
  await vi.advanceTimersByTimeAsync(900)
  expect(await next).toBe(true)
})
