/*
 * Runs one component in its two modes: `dbz` shows rows to be read, `dsjj` speaks them. The
 * `drill` helper mounts it with short durations, and each test then moves the fake clock and looks
 * at the screen or at what was heard. The modes also differ in how an answer leaves: the first
 * test finds it in `qa.userAnswers` with no event, the second in an `answer` event.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { playMode } from '@/testing/playMode'
import RowDrill from './RowDrill.vue'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

type Setting = Partial<Parameters<typeof playMode>[1]>

const drill = (
  calcType: 'dbz' | 'dsjj',
  options: Record<string, unknown>,
  questions: string[][],
  setting?: Setting,
) =>
  playMode(RowDrill, {
    config: { calcType, options: { duration: '0.8', intervalDuration: 0.2, ...options } },
    qa: { questions },
    ...setting,
  })

it('shows row by row, each after a pause, and takes the answer', async () => {
  const { play, answer, wrapper, qa, emitted } = drill('dbz', { bType: 'kd' }, [
    ['+1', '-2'],
    ['3'],
  ])
  const shown: string[] = []
  // The looks fall at 0.1, 0.3, 1.1 and 1.3 s. A pause of 0.2 s comes before each row, the first
  // included, so `+1` stands from 0.2 to 1.0 s.
  for (const seconds of [0.1, 0.2, 0.8, 0.2]) {
    await play(seconds)
    shown.push(wrapper.get('.row').text())
  }
  expect(shown).toEqual(['', '+1', '', '-2'])

  await play(0.8)
  expect(wrapper.find('.textActive').exists()).toBe(true)
  answer('-1')
  await play(0.3)
  expect(wrapper.get('.textBox').text()).toBe('-1')
  expect(wrapper.find('.textActive').exists()).toBe(false)
  await play(0.5)
  expect(wrapper.get('.row').text()).toBe('3')
  expect(qa.userAnswers).toEqual(['-1'])
  expect(emitted('answer')).toBeUndefined()
})

it('reads rows aloud without a pause between them, a missing one as well', async () => {
  const rows = ['+30', '-7', '-7', '-7']
  const { play, heard, answer, wrapper, emitted } = drill('dsjj', { speed: 'fast' }, [rows], {
    missing: ['-7'],
  })
  const start = Date.now()
  await play(0.7)
  expect(wrapper.get('.row').text()).toBe('请听题')
  await play(1)
  // The pattern cuts off the times, which leaves words and rate. A missing recording is still
  // listed.
  expect(heard.map((text) => text.replace(/\S+ /, ''))).toEqual([
    '3十:0.8',
    '-7:0.8',
    '-7:0.8',
    '-7:0.8',
  ])
  answer('9')
  const [[given]] = emitted('answer') as [[{ startTime: number }]]
  expect(given).toMatchObject({ answer: '9', questionIndex: 0 })
  // A precision of -2 allows a difference below 50 ms, so the start must lie between 150 and 250
  // ms.
  expect(given.startTime - start).toBeCloseTo(200, -2)
})
