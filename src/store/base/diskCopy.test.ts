/*
 * Checks that a state which finds no room is written again until it gets there, and that a newer
 * state replaces an older one still waiting. The faked transaction puts its changes on the disk
 * only when it is done.
 */
import { openDB } from 'idb'
import { expect, it, vi } from 'vitest'
import { createDiskCopy } from './diskCopy'

vi.mock('idb')

it('writes the latest state again until it is on the disk', async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockReturnValue()
  let hasRoom = false
  const disk = new Map<string, string>()
  const transaction = () => {
    const changes: [string, string][] = []
    const store = {
      clear: () => {},
      put: (text: string, part: string) => changes.push([part, text]),
    }
    return {
      store,
      get done() {
        if (!hasRoom) return Promise.reject(new Error('full'))
        for (const change of changes) disk.set(...change)
        return Promise.resolve()
      },
    }
  }
  vi.mocked(openDB).mockResolvedValue({ transaction } as never)

  const { write } = createDiskCopy('app')
  for (const count of ['1', '2']) {
    await write(new Map([['answers', count]]))
    await vi.advanceTimersByTimeAsync(1500)
  }
  expect(disk).toEqual(new Map())
  hasRoom = true
  // The last failure was at 2500 ms and the clock stands at 3000, so the retry at 3500 falls
  // within this second.
  await vi.advanceTimersByTimeAsync(1000)
  expect(disk).toEqual(new Map([['answers', '2']]))
  expect(vi.getTimerCount()).toBe(0)
  vi.useRealTimers()
})
