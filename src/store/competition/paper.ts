import { maxBy } from 'es-toolkit'
import type { AnswerSubmit, Id, PlayerQuestions, Question } from '@/api/competition/types'
import { TIME_LIMIT } from '@/utils/contestFormat'
import { exerciseOf, rowsByExercise } from '@/questions/converters/rowsByExercise'
import type { ExerciseLives } from '@/utils/host'

/** A paper is one round of a schedule. This names it, and its questions in the store. */
export const paperKey = (paper: { scheduleId: Id; currentRound: number | string }) =>
  `${paper.scheduleId}-${paper.currentRound}`

/** Whether the server knows that a paper is being answered. */
export const hasStarted = (paperState: string) => !['', 'NOT_START'].includes(paperState)

/** Ids arrive as numbers and as texts. */
export const sameId = (one: Id | undefined, other: Id | undefined) => String(one) === String(other)

/** The place of an answer's question in a paper; -1 when it belongs to another one. */
export const placeOf = (answer: AnswerSubmit, scheduleId: Id, rows: readonly Question[]) =>
  sameId(answer.scheduleId, scheduleId)
    ? rows.findIndex(({ questionId }) => sameId(questionId, answer.questionId))
    : -1

/**
 * The row to ask after the last answered one; none after the last of all. The server may know of
 * fewer answers than wait on the device, or of more: what waits may be old, or refused. An exercise
 * whose lives are gone is over, whatever was answered of it.
 */
export function nextRow(
  rows: readonly Question[],
  lastAnsweredIndex: number,
  lastWaiting?: AnswerSubmit,
  lives?: ExerciseLives,
): Question | undefined {
  const order = rowsByExercise(rows).flat()
  const isOver = (row: Question) => lives?.left === 0 && exerciseOf(row) === lives.exercise
  const done = [rows[lastAnsweredIndex], lastWaiting].map((one) =>
    order.findIndex(({ questionId }) => sameId(questionId, one?.questionId)),
  )
  return order
    .slice(Math.max(...done, order.map(isOver).lastIndexOf(true)) + 1)
    .find(({ isBroken }) => !isBroken)
}

/** Of these places in a paper, the one that is played last. Below 0 there is none. */
export function furthestOf(rows: readonly Question[], places: readonly number[]): number {
  const order = rowsByExercise(rows).flat()
  return maxBy(places, (place) => order.indexOf(rows[place])) ?? -1
}

/** The rows that come before one in the order of play; none without it. */
export function rowsBefore(rows: readonly Question[], next?: Question): Question[] {
  const order = rowsByExercise(rows).flat()
  const place = order.findIndex(({ questionId }) => sameId(questionId, next?.questionId))
  return order.slice(0, Math.max(place, 0))
}

/** The paper has a time limit, and nothing of it is left. */
export const isTimeUp = ({ pattern, duration, answerDuration = 0 }: PlayerQuestions) =>
  pattern === TIME_LIMIT && duration > 0 && answerDuration >= duration * 60
