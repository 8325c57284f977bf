/*
 * Presses a simulated button under fake timers and counts how often the action runs. `hold` starts
 * the press through the returned listener, while later events go to the window, where the
 * composable listens during a press.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { usePressAndHold } from './usePressAndHold'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function hold(pointerType = 'touch') {
  const action = vi.fn()
  const scope = effectScope()
  // The scope stands in for a component, so that stopping it runs the clean-up.
  const listeners = scope.run(() => usePressAndHold(action))!
  const pointer = (name: string, place: PointerEventInit = {}) =>
    new PointerEvent(name, { pointerId: 1, pointerType, ...place })
  listeners.pointerdown(pointer('pointerdown'))
  return {
    action,
    scope,
    // The runs of a burst wait for `nextTick`, so promises must settle while the time advances.
    wait: (time: number) => vi.advanceTimersByTimeAsync(time),
    then: (name: string, place?: PointerEventInit) =>
      void window.dispatchEvent(pointer(name, place)),
  }
}

// Ticks come every 150 ms and a release before 200 ms adds a tap: 170 ms gives one of each, 250 ms
// only the tick.
it.each([
  [100, 1],
  [170, 2],
  [250, 1],
  [1000, 6],
])('a press of %i ms acts %i times', async (time, times) => {
  const { action, wait, then } = hold()
  await wait(time)
  then('pointerup')
  await wait(1000)
  expect(action).toHaveBeenCalledTimes(times)
})

it('acts ever faster after two seconds', async () => {
  const { action, wait } = hold()
  await wait(1999)
  expect(action).toHaveBeenCalledTimes(13)
  // At 2100 ms once and 8 times more, 46 ms later.
  await wait(101)
  expect(action).toHaveBeenCalledTimes(14)
  await wait(46)
  expect(action).toHaveBeenCalledTimes(22)
})

// The tick at 150 ms comes before the move. A finger may stray 12 pixels, a mouse none.
it.each([
  ['mouse', 1, 1],
  ['touch', 1, 6],
  ['touch', 30, 1],
])('a %s that moves by %i pixels acts %i times', async (pointerType, clientX, times) => {
  const { action, wait, then } = hold(pointerType)
  await wait(160)
  then('pointermove', { clientX })
  await wait(800)
  then('pointerup')
  expect(action).toHaveBeenCalledTimes(times)
})

it('hears only its own finger', async () => {
  const { action, wait, then } = hold()
  then('pointerup', { pointerId: 2 })
  await wait(400)
  expect(action).toHaveBeenCalledTimes(2)
})

it('ends with its control', async () => {
  const { action, scope, wait, then } = hold()
  // The tick at 2100 ms has a burst pending here, which must be cleared too.
  await wait(2110)
  action.mockClear()
  scope.stop()
  then('pointerup')
  expect(vi.getTimerCount()).toBe(0)
  expect(action).not.toHaveBeenCalled()
})
