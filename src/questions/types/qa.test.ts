/*
 * Checks how a set is dealt to two streams. The count asked for decides whether it is dealt, the
 * real length how far: 7 questions for 10 give 4 and 3.
 */
import { expect, it } from 'vitest'
import { sliceQa } from './qa'

const set = (count: number) => {
  const answers = Array.from({ length: count }, (_, index) => String(index))
  return { questions: answers.map((row) => [row]), answers, statistics: {} }
}

it.each([
  [10, 10, true, ['0', '2', '4', '6', '8'], ['1', '3', '5', '7', '9']],
  [7, 10, true, ['0', '2', '4', '6'], ['1', '3', '5']],
  [4, 9, true, ['0', '1', '2', '3'], []],
  [4, 0, true, ['0', '1', '2', '3'], []],
  [4, 4, false, ['0', '1', '2', '3'], []],
])(
  'deals %i questions, %i asked for, two at once %s',
  (count, asked, isTwins, answers, answers1) => {
    const qa = sliceQa(set(count), asked, isTwins)
    expect(qa).toMatchObject({ answers, answers1, userAnswers: [], userAnswers1: [] })
    expect(qa.questions1.flat()).toEqual(answers1)
    // A dealt set is built anew without the figures; an undealt one is copied whole.
    expect('statistics' in qa).toBe(answers1.length === 0)
  },
)
