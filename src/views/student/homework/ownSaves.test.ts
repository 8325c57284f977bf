/*
 * Checks what a student sees of homework whose saves the server may not have yet: whether it
 * counts as complete, and which rows of the list are done. The saves differ only in their part and
 * in whether they complete the homework; all belong to homework 7.
 */
import { expect, it } from 'vitest'
import type { StudentHomeworkDetail, StudentHomeworkItem } from '@/api/student/types'
import type { HomeworkSave } from '@/store/student/saves'
import { isComplete, withDone, withSaves } from './ownSaves'

const save = (part: string, completes = false): HomeworkSave => ({
  student_homework_id: '7',
  sub_homework_id: part,
  correct_count: '4',
  incorrect_count: '1',
  duration: 30,
  student_homework_content: { userAnswers: [], userAnswers1: [] },
  completes,
})

it('a homework is done with its last part, wherever the saves of the others are', () => {
  const detail = {
    subHomework: [{ id: 1 }, { id: 2 }, { id: 3 }],
    studentSubHomework: [{ sub_homework_id: 1 }],
  } as StudentHomeworkDetail
  // Part 1 is handed in and part 3 was just played, so part 2 decides. A save under homework 8
  // doesn't fill the gap, one under homework 7 does.
  expect(isComplete(detail, ['3'])).toBe(false)
  expect(isComplete(withSaves(detail, 8, [save('2')]), ['3'])).toBe(false)
  expect(isComplete(withSaves(detail, 7, [save('2')]), ['3'])).toBe(true)

  const rows = [7, 8].map((id) => ({ id, done: 0 }) as StudentHomeworkItem)
  const doneAfter = (saves: HomeworkSave[]) => withDone(rows, saves).map(({ done }) => done)
  expect(doneAfter([save('2')])).toEqual([0, 0])
  expect(doneAfter([save('2'), save('3', true)])).toEqual([1, 0])
})

it('an attempt that waits hides no better one', () => {
  const submission = { sub_homework_id: 2, correct_count: 5 }
  const detail = { studentSubHomework: [submission] } as StudentHomeworkDetail
  // The save has 4 right answers against the 5 already there, so it isn't appended.
  expect(withSaves(detail, 7, [save('2')]).studentSubHomework).toEqual([submission])
})
