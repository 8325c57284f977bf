import type { Id, Pattern, Question } from '@/api/competition/types'
import type { ExerciseLives } from '@/utils/host'

/** How far the player has come on the current schedule. */
export const CompetitionStatusCode = {
  AWAIT_SIGN_IN: 0,
  SIGNING_IN: 1,
  READY_TO_START: 2,
  IN_PROGRESS: 3,
  ANSWERS_DONE: 4,
  AWAIT_QUALIFY: 5,
  QUALIFIED: 6,
  ELIMINATED: 7,
  CONTEST_OVER: 8,
  RESULTS: 9,
} as const
export type CompetitionStatusCode =
  (typeof CompetitionStatusCode)[keyof typeof CompetitionStatusCode]

/** The contest that the player takes part in on this device. */
export interface CompetitionStatus {
  /** Empty while a training runs. */
  scheduleId: Id
  /** The empty text when the schedule has no rounds. */
  currentRound: number | string
  status: CompetitionStatusCode
  testSoundStatus: boolean
  /** The server's state of the paper: "" or "NOT_START", then "ANSWERING". */
  paperState: string
  score?: number
  /** Position of the last question answered; below 0 when none has been. */
  lastAnsweredIndex: number
  /** By schedule id, "-" and round. */
  questions: Record<string, Question[]>
  /** Minutes left of a time-limited paper. */
  remainDuration: number
  /** Seconds that the paper has taken. Saved every second: leaving gives no time back. */
  gameTime: number
  /** Seconds for which the question being answered has been open. */
  questionTime: number
  /**
   * Up to when these have been counted, in milliseconds since 1970, while the paper goes on and nobody
   * sees it; else 0.
   */
  awaySince: number
  /**
   * Up to when time is free, in milliseconds since 1970, for a player whose sign-in has expired and who is
   * not back yet; else 0.
   */
  freeUntil: number
  /** Milliseconds that were left until the paper begins, and when that was; 0 without a countdown. */
  timeToStart: number
  countedDownAt: number
  /** Of the exercise in which a life was lost last. */
  lives?: ExerciseLives
  /** Questions that nobody was asked, since the lives of their exercise were gone. */
  unasked: number
  totalQuNumber: number
  /** Number of the question being answered, from 1. */
  currentQuNumber: number
  pattern: Pattern
  competitionName: string
  /** Whether the server took the report that answering has ended. */
  finishedAnswerCommit: boolean
  /** The paper that was ended last on this device, by the key of its questions. */
  endedPaper: string
}

/** What counts for one paper only, that is for one round of a schedule. */
export const newPaper = () => ({
  paperState: '',
  lastAnsweredIndex: -1,
  gameTime: 0,
  questionTime: 0,
  awaySince: 0,
  lives: undefined as ExerciseLives | undefined,
  unasked: 0,
})

/** What starts afresh with another schedule, and with a training. */
export const newSchedule = () => ({
  ...newPaper(),
  freeUntil: 0,
  timeToStart: 0,
  countedDownAt: 0,
  status: CompetitionStatusCode.AWAIT_SIGN_IN as CompetitionStatusCode,
  testSoundStatus: false,
  currentRound: '' as number | string,
  questions: {} as Record<string, Question[]>,
})

export const newCompetitionStatus = (): CompetitionStatus => ({
  scheduleId: '',
  ...newSchedule(),
  currentRound: 1,
  score: 0,
  remainDuration: 0,
  totalQuNumber: 0,
  currentQuNumber: 1,
  pattern: 1,
  competitionName: '',
  finishedAnswerCommit: false,
  endedPaper: '',
})
