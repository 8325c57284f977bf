/*
 * Checks with tables of cases where nextRow goes on in a paper and when isTimeUp ends one.
 * Progress is given as an index into the rows, the next question by its id, or undefined once the
 * paper is over.
 */
import { expect, it } from 'vitest'
import type { AnswerSubmit, Question } from '@/api/competition/types'
import { isTimeUp, nextRow } from './paper'

const rowsOf = (...types: [questionTypeId: number, ...ids: (string | number)[]][]): Question[] =>
  types.flatMap(([questionTypeId, ...ids]) =>
    ids.map((questionId) => ({ questionId, questionTypeId })),
  )
/**
 * The id is a text while the rows hold numbers, so these cases also rely on sameId.
 */
const waiting = (questionId: string): AnswerSubmit => ({
  questionId,
  answer: '',
  start: '',
  end: '',
  scheduleId: 8,
})

const paper = rowsOf([1, 11, 12], [2, 21, 22])
/** Type 1 is played first, wherever its rows stand. */
const mixed = rowsOf([2, 21], [1, 11], [2, 22], [1, 12])
/**
 * Broken rows are marked, not removed, so the indexes stay as they are in `paper`.
 */
const without = (...broken: unknown[]) =>
  paper.map((row) => ({ ...row, isBroken: broken.includes(row.questionId) }))

// With -2 no row is found and play starts at the top. In `mixed`, index 3 is question 12, played
// second, so 21 follows although no row stands after it.
it.each<[string, Question[], number, string | undefined, number | undefined]>([
  ['begins with the first question', paper, -2, undefined, 11],
  ['goes on after what the server knows', paper, 0, undefined, 12],
  ['goes on after the last answer that waits', paper, 0, '12', 21],
  ['goes on after what the server knows, though an older answer waits', paper, 2, '11', 22],
  ['goes on in the next exercise', paper, 1, undefined, 21],
  ['ends after the last question', paper, 3, undefined, undefined],
  ['begins with no broken row', without(11), -2, undefined, 12],
  ['passes broken rows over, and counts them', without(12, 21), 0, undefined, 22],
  ['ends without its broken rows', without(21, 22), 1, undefined, undefined],
  ['follows the order of play, not of the rows', mixed, 1, undefined, 12],
  ['is not over with its last row when an exercise is left', mixed, 3, undefined, 21],
])('a paper %s', (_, rows, lastAnsweredIndex, lastWaiting, next) => {
  const row = nextRow(rows, lastAnsweredIndex, lastWaiting ? waiting(lastWaiting) : undefined)
  expect(row?.questionId).toBe(next)
})

// Losing the lives of exercise 1 skips 12; an answer to 21 already lies beyond that, so 22 is
// next.
it.each<[string, Question[], number, string, number, number | undefined]>([
  ['goes on in the next exercise once the lives of one are gone', paper, 0, '1', 0, 21],
  ['is over with the lives of its last exercise', paper, 2, '2', 0, undefined],
  ['goes on after the answers of the next exercise', paper, 2, '1', 0, 22],
  ['goes on in an exercise that has lives left', paper, 0, '1', 1, 12],
])('a paper %s', (_, rows, lastAnsweredIndex, exercise, left, next) => {
  expect(nextRow(rows, lastAnsweredIndex, undefined, { exercise, left })?.questionId).toBe(next)
})

// Ten minutes are 600 seconds, and reaching them is enough. A duration of 0 sets no limit.
it.each([
  [1, 10, 600, true],
  [1, 10, 599, false],
  [1, 0, 0, false],
  [2, 10, 900, false],
] as const)(
  'format %s of %s minutes after %s seconds: time up %s',
  (pattern, duration, used, up) => {
    expect(isTimeUp({ pattern, duration, answerDuration: used, questions: [] })).toBe(up)
  },
)
