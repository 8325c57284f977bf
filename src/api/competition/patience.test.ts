/*
 * Each test loads a fresh copy of the module, because learned times live in module variables and
 * would leak from one test to the next. `call` plays the server by moving the fake clock inside
 * `send`, and returns the timeouts that `patiently` handed out.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { ServerFailure } from '@/utils/serverFailure'

let patiently: typeof import('./patience').patiently
let late: ServerFailure
beforeEach(async () => {
  vi.useFakeTimers()
  vi.resetModules()
  ;({ patiently } = await import('./patience'))
  // Imported after the reset, so that the failure's class comes from the same module instance that
  // `patience` loads.
  const failures = await import('@/utils/serverFailure')
  late = new failures.ServerFailure('', { isLost: true, isLate: true })
  return () => vi.useRealTimers()
})

/** Makes calls to a server that takes these seconds for its replies. Tells the time each one had. */
async function call(method: 'get' | 'post', path: string, ...replies: number[]) {
  const times: number[] = []
  for (const seconds of replies) {
    await patiently(method, path, 10_000, async (timeout) => {
      times.push(timeout / 1000)
      // A late call lasts exactly its timeout, which is then doubled for the next try.
      vi.advanceTimersByTime(Math.min(seconds * 1000, timeout))
      if (seconds * 1000 > timeout) throw late
    }).catch(() => {})
  }
  return times
}

// A reply after 11 s gives 22, twice the time needed; 40 doubles to 80 and is cut to 60.
it.each([
  ['runs out of time', [11, 11, 11], [10, 20, 22]],
  ['never gets a reply', [99, 99, 99, 99, 99], [10, 20, 40, 60, 60]],
  ['finds the server well again', [99, 99, 1, 1], [10, 20, 40, 10]],
])('gives a GET that %s its time', async (_, replies, times) => {
  expect(await call('get', '/poll', ...replies)).toEqual(times)
})

it('gives an answer no more time before a silent server, which teaches other calls nothing', async () => {
  expect(await call('get', '/poll', 99, 99)).toEqual([10, 20])
  expect(await call('post', '/answer', 99, 99, 99)).toEqual([10, 10, 10])
})

it('gives an answer more time where the server replies to others meanwhile', async () => {
  const times: number[] = []
  for (let tries = 0; tries < 3; tries++) {
    await patiently('post', '/answer', 10_000, async (timeout) => {
      times.push(timeout / 1000)
      // This reply comes after the outer call's start, so its lateness counts.
      await call('get', '/poll', 1)
      throw late
    }).catch(() => {})
  }
  expect(times).toEqual([10, 20, 40])
})

it('begins with what the server has needed last, and learns for each call apart', async () => {
  // The replies teach 0, 20, 40 and finally 2 × 25 = 50, which a new path starts with.
  await call('get', '/info', 9, 25, 25, 25)
  expect(await call('post', '/answer', 25)).toEqual([50])
  expect(await call('get', '/poll', 1, 1)).toEqual([50, 10])
  expect(await call('post', '/answer', 25)).toEqual([50])
})
