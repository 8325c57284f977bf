/*
 * Saves numbered states through `openState`, sets local storage or the disk copy back to an older
 * one, and starts again to see which state returns. The database is a mock over the variable
 * `disk`, so a test can age it by assignment. Both places carry a revision, and the disk wins only
 * where its own is larger.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createDiskCopy } from './diskCopy'
import { findNewestState, openState } from './savedState'
import type { Parts } from './stateParts'

vi.mock('./diskCopy')

const KEY = 'app'
const state = (count: number) => ({
  token: '',
  list: [count],
  record: { 'a/b': count, '"': { deep: true } },
  none: {},
  unset: undefined,
})

/** The database of this device. */
let disk: Parts

beforeEach(() => {
  localStorage.clear()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  disk = new Map()
  vi.mocked(createDiskCopy).mockReturnValue({
    read: async () => disk,
    write: async (parts) => {
      // A new map for each write: a reference to `disk` taken earlier remains the older copy.
      disk = new Map(parts)
    },
  })
})

async function start() {
  // Has to come before `openState`, which picks up what was found on the disk and forgets it.
  await findNewestState(KEY)
  const { saved, save } = openState(KEY)
  return { saved: JSON.parse(saved ?? 'null') as unknown, save }
}

it('comes back from the disk where local storage is older', async () => {
  const { saved, save } = await start()
  expect(saved).toBeNull()
  save(state(1))
  // Takes the revision along with the text; without it the old state would pass for the newest.
  const old = { ...localStorage }
  save(state(2))
  Object.assign(localStorage, old)
  expect((await start()).saved).toEqual(JSON.parse(JSON.stringify(state(2))))
})

it('comes back from local storage where the disk copy is older, or cannot be read', async () => {
  const { save } = await start()
  save(state(1))
  const old = disk
  save(state(2))
  disk = old
  expect((await start()).saved).toMatchObject({ list: [2] })

  vi.mocked(createDiskCopy).mockReturnValue({
    read: () => Promise.reject(new Error('no database')),
    write: vi.fn(),
  })
  expect((await start()).saved).toMatchObject({ list: [2] })
})

it('is on the disk although local storage is full', async () => {
  const { save } = await start()
  save(state(1))
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  // Neither text nor revision gets into local storage, so the disk has the larger revision at the
  // next start.
  save(state(2))
  expect((await start()).saved).toMatchObject({ list: [2] })
})

describe('a database that answers late', () => {
  beforeEach(() => vi.useFakeTimers())
  afterEach(() => vi.useRealTimers())

  /** Starts with an old local storage. Resolves once the database is asked. */
  async function startLate() {
    const { save } = await start()
    save(state(1))
    const old = { ...localStorage }
    save(state(2))
    Object.assign(localStorage, old)

    const newest = disk
    let answer = () => {}
    const read = () => new Promise<Parts>((resolve) => (answer = () => resolve(newest)))
    const write = vi.fn()
    vi.mocked(createDiskCopy).mockReturnValue({ read, write })
    // `started` is wrapped in an object so that awaiting `startLate` does not wait for it too.
    // `answer` is looked up only when called, because `read` replaces it.
    return { started: start(), answer: () => answer(), write }
  }

  it('is heard although the page has slept meanwhile', async () => {
    const timers: (() => void)[] = []
    const note = (call: () => void) => timers.push(call)
    vi.spyOn(globalThis, 'setTimeout').mockImplementation(note as never)
    vi.spyOn(globalThis, 'setInterval').mockImplementation(note as never)
    const { started, answer } = await startLate()
    // Whatever was due is done first when the page wakes.
    timers.forEach((call) => call())
    // Each timer has fired once by now, which takes 250 of the 5000 milliseconds; a single long
    // timeout would have given up already.
    answer()
    expect((await started).saved).toMatchObject({ list: [2] })
  })

  it('holds up no screen for good, and still keeps what is saved from then on', async () => {
    const { started, write } = await startLate()
    // Twenty steps of 250 milliseconds use up the patience, and the old local storage has to do.
    await vi.advanceTimersByTimeAsync(5000)
    const { saved, save } = await started
    expect(saved).toMatchObject({ list: [1] })
    save(state(3))
    expect(write).toHaveBeenCalledOnce()
  })
})

it('is newer than all before, although the clock has been put back', async () => {
  const { save } = await start()
  save(state(1))
  localStorage.clear()
  const { save: saveAgain } = await start()
  const old = disk
  // With the clock at 0 the revision is still the last one plus one, hence above that of `old`.
  vi.spyOn(Date, 'now').mockReturnValue(0)
  saveAgain(state(2))
  disk = old
  expect((await start()).saved).toMatchObject({ list: [2] })
})
