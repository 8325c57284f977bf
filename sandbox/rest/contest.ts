/*
 * Tells the app what a player has before them today, and leaves the day's progress to the
 * conductor. The poll moves a live day on and then reports stage, round and head counts. The info
 * call describes the current schedule, or lists the trainings when the player has no contest day.
 * Both work from the day that `dayOf` finds for the player.
 */
import dayjs from 'dayjs'
import { omit } from 'es-toolkit'
import type { AreaConfig, CompetitionInfo, RecycleInfo } from '../../src/api/competition/types'
import { currentSchedule, dayOf, moveOn, OTHERS } from '../contest/conductor'
import { hasRounds, trainings } from '../contest/events'
import { figuresOf } from '../contest/figures'
import { Refusal } from '../web/http'
import { sameId } from '../sameId'
import type { World } from '../world'
import type { Area } from './call'
import { bestScoreOf } from './training'

const CONTEST = 1

const timeOf = (plannedFor: number) => dayjs(plannedFor).format('HH:mm')

/** What goes on today: a contest, or else the trainings. */
export const contestCalls = ({ areas, contests }: World): Area => ({
  signedIn: {
    'GET /competitionArea/:id': ({ params }): AreaConfig => {
      const area = areas.find(({ id }) => sameId(id, params.id))
      if (!area) throw new Refusal('100401', '赛区不存在')
      return area
    },

    'GET /competitionPlayer/poll': ({ player }): RecycleInfo => {
      const day = dayOf(contests, player.id)
      // Without a contest day there is no schedule to report, so the poll answers with an empty
      // list rather than a refusal.
      if (!day) return { scheduleIds: [] }

      if (contests.isLive) moveOn(day)
      // Read after `moveOn`, so that the reply shows the schedule that is current once the day has
      // moved.
      const { id, event, stage, round, ...schedule } = currentSchedule(day)
      const total = OTHERS + 1
      // The total counts the player along with the others, and the player counts as finished once
      // `finishedAt` is set. With 10 in total, 3 still answering and no `finishedAt`, 10 - 3 - 1
      // gives 6.
      const finished = total - schedule.stillAnswering - (schedule.finishedAt ? 0 : 1)
      return {
        competitionStarted: stage !== 'PLANNED',
        scheduleIds: day.schedules.map((one) => one.id),
        scheduleInfo: { lastUpdateTimestamp: day.updatedAt, lastSimpleUpdateTimestamp: 0 },
        consoleInfo: {
          stage: stage === 'PLANNED' ? 'CHECKING' : stage,
          description: { id },
          resultPublished: schedule.isPublished,
        },
        roundInfo: hasRounds(event) ? { currentRound: round } : {},
        playerInfo: {
          soundTestState: day.hasTestedSound ? 'TESTED' : 'UNTESTED',
          roundOut: schedule.isOut,
        },
        statistics: {
          eventPlayersFinishedCount: finished,
          eventPlayersTotalCount: total,
          schedulePlayersFinishedCount: finished,
          schedulePlayersTotalCount: total,
        },
      }
    },

    'GET /competitionPlayer/info': ({ player }): CompetitionInfo => {
      const eventName = player.contest
      const day = dayOf(contests, player.id)
      if (!day) {
        const events = trainings.map((event) => ({
          ...omit(event, ['modes', 'questions', 'rounds']),
          bestScore: bestScoreOf(contests, player, event),
        }))
        // Type 1 carries the trainings with the player's best scores; type 2, below, carries a
        // contest.
        return { type: 1, payload: { eventName, events } }
      }
      const { id, event, stage, plannedFor, round, paperState } = currentSchedule(day)
      if (stage === 'END') return { type: 2, payload: { eventName, ended: true } }
      // The schedule after the current one in the day's order. After the last it is undefined, and
      // both `next` fields of the payload are then undefined too.
      const next = day.schedules[day.schedules.findIndex((one) => one.id === id) + 1]
      return {
        type: 2,
        payload: {
          eventName,
          scheduleId: id,
          scheduleName: event.name,
          scheduleTime: timeOf(plannedFor),
          groupName: player.groupName,
          nextScheduleName: next?.event.name,
          nextScheduleTime: next && timeOf(next.plannedFor),
          items: day.schedules.map((schedule) => schedule.event.name),
          eventMode: event.pattern,
          ended: false,
          paperState,
          ...(hasRounds(event) && { round }),
        },
      }
    },

    'GET /competitionPlayer/eventsForToday': ({ player }) =>
      dayOf(contests, player.id)?.schedules.map(({ event, questions, isPublished }) => ({
        competitionType: CONTEST,
        eventId: event.id,
        eventName: event.name,
        score: isPublished ? figuresOf(questions).score : undefined,
      })) ?? [],
  },
})
