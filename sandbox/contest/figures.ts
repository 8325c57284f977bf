/*
 * Turns a player's questions and their arrivals into counts, points and seconds, and decides from
 * the score or the wrong count whether the player goes on. For rightness and time only a
 * question's first arrival matters. Done, right and wrong count groups of questions, while the
 * seconds come from the single questions.
 */
import { chunk, partition, sumBy } from 'es-toolkit'
import { isRight as isRightAnswer } from '../../src/questions/answerText'
import { isTwinFlash } from '../../src/questions/types/twins'
import type { ContestEvent } from './events'
import type { Given } from './record'

export const isAnswered = ({ arrivals }: Given) => arrivals.length > 0

export const isRight = ({ rightAnswer, arrivals: [first] }: Given) =>
  isRightAnswer(first?.answer, rightAnswer)

/** Seconds in which at least one question was being answered. */
function secondsOf(questions: readonly Given[]): number {
  const times = questions
    .flatMap(({ arrivals: [first] }) => first ?? [])
    .map(({ start, end }) => [Date.parse(start), Date.parse(end)])
    .sort(([one], [other]) => one - other)
  let [seconds, until] = [0, 0]
  for (const [start, end] of times) {
    // Needs the spans sorted by start, and counts overlaps once: 0 to 4 s adds 4, then 2 to 5 s
    // adds 5 - 4 = 1.
    seconds += Math.max(end - Math.max(start, until), 0) / 1000
    until = Math.max(until, end)
  }
  return Math.round(seconds)
}

/** How a player did. A two-at-once pair counts as one question. */
export function figuresOf(questions: readonly Given[]) {
  const [twins, singles] = partition(questions, ({ row }) => isTwinFlash(row.metadata.data))
  // Pairs go by position, so the halves of a pair must be neighbours among the twins.
  const counted = [...chunk(twins, 2), ...chunk(singles, 1)]
  const done = counted.filter((parts) => parts.every(isAnswered))
  const right = done.filter((parts) => parts.every(isRight))
  return {
    done: done.length,
    right: right.length,
    wrong: done.length - right.length,
    score: sumBy(right, ([{ row }]) => row.score),
    seconds: secondsOf(questions),
  }
}

/** Whether a round's figures let the player into the next one. */
export const mayGoOn = (
  { knockoutRule, wrongLimit, scoreOffline = 0 }: ContestEvent,
  { wrong, score }: ReturnType<typeof figuresOf>,
) => (knockoutRule === 2 ? score >= scoreOffline : wrong <= (wrongLimit || Infinity))
