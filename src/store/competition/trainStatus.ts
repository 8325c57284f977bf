import type {
  AnswerSubmit,
  Pattern,
  Question,
  TrainingEvent,
  TtsItem,
} from '@/api/competition/types'
import { ROUND_BY_ROUND } from '@/utils/contestFormat'
import { isTwinFlash } from '@/utils/exercise/twins'

/** A training event in progress. It is stored as it stands; `training` gives it its operations. */
export interface TrainStatus {
  /** Score, wrong and right answers of the round scored last. */
  score: number
  wrongNum: number
  rightNum: number
  questions: Question[]
  /** The round numbers of the questions, ascending. */
  rounds: number[]
  /** After a round has been scored: the next one, 0 when the player is out, -1 after the last. */
  round: number
  pattern: Pattern | 0
  event: TrainingEvent
  trainCacheTts?: TtsItem[]
}

const OUT = 0
const PASSED = -1
export function newTrainStatus(event: TrainingEvent, questions: Question[]): TrainStatus {
  const rounds = [...new Set(questions.map(({ round = 0 }) => round))].sort((a, b) => a - b)
  return {
    score: 0,
    wrongNum: 0,
    rightNum: 0,
    questions,
    rounds,
    round: rounds[0] ?? 0,
    pattern: event.pattern ?? 0,
    event,
  }
}

/** Ids and answers come as texts or as numbers. */
const same = (a: string | number | undefined, b: string | number | undefined) =>
  typeof a === typeof b ? a === b : a !== undefined && b !== undefined && Number(a) === Number(b)

const isTwin = ({ metadata }: Question) => isTwinFlash(metadata?.data ?? {})

/** Marks and faults of one round. A two-at-once pair is right, or wrong, as a whole. */
function score(rows: Question[], answers: AnswerSubmit[]) {
  const twins = rows.filter(isTwin)
  const singles = rows.filter((row) => !isTwin(row))
  const result = { score: 0, wrongNum: 0 }
  const judge = (right: boolean, row: Question) => {
    if (right) result.score += row.score ?? 0
    else result.wrongNum += 1
  }

  answers.forEach((given, index) => {
    const single = singles.find((row) => same(row.questionId, given.questionId))
    if (single) judge(same(single.playerAnswer, given.answer), single)

    const place = twins.findIndex((row) => same(row.questionId, given.questionId))
    if (place < 0 || place % 2 === 1) return
    const pair = twins.slice(place, place + 2)
    judge(
      pair.every((half, i) => answers[index + i]?.answer === (half.answer ?? half.playerAnswer)),
      twins[place],
    )
  })
  return result
}

function mayGoOn({ event, score, wrongNum }: TrainStatus): boolean | undefined {
  if (event.knockoutRule === 1) return wrongNum <= (event.wrongLimit || 99999)
  if (event.knockoutRule === 2) return score >= (event.scoreOffline ?? 0)
  return undefined
}

/** The operations of a training record, also of one that comes back from storage. */
export function training(status: TrainStatus) {
  const inRounds = status.pattern === ROUND_BY_ROUND

  const getQuestions = () =>
    inRounds ? status.questions.filter(({ round }) => round === status.round) : status.questions

  return {
    getQuestions,

    /** Scores the current round and moves on to the next, by the event's knockout rule. */
    calc(answers: AnswerSubmit[]) {
      if (!inRounds) return
      const rows = getQuestions()
      Object.assign(status, score(rows, answers))
      status.rightNum = rows.length - status.wrongNum

      const goesOn = mayGoOn(status)
      if (goesOn === undefined) return
      const next = status.rounds[status.rounds.indexOf(status.round) + 1] ?? PASSED
      status.round = goesOn ? next : OUT
    },

    getNextRound: () => (inRounds ? status.round : PASSED),
  }
}
