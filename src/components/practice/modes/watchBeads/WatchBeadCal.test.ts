/*
 * Follows one question from its number to its answer, starting at the second question through
 * `initIndex`.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { playMode } from '@/testing/playMode'
import WatchBeadCal from './WatchBeadCal.vue'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

it('tells the number of a question, then times its answer', async () => {
  const { play, heard, answer, emitted, wrapper, store } = playMode(WatchBeadCal, {
    config: { calcType: 'watchbeadcal' },
    qa: { questions: [['1'], ['12', '-5'], ['3']] },
    props: { initReady: 3, initIndex: 1 },
  })
  const start = Date.now()
  await play(0.9)
  expect(wrapper.text()).toContain('第2题')
  await play(0.2)
  expect(wrapper.text()).toContain('12-5')
  // The question replaces its number after 1 s, and the clock already counts that second.
  expect(store.competitionStatus.gameTime).toBe(1)

  // The empty text is not taken, and 8 comes after 7 has been accepted. The answer's time starts
  // at 1.0 s, with the question itself, and ends at 1.1 s.
  answer('')
  answer('7')
  answer('8')
  await play(0.6)
  expect(wrapper.text()).toContain('第3题')
  expect(emitted('answer')).toEqual([
    [{ answer: '7', questionIndex: 1, startTime: start + 1000, endTime: start + 1100 }],
  ])
  expect(heard).toEqual([])
})
