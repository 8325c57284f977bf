/*
 * Checks that `wholeTask` and `withWholeParts` put empty values where a homework record holds
 * null, and let what is there pass through. The replies are promises that are already resolved, so
 * no server takes part.
 */
import { expect, it } from 'vitest'
import { newQa } from '@/questions/types/qa'
import { wholeTask, withWholeParts } from './homeworkParts'

it('opens a homework whose teacher has withdrawn it meanwhile', async () => {
  // A null homework becomes one with an empty title, and submissions that are undefined become an
  // empty list.
  const data = { homework: null as never, subHomework: [], studentSubHomework: undefined }
  const reply = await withWholeParts(Promise.resolve({ code: 0, data }))
  expect(reply.data).toEqual({ homework: { title: '' }, subHomework: [], studentSubHomework: [] })
})

it('keeps the place of a question that has lost its rows', () => {
  // Dropping the null question would move the third one from index 2 to 1. It becomes an empty
  // list instead, while the null row inside the third question is left out.
  const questions = [['1', '2'], null, ['3', null]] as string[][]
  const { exercise } = wholeTask({ exercise: { ...newQa(), questions } })
  expect(exercise?.questions).toEqual([['1', '2'], [], ['3']])
})

it('opens a homework of which a student has answered nothing', async () => {
  // Two kinds of gap: the content is null as a whole, or just one of its two lists is.
  const submissions = [null, { userAnswers: null, userAnswers1: ['1'] }].map((content) => ({
    student_homework_content: content,
  }))
  const data = { subHomework: [], studentSubHomework: submissions as never }
  const reply = await withWholeParts(Promise.resolve({ code: 0, data }))
  expect(reply.data.studentSubHomework).toEqual([
    { student_homework_content: { userAnswers: [], userAnswers1: [] } },
    { student_homework_content: { userAnswers: [], userAnswers1: ['1'] } },
  ])
})
