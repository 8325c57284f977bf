/*
 * Plays two streams of questions side by side, `questions` and `questions1`, paired by index. One
 * test follows a pair from its rows through both answer boxes to the next pair, adding up time on
 * the fake clock.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { playMode } from '@/testing/playMode'
import Twins from './Twins.vue'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

it('shows pairs of rows, and takes an answer to each sum', async () => {
  const { wrapper, play, answer, emitted, qa } = playMode(Twins, {
    config: { calcType: 'twins', options: { speed: '1' }, gameType: 'emigrated', lifeNumbers: 2 },
    qa: {
      questions: [['12', '-5'], ['1', '2'], ['4']],
      answers: ['7', '3', '4'],
      questions1: [['1234', '7'], ['2.50'], ['5']],
      answers1: ['1241', '2.5', '5'],
    },
  })
  const shown = () => wrapper.findAll('.number').map((number) => number.text())
  const seen: string[][] = []
  // Looks at 0.9, 1.1, 1.6 and 2.5 s catch a blank before each pair of rows.
  for (const seconds of [0.9, 0.2, 0.5, 0.9]) {
    await play(seconds)
    seen.push(shown())
  }
  expect(seen).toEqual([
    ['', ''],
    ['12', '1,234'],
    ['', ''],
    ['-5', '7'],
  ])

  await play(0.6)
  // The mark `…` stands for the active box, so one comparison checks both the texts and whose turn
  // it is.
  const boxes = () =>
    wrapper.findAll('.textBox').map((box) => `${box.text()}${box.classes('textActive') ? '…' : ''}`)
  expect(boxes()).toEqual(['…', ''])
  answer('7')
  await play(0)
  expect(boxes()).toEqual(['7', '…'])
  answer('1242')
  await play(0.4)
  expect(boxes()).toEqual(['7', '1242'])

  // The next pair follows without a pause; the other sum may be shorter.
  await play(0.2)
  expect(shown()).toEqual(['1', '2.5'])
  await play(1.5)
  expect(shown()).toEqual(['2', ''])
  // 7 is right but 1242 misses 1241, which costs one of the two lives. Both answers are stored,
  // the wrong one too.
  expect(wrapper.get('.hearts').attributes('aria-label')).toBe('1 / 2')
  expect([qa.userAnswers, qa.userAnswers1]).toEqual([['7'], ['1242']])
  expect(emitted('answer')).toBeUndefined()
})
