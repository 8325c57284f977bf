import { chunk, partition } from 'es-toolkit'
import type {
  AnswerSubmit,
  Pattern,
  Question,
  TrainingEvent,
  TtsItem,
} from '@/api/competition/types'
import { isRight, isWrong, type Answer } from '@/questions/answerText'
import { ROUND_BY_ROUND } from '@/utils/contestFormat'
import { isTwinFlash } from '@/questions/types/twins'
import { sameId } from './paper'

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

const isTwin = ({ metadata }: Question) => isTwinFlash(metadata?.data ?? {})

/** Servers write it into either field. */
const rightAnswer = (row: Question) =>
  isTwin(row) ? (row.answer ?? row.playerAnswer) : (row.playerAnswer ?? row.answer)

/**
 * Marks, faults and right answers of one round. A two-at-once pair is right, or wrong, as a whole.
 * What was never answered is neither.
 */
function score(rows: Question[], answers: AnswerSubmit[]) {
  const [twins, singles] = partition(rows, isTwin)
  const isAnswered = ([answer]: Answer[]) => answer !== undefined
  const result = { score: 0, wrongNum: 0, rightNum: 0 }

  for (const parts of [...chunk(twins, 2), ...chunk(singles, 1)]) {
    const given = parts.map((row): [Answer, Answer] => [
      answers.find(({ questionId }) => sameId(row.questionId, questionId))?.answer,
      rightAnswer(row),
    ])
    if (given.every((pair) => isRight(...pair))) {
      result.rightNum += 1
      result.score += Number(parts[0].score ?? 0)
    } else if (given.some(isAnswered) && given.some((pair) => isWrong(...pair))) {
      result.wrongNum += 1
    }
  }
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

      const goesOn = mayGoOn(status)
      if (goesOn === undefined) return
      const next = status.rounds[status.rounds.indexOf(status.round) + 1] ?? PASSED
      status.round = goesOn ? next : OUT
    },

    getNextRound: () => (inRounds ? status.round : PASSED),
  }
}
