/*
 * Varies a submission that matches the save and asks `isHandedIn` whether the save is still
 * needed.
 */
import { expect, it } from 'vitest'
import type { StudentSubHomework } from '@/api/schoolTypes'
import { isHandedIn } from './handedIn'

const save = {
  student_homework_id: '7',
  sub_homework_id: '2',
  correct_count: '4',
  incorrect_count: '1',
  duration: 30,
  student_homework_content: { userAnswers: ['1', '', '3'], userAnswers1: [] },
}
/**
 * The save carries its counts as texts, a submission as numbers.
 */
const arrived = { ...save, correct_count: 4, incorrect_count: 1 }

// More right answers, 5 against 4, settle it alone. Otherwise duration and answers must both
// match, so 31 seconds against 30 is not enough. A submission for part 3 never covers part 2.
it.each([
  ['as it was sent', {}, true],
  [
    'as another server writes it',
    {
      sub_homework_id: 2,
      correct_count: '4',
      duration: '30',
      student_homework_content: { userAnswers1: null, userAnswers: [1, null, 3] },
    },
    true,
  ],
  ['better, by another run', { correct_count: 5, duration: 9 }, true],
  [
    'by another run of the same length',
    { student_homework_content: { userAnswers: ['7'] } },
    false,
  ],
  ['without its answers', { student_homework_content: null }, false],
  ['by a longer run', { duration: 31 }, false],
  ['for another part', { sub_homework_id: '3', correct_count: 5 }, false],
])('finds a save %s', (_, differences, isFound) => {
  const submission = { ...arrived, ...differences } as unknown as StudentSubHomework
  expect(isHandedIn({ studentSubHomework: [submission] }, save)).toBe(isFound)
})
