/*
 * Checks what `useServerAction` does to the lock, the busy overlay and the toasts when an
 * operation fails, overlaps with another, outlasts its screen or gets no answer for ten seconds.
 * Where timing matters, operations are promises that the test ends by hand, so it can look at the
 * state in between. The table of failures goes through `request` with an Axios adapter instead, so
 * the text depends on how real replies are handled. `toast` is mocked, and its calls stand for
 * what the user reads.
 */
import { AxiosError, AxiosHeaders, type AxiosAdapter } from 'axios'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { runInApp } from '@/testing/mountApp'
import { request } from '@/utils/request'
import { toast } from '@/utils/toast'
import { dropAsks } from './useBusyOverlay'
import { useServerAction } from './useServerAction'

vi.mock('@/utils/toast')

beforeEach(() => {
  vi.mocked(toast).mockReset()
  vi.spyOn(console, 'error').mockImplementation(() => {})
})

/**
 * Answers 200 with the given body and throws for other statuses, as Axios does by default; status
 * 0 throws without a response, like a connection that was lost.
 */
const answering =
  (status: number, data?: unknown): AxiosAdapter =>
  async (config) => {
    const response = { status, data, headers: new AxiosHeaders(), config, statusText: '' }
    if (status === 200) return response
    throw new AxiosError('Network Error', 'X', config, {}, status ? response : undefined)
  }

const OWN = '获取作业失败，请稍后再试！'

it.each([
  ["the server's sentence", answering(200, { code: 1, msg: '作业已删除' }), '作业已删除'],
  ["the server's sentence", answering(200, { code: 7, msg: '作业已删除' }), '作业已删除'],
  ["the server's sentence", answering(404, { msg: '作业已删除' }), '作业已删除'],
  ['the own text of a refusal without a word', answering(200, { code: 1 }), OWN],
  ['the own text of a refusal without a word', answering(200, { code: 7, msg: '' }), OWN],
  ['the own text of a refusal without a word', answering(413, '<html></html>'), OWN],
  ['the own text of a reply that lacks its data', answering(200, { code: 0 }), OWN],
  ['a lost connection', answering(0), '网络连接失败，请稍后再试'],
  ['a lost connection', answering(200, '<html></html>'), '网络连接失败，请稍后再试'],
])('shows once, for a failure, %s: %#', async (_, adapter, text) => {
  const { result } = runInApp(useServerAction)
  const load = async () => {
    const { data } = await request<{ data: { list: unknown[] } }>({ adapter })
    return data.list
  }
  expect(await result.run(load, OWN)).toBe(false)
  expect(vi.mocked(toast).mock.calls.map(([, shown]) => shown)).toEqual([text])
})

it('shows the busy overlay until the last of several operations has ended', async () => {
  const { result, store, wrapper } = runInApp(() => [useServerAction(), useServerAction()])
  const saved = vi.spyOn(Storage.prototype, 'setItem')
  const ends: (() => void)[] = []
  // Each action has its own lock, so both operations run at once, and `ends[0]` belongs to the
  // first.
  const runs = result.map(({ run }) => run(() => new Promise<void>((end) => ends.push(end))))
  expect(store.isLoading).toBe(true)
  ends[0]()
  await runs[0]
  expect(store.isLoading).toBe(true)
  ends[1]()
  await runs[1]
  expect(store.isLoading).toBe(false)
  expect(saved).not.toHaveBeenCalled()

  const left = result[0].run(() => new Promise<void>((end) => ends.push(end)))
  wrapper.unmount()
  expect(store.isLoading).toBe(false)
  // Somebody else now needs the overlay. The operation that was left gave up its share at the
  // unmount, so its end must not take this one away.
  store.SET_ISLOADING(true)
  ends[2]()
  await left
  expect(store.isLoading).toBe(true)
})

it('starts nothing for a press on a screen that is fading away, and covers nobody', async () => {
  const { result, store, wrapper } = runInApp(useServerAction)
  wrapper.unmount()
  const operation = vi.fn(() => new Promise(() => {}))
  // Once the screen is gone, `ask` and `refresh` give the lock back and then never settle, hence
  // `void`; the lock is free again for `run` below.
  void result.ask(operation)
  void result.refresh(operation)
  expect([store.isLoading, operation.mock.calls.length]).toEqual([false, 0])
  // What is to be saved is saved.
  void result.run(operation)
  expect([store.isLoading, operation.mock.calls.length]).toEqual([false, 1])
})

describe('a server that is silent for ten seconds', () => {
  beforeEach(() => vi.useFakeTimers())
  afterEach(() => vi.useRealTimers())

  /** Lets an operation wait, and then the user leave. */
  async function start(kind: 'run' | 'ask' | 'refresh') {
    const app = runInApp(useServerAction)
    let fail: (error: Error) => void = () => {}
    const followed = vi.fn()
    const operation = () => new Promise((_, reject) => (fail = reject))
    // `followed` tells whether code after an `await` goes on: once for `run`, which resolves with
    // false, and not at all for an `ask` that was dropped.
    void app.result[kind](operation, OWN).then(followed)
    await vi.advanceTimersByTimeAsync(9999)
    expect([app.store.isSlow, app.store.isLoading, app.result.lockUp.value]).toEqual([
      false,
      true,
      true,
    ])
    await vi.advanceTimersByTimeAsync(1)
    const end = async () => {
      fail(new Error(OWN))
      await vi.advanceTimersByTimeAsync(0)
      return [followed.mock.calls.length, vi.mocked(toast).mock.calls.map(([, text]) => text)]
    }
    return { ...app, end }
  }

  it.each([
    ['goes on with what is saved, and tells how it ends', 'run', true, [1, [OWN]]],
    ['drops what was asked for', 'ask', false, [0, []]],
  ] as const)('%s, when the user leaves', async (_, kind, isLocked, outcome) => {
    for (const isSameScreen of [true, false]) {
      // The first round may have left a toast, which would count in the second.
      vi.mocked(toast).mockReset()
      const { result, store, wrapper, end } = await start(kind)
      expect([store.isSlow, store.isLoading, result.lockUp.value]).toEqual([true, true, true])
      if (isSameScreen) dropAsks()
      else wrapper.unmount()
      // Neither way of leaving frees a save: `dropAsks` does not reach it, and the unmount only
      // uncovers it. An `ask` is aborted and unlocked by both.
      expect(result.lockUp.value).toBe(isLocked)
      expect(await end()).toEqual(outcome)
    }
  })

  it('lets go of a screen that is only refreshed, and of the next refresh at once', async () => {
    const { result, store, end } = await start('refresh')
    expect([store.isLoading, result.lockUp.value]).toEqual([false, false])
    // `isSlow` is still set, so this refresh is let go as soon as it starts, and the cover and the
    // lock are off again when the call returns.
    void result.refresh(() => new Promise(() => {}))
    expect([store.isLoading, result.lockUp.value]).toEqual([false, false])
    // Clears the notes about the slow server, so that only the failure of the first refresh is
    // counted.
    vi.mocked(toast).mockReset()
    expect(await end()).toEqual([1, [OWN]])

    // After a short pause without cover the store no longer counts as slow, so a save covers the
    // screen afresh.
    await vi.advanceTimersByTimeAsync(100)
    void result.run(() => new Promise(() => {}))
    expect([store.isLoading, store.isSlow]).toEqual([true, false])
  })
})
