import type { Id } from '../../src/api/competition/types'
import type { Arrival, Contests, Given } from '../contest/record'

/** What the service knows of a question that it gave to a player. */
export interface AnswerRecord {
  questionId: Id
  /** The player's id. */
  player: Id
  /** Empty in a training. */
  scheduleId: Id
  round: number
  rightAnswer: string
  /** Every answer that came, in the order in which they came. */
  arrivals: Arrival[]
  /** Answers or times of the arrivals differ. */
  isChanged: boolean
}

const isChanged = ({ arrivals }: Given) =>
  new Set(arrivals.map(({ answer, start, end }) => [answer, start, end].join())).size > 1

/** All questions of all papers, those without an answer too. */
export function answerRecords({ days, trainings }: Contests): AnswerRecord[] {
  const schedules = days.flatMap((day) => day.schedules)
  return [...schedules, ...trainings.map((training) => ({ ...training, id: '' }))].flatMap(
    ({ id, player, questions }) =>
      questions.map((question) => ({
        questionId: question.row.questionId,
        player,
        scheduleId: id,
        round: question.row.round,
        rightAnswer: question.rightAnswer,
        arrivals: question.arrivals,
        isChanged: isChanged(question),
      })),
  )
}
