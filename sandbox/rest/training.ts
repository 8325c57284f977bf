/*
 * Hands out training questions, takes the answers and reports the player's history. Starting a
 * training adds a run to `contests.trainings`; saving finds that run by its questions and gives it
 * a finish time. Only runs with a finish time enter the history, and scores are worked out from
 * their questions whenever they are asked for.
 */
import dayjs from 'dayjs'
import { meanBy, round } from 'es-toolkit'
import type { Question, TrainResult } from '../../src/api/competition/types'
import { trainings, type ContestEvent } from '../contest/events'
import { figuresOf, isAnswered } from '../contest/figures'
import { makeQuestions } from '../contest/paper'
import type { Contests, Training } from '../contest/record'
import { Refusal } from '../web/http'
import { sameId } from '../sameId'
import type { Player, World } from '../world'
import { readAnswer } from './answer'
import { textsOf, type Area } from './call'

/** One run in the history of a training. */
function runOf({ event, questions, finishTime }: Training) {
  const { done, right, score, seconds } = figuresOf(questions)
  // `maxRound` is the highest round with an answer: answers in rounds 1, 2 and 3 give 3. The
  // leading 1 covers a run without answers.
  return {
    eventId: event.id,
    finishTime,
    doneNum: done,
    rightNum: right,
    totalScore: score,
    duration: seconds,
    maxRound: Math.max(1, ...questions.filter(isAnswered).map(({ row }) => row.round)),
  }
}

/** The player's finished runs of a training, the latest first. */
const runsOf = (contests: Contests, player: Player, event: ContestEvent) =>
  contests.trainings
    .filter((one) => one.player === player.id && one.event === event && one.finishTime)
    .map(runOf)
    .reverse()

/**
 * The 0 is the best score of a player without finished runs; `Math.max` of nothing would be
 * -Infinity.
 */
export const bestScoreOf = (...training: Parameters<typeof runsOf>) =>
  Math.max(0, ...runsOf(...training).map(({ totalScore }) => totalScore))

/** Trainings: their questions, and the player's history. */
export function trainingCalls({ contests }: World): Area {
  function eventOf(eventId: unknown) {
    const event = trainings.find(({ id }) => sameId(id, eventId))
    if (!event) throw new Refusal('100601', '训练项目不存在')
    return event
  }

  const trainingsOf = (player: Player) =>
    contests.trainings.filter((training) => training.player === player.id)

  function resultOf(player: Player, eventId: unknown): TrainResult {
    const event = eventOf(eventId)
    const runs = runsOf(contests, player, event)
    // The runs come latest first. With no history this is undefined, and the fields below fall
    // back to zeros and an empty text.
    const [latest] = runs
    // Scores of 80, 85 and 91 average 85.33, which is rounded to 85.3.
    const score = (run: (typeof runs)[number]) => run.totalScore
    return {
      player: {
        userName: player.info.userName,
        teamName: player.teamName,
        num: Number(player.id),
        competitionName: player.contest,
      },
      eventName: event.name,
      score: latest?.totalScore ?? 0,
      bestScore: bestScoreOf(contests, player, event),
      avgScore: runs.length > 0 ? round(meanBy(runs, score), 1) : 0,
      trainingTime: latest?.finishTime?.slice(0, 10) ?? '',
      donNum: latest?.doneNum ?? 0,
      results: runs,
    }
  }

  return {
    signedIn: {
      'POST /competitionPlayer/training/start/:id': ({ player, params }): Question[] => {
        const event = eventOf(params.id)
        const questions = makeQuestions(event, contests)
        // Kept without a finish time, so a run that is started but never saved stays out of
        // history and best score.
        contests.trainings.push({ player: player.id, event, questions })
        // The device scores the rounds by itself.
        return questions.map(({ row, rightAnswer }) => ({
          ...row,
          answer: rightAnswer,
          playerAnswer: rightAnswer,
        }))
      },

      'POST /competitionPlayer/training/save': ({ player, body }): TrainResult => {
        // The body may be one answer or a list; `flat` makes a list of either.
        const answers = [body].flat()
        // Only the first id is used, but mapping all of them refuses the call if any answer lacks
        // its `questionId`.
        const [first] = answers.map((answer) => textsOf(answer, 'questionId').questionId)
        // The latest run that holds the first answered question. An empty list of answers finishes
        // the player's latest run.
        const training = trainingsOf(player).findLast(
          ({ questions }) =>
            first === undefined || questions.some(({ row }) => sameId(row.questionId, first)),
        )
        if (!training) throw new Refusal('100602', '训练记录不存在')

        // All of them, or none.
        const takers = answers.map((answer) => readAnswer(training.questions, answer))
        for (const take of takers) take()
        // Saving again may add answers but keeps the first finish time. The result takes its date
        // from the first ten characters of this format.
        training.finishTime ??= dayjs().format('YYYY-MM-DD HH:mm:ss')
        return resultOf(player, training.event.id)
      },

      'GET /competitionPlayer/training/result/:id': ({ player, params }) =>
        resultOf(player, params.id),
    },
  }
}
