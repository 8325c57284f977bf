/*
 * Serves a schedule's papers, takes the answers and reports the results. Each call first finds the
 * schedule among the player's own, so another player's id is refused like an unknown one. A
 * paper's state goes from NOT_START through ANSWERING to FINISHED, while the stage decides whether
 * questions and answers are let through. Scores aren't stored here: `figuresOf` works them out
 * from the questions on each request.
 */
import dayjs from 'dayjs'
import type { EventResult, PlayerQuestions } from '../../src/api/competition/types'
import { questionsOf } from '../../src/questions/converters/questionsOf'
import { openQuestions, questionsOfRound, schedulesOf } from '../contest/conductor'
import { hasRounds } from '../contest/events'
import { figuresOf, isAnswered, isRight } from '../contest/figures'
import type { Given, Schedule } from '../contest/record'
import { Refusal } from '../web/http'
import { sameId } from '../sameId'
import type { Player, World } from '../world'
import { readAnswer } from './answer'
import { textsOf, type Area } from './call'

/** The question in one line. */
function lineOf({ row }: Given): string {
  const [{ question, info }] = questionsOf(row.content, row.metadata.data)
  return info?.format ?? question.join('')
}

/** A schedule's papers: questions, answers, results. */
export function paperCalls({ contests }: World): Area {
  function scheduleOf(player: Player, record: unknown): Schedule {
    const { scheduleId } = textsOf(record, 'scheduleId')
    const schedule = schedulesOf(contests, player.id).find(({ id }) => sameId(id, scheduleId))
    if (!schedule) throw new Refusal('100501', '赛程不存在')
    return schedule
  }

  /** A schedule whose answering has begun; it takes answers ever after. */
  function openScheduleOf(player: Player, record: unknown): Schedule {
    const schedule = scheduleOf(player, record)
    // Only the two stages before the start are shut out, so a late answer is still taken at any
    // later stage.
    const isOpen = !['PLANNED', 'CHECKING'].includes(schedule.stage)
    if (!isOpen) throw new Refusal('100502', '比赛尚未开始')
    return schedule
  }

  return {
    signedIn: {
      'GET /competitionPlayer/questions': ({ player, query }): PlayerQuestions => {
        const schedule = scheduleOf(player, query)
        const { event, stage } = schedule
        // An event without rounds counts as round 1, whatever the query says.
        const round = hasRounds(event) ? Number(query.round) : 1
        // Written as a negated range because a missing `round` becomes NaN, which fails both
        // comparisons and so is refused. Testing for `round < 1` or `round > schedule.round` would
        // let NaN through. Later rounds stay closed until the schedule reaches them.
        if (stage === 'PLANNED' || !(1 <= round && round <= schedule.round)) {
          throw new Refusal('100504', '试卷尚未开放')
        }
        const questions = openQuestions(schedule).filter(({ row }) => row.round === round)
        const paper = {
          questions: questions.map(({ row }) => row),
          duration: event.duration,
          pattern: event.pattern,
        }
        if (String(query.includeResults) !== 'true') return paper

        // The index is within this round's questions. With answers to the first and third it is 2;
        // with none it is -1, which is sent as null.
        const last = questions.findLastIndex(isAnswered)
        return {
          ...paper,
          answerDuration: figuresOf(questions).seconds,
          lastAnsweredIndex: last < 0 ? null : last,
        }
      },

      // Tells the organisers who is there; they have no console here.
      'POST /competitionPlayer/signIn': ({ player, body }) => void openScheduleOf(player, body),

      'POST /competitionPlayer/startAnswering': ({ player, body }) => {
        const schedule = openScheduleOf(player, body)
        // Only an untouched paper is opened, so a repeated call can't reopen a finished one. A
        // player who is out gets no refusal, but the state stays as it is.
        if (schedule.paperState === 'NOT_START' && !schedule.isOut) {
          schedule.paperState = 'ANSWERING'
        }
      },

      'POST /competitionPlayer/answer': ({ player, body }) => {
        // `readAnswer` hands back a function that takes the answer; with a single answer it can be
        // run at once.
        readAnswer(openQuestions(openScheduleOf(player, body)), body)()
      },

      'POST /competitionPlayer/finishAnswering': ({ player, body }) => {
        const schedule = openScheduleOf(player, body)
        // Then it is a late report on the round before.
        if (schedule.round > 1 && schedule.paperState === 'NOT_START') return
        schedule.paperState = 'FINISHED'
        // A repeated report keeps the time of the first.
        schedule.finishedAt ??= Date.now()
      },

      'GET /competitionPlayer/result': ({ player, query }) => {
        const { questions, round } = scheduleOf(player, query)
        // A missing or zero `round` falls back to the schedule's current one.
        const paper = { questions, round: Number(query.round) || round }
        return { score: figuresOf(questionsOfRound(paper)).score }
      },

      'GET /competitionPlayer/eventResult': ({ player, query }): EventResult => {
        const isEvent = ({ event }: Schedule) => sameId(event.id, query.eventId)
        // An event id picks the latest of the player's schedules for that event; without one,
        // `scheduleId` is required.
        const schedule =
          query.eventId === undefined
            ? scheduleOf(player, query)
            : schedulesOf(contests, player.id).findLast(isEvent)
        // A player who is out may see the result before it is published. The optional chaining
        // also refuses an event for which no schedule was found.
        if (!schedule?.isPublished && !schedule?.isOut) throw new Refusal('100505', '成绩尚未公布')

        // These figures cover the questions of all rounds, whereas `results` below lists only
        // those answered.
        const { done, right, wrong, score, seconds } = figuresOf(schedule.questions)
        return {
          playerName: player.info.userName,
          age: player.age,
          teamName: player.teamName,
          groupName: player.groupName,
          competitionDate: dayjs(schedule.plannedFor).format('YYYY-MM-DD'),
          answerDurationInSeconds: seconds,
          doneQuestionsCount: done,
          rightQuestionCount: right,
          wrongQuestionCount: wrong,
          score,
          scheduleName: schedule.event.name,
          eventName: player.contest,
          results: schedule.questions.filter(isAnswered).map((question) => ({
            previewContent: lineOf(question),
            questionAnswer: question.rightAnswer,
            answer: question.arrivals[0].answer,
            result: isRight(question),
          })),
        }
      },
    },
  }
}
