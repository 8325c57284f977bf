/*
 * Checks on a faked clock that equal calls share one outcome until it arrives or five seconds have
 * passed.
 */
import { expect, it, vi } from 'vitest'
import { joinTaps } from './joinTaps'

it('runs once for two quick taps, and anew for another wish, for a later or a lost one', async () => {
  vi.useFakeTimers()
  const replies: ((reply: number) => void)[] = []
  const ask = vi.fn<(wish: object) => Promise<number>>(
    () => new Promise((resolve) => replies.push(resolve)),
  )
  const tap = joinTaps(ask)

  const taps = [tap({ id: 1 }), tap({ id: 1 }), tap({ id: 2 })]
  replies[0](7)
  replies[1](8)
  expect(await Promise.all(taps)).toEqual([7, 7, 8])

  void tap({ id: 1 })
  // One millisecond short of the limit the tap still joins the third call; at exactly 5000 it
  // starts a fourth.
  vi.advanceTimersByTime(4999)
  void tap({ id: 1 })
  expect(ask).toHaveBeenCalledTimes(3)
  vi.advanceTimersByTime(1)
  void tap({ id: 1 })
  expect(ask).toHaveBeenCalledTimes(4)
  vi.useRealTimers()
})
