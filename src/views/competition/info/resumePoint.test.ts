/*
 * Checks where a paper resumes, for a time limit and for formats that count upwards.
 */
import { expect, it } from 'vitest'
import type { PlayerQuestions } from '@/api/competition/types'
import { resumePoint } from './resumePoint'

// 150 s are 2.5 minutes, so 7.5 of 10 remain. Only pattern 1 turns a missing answer into -2.
// `toMatchObject` compares just the fields a row names, so the last row leaves the index open.
it.each<[string, Partial<PlayerQuestions>, Partial<ReturnType<typeof resumePoint>>]>([
  [
    'a time limit counts down what is left',
    { pattern: 1, duration: 10, answerDuration: 150, lastAnsweredIndex: 4 },
    { gameTime: 150, remainDuration: 7.5, lastAnsweredIndex: 4 },
  ],
  [
    'no answer yet',
    { pattern: 1, duration: 10, lastAnsweredIndex: null },
    { gameTime: 0, remainDuration: 10, lastAnsweredIndex: -2 },
  ],
  [
    'the other formats count up what has been used',
    { pattern: 3, answerDuration: 150, lastAnsweredIndex: 4 },
    { gameTime: 150, lastAnsweredIndex: 4 },
  ],
  ['the server knows of no answer', { pattern: 2, lastAnsweredIndex: null }, { gameTime: 0 }],
])('%s', (_, paper, point) => {
  expect(resumePoint({ questions: [], duration: 0, pattern: 2, ...paper })).toMatchObject(point)
})
