/*
 * Checks when a number appears and when the prompt replaces it, by looking just before and just
 * after both moments on a fake clock.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { playMode } from '@/testing/playMode'
import Timer from './Timer.vue'

// It paints, which the page of these tests can't.
vi.mock('../../distraction/field/DigitField.vue', () => ({ default: { render: () => null } }))

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

it.each([
  [{ duration: '2' }, 0, 2],
  [{ duration: 2, isDisturb: true }, 0.5, 2.5],
  [{ duration: 0.1, isDisturb: true }, 0.5, 0.6],
])('with %j a number shows from %s s to %s s', async (options, from, to) => {
  const qa = { questions: [['1234567'], ['8']] }
  const { play, wrapper } = playMode(Timer, { qa, config: { calcType: 'timer', options } })
  // Number and prompt share one list, so an overlap of the two would fail as well.
  const look = () => wrapper.findAll('.number:not(.isHide), .prompt').map((shown) => shown.text())

  // A frame comes up to 16 ms later than a time.
  await play(Math.max(from - 0.03, 0))
  expect(look()).toEqual(from > 0 ? [] : ['1,234,567'])
  await play(0.06)
  expect(look()).toEqual(['1,234,567'])
  await play(to - from - 0.06)
  expect(look()).toEqual(['1,234,567'])
  await play(0.1)
  expect(look()).toEqual(['请作答'])
})
