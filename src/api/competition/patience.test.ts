import { beforeEach, expect, it, vi } from 'vitest'
import { ServerFailure } from '@/utils/serverFailure'

const late = new ServerFailure('', { isLost: true, isLate: true })

let patiently: typeof import('./patience').patiently
beforeEach(async () => {
  vi.useFakeTimers()
  vi.resetModules()
  ;({ patiently } = await import('./patience'))
  return () => vi.useRealTimers()
})

/** Makes calls to a server that takes these seconds for its replies. Tells the time each one had. */
async function call(path: string, ...replies: number[]) {
  const times: number[] = []
  for (const seconds of replies) {
    await patiently(path, 10_000, async (timeout) => {
      times.push(timeout / 1000)
      vi.advanceTimersByTime(Math.min(seconds * 1000, timeout))
      if (seconds * 1000 > timeout) throw late
    }).catch(() => {})
  }
  return times
}

it.each([
  ['runs out of time', [11, 11, 11], [10, 20, 22]],
  ['never gets a reply', [99, 99, 99, 99, 99], [10, 20, 40, 60, 60]],
  ['finds the server well again', [99, 99, 1, 1], [10, 20, 40, 10]],
])('gives a call that %s its time', async (_, replies, times) => {
  expect(await call('/answer', ...replies)).toEqual(times)
})

it('begins with what the server has needed last, and learns for each call apart', async () => {
  await call('/info', 9, 25, 25, 25)
  expect(await call('/answer', 25)).toEqual([50])
  expect(await call('/poll', 1, 1)).toEqual([50, 10])
  expect(await call('/answer', 25)).toEqual([50])
})
