/*
 * Plays a server that refuses everything, second by second on fake timers, and checks at which
 * seconds `useTurns` hands out which thing.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { isRefusedForGood, useTurns, type Refusable } from './refusals'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const HOUR = 3_600_000

/** When the server is asked, in seconds, about what it never takes. */
function askFor(time: number, refused: Refusable[]) {
  const turns = useTurns()
  const asked: [second: number, place: number][] = []
  for (let second = 0; second < time / 1000; second++) {
    const thing = turns.next(refused)
    if (thing) {
      asked.push([second, refused.indexOf(thing)])
      // The count must rise before the next call of `next`, which reads the length of the pause
      // from it.
      thing.refusals = (thing.refusals ?? 0) + 1
      turns.noteRefusal()
    }
    vi.advanceTimersByTime(1000)
  }
  return asked
}

it('asks after pauses that grow to an hour', () => {
  const thing = { refusals: 1 }
  const seconds = askFor(4 * HOUR, [thing]).map(([second]) => second)
  // The first goes out at once; then 2, 3, 4 and 5 refusals mean pauses of 2, 4, 8 and 16 seconds.
  expect(seconds.slice(0, 5)).toEqual([0, 2, 6, 14, 30])
  expect(seconds.at(-1)! - seconds.at(-2)!).toBe(3600)
  expect(isRefusedForGood(thing)).toBe(true)
})

it('gives each its turn, and what was refused least the first, without loading the server', () => {
  const many = Array.from({ length: 100 }, () => ({ refusals: 1 }))
  const asked = askFor(HOUR, [...many, { refusals: 0 }])
  expect(asked.slice(0, 3).map(([, place]) => place)).toEqual([100, 0, 1])
  expect(new Set(asked.map(([, place]) => place)).size).toBe(101)
  // Rounds of 101 turns at 1, 2, 4, 8 and 16 seconds fill 3131 seconds, so about 520 requests fit
  // into the hour.
  expect(asked.length).toBeLessThan(700)
})
