import type { AnswerSubmit, Id, Question } from '../../src/api/competition/types'
import type { ExerciseConfig } from '../../src/questions/types/exerciseConfig'
import type { ContestEvent } from './events'
import { randomFrom, type Random } from './questions'

/** An answer as it came, and when. */
export type Arrival = Pick<AnswerSubmit, 'answer' | 'start' | 'end'> & { at: string }

interface Row extends Question {
  round: number
  score: number
  metadata: { title: string; data: ExerciseConfig }
}

/** A question that a player was given. */
export interface Given {
  row: Row
  rightAnswer: string
  /** Its row was damaged on the way into the paper, and cannot be read any more. */
  isBroken?: boolean
  /** The first one counts; the others tell what the client did. */
  arrivals: Arrival[]
}

/** One player's papers of one event. */
export interface Sitting {
  player: Id
  event: ContestEvent
  questions: Given[]
}

export interface Training extends Sitting {
  finishTime?: string
}

/** What the organisers' console says of a schedule. */
export type Stage = 'PLANNED' | 'CHECKING' | 'MONITORING' | 'PUBLISH_RESULT' | 'END'

/** One timed part of a contest day. */
export interface Schedule extends Sitting {
  id: number
  /** The time in the programme, in milliseconds. Nobody keeps to it. */
  plannedFor: number
  stage: Stage
  /** The paper now open is that of this round. */
  round: number
  paperState: 'NOT_START' | 'ANSWERING' | 'FINISHED'
  /** When the player reported the end of the paper, in milliseconds. */
  finishedAt: number | undefined
  /** The current round goes on without the player. */
  isOut: boolean
  isPublished: boolean
  /** Others in the hall who have not finished the paper. */
  stillAnswering: number
}

export interface Day {
  player: Id
  schedules: Schedule[]
  hasTestedSound: boolean
  /** When what the player has to know last changed, and when the last step was taken. */
  updatedAt: number
  movedAt: number
  isPast: boolean
}

/** All contests and trainings that were held. */
export interface Contests {
  /** Contest days open with a sign-in and go on by themselves. Otherwise calls move them. */
  isLive: boolean
  days: Day[]
  trainings: Training[]
  random: Random
  nextId(): number
}

export function createContests({ isLive = false, seed = Date.now() } = {}): Contests {
  // Devices may remember the schedules of an earlier run of the service.
  let lastId = Date.now()
  return { isLive, days: [], trainings: [], random: randomFrom(seed), nextId: () => (lastId += 1) }
}
