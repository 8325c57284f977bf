/*
 * Checks how long a sum stays on the screen before the prompt asks for its answer. The `watch`
 * helper mounts the mode with a time of 2 s, and the tests look shortly before and after that
 * limit. Products are the exception: they stay without a prompt.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { playMode } from '@/testing/playMode'
import type { ExerciseConfig } from '@/questions/types/exerciseConfig'
import Watch from './Watch.vue'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

const watch = (questions: string[][], config: Partial<ExerciseConfig> = {}) =>
  playMode(Watch, {
    qa: { questions },
    config: {
      calcType: 'watchheartcal',
      options: { rollupdirect: 'default', rollupduration: '2' },
      ...config,
    },
  })

it('shows a sum for its time, then asks for the answer', async () => {
  const { play, heard, answer, emitted, wrapper } = watch([['1234', '-56', '7.50'], ['1']])
  await play(1.9)
  // The rows run together in the text: `1,234`, `-56` and `7.50`, which keeps its last zero.
  expect(wrapper.text()).toContain('1,234-567.50')
  await play(0.2)
  expect(wrapper.text()).toContain('请作答')
  answer('1185.5')
  expect(emitted('answer')).toMatchObject([[{ answer: '1185.5', questionIndex: 0 }]])
  await play(0.1)
  expect(wrapper.text()).not.toContain('请作答')
  expect(heard).toEqual(['0 chaaa', '2.1 chaaa'])
})

// The answer comes at 1.5 s, so the second sum lasts until 3.5 s; the looks at 3.4 and 3.6 s
// enclose that. A timer left over from the first sum would prompt at 2 s.
it('gives every sum its own time, also when the one before was answered early', async () => {
  const { play, answer, wrapper } = watch([['1', '2'], ['3']])
  await play(1.5)
  answer('3')
  await play(1.9)
  expect(wrapper.text()).not.toContain('请作答')
  await play(0.2)
  expect(wrapper.text()).toContain('请作答')
})

it.each([
  [{}, ['0 chaaa']],
  [{ isColumnRow: true }, []],
])('leaves a product on the screen; %j', async (config, sounds) => {
  const { play, heard, wrapper } = watch([['23', 'x7']], config)
  // Five times the set duration, enough for a prompt to have come.
  await play(10)
  expect(wrapper.text()).not.toContain('请作答')
  expect(heard).toEqual(sounds)
})
