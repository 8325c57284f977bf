/*
 * Holds the control calls that open a player's contest day, move it on, change its current
 * schedule, add answers or damage rows, and that list answers and preview links. Most go from a
 * login name to the player, then to the day and its current schedule, and change these shared
 * objects in place. A day must have been opened before the calls that work on a schedule, or they
 * are refused.
 */
import { omit } from 'es-toolkit'
import { currentSchedule, dayOf, openDay, questionsOfRound, takeStep } from '../contest/conductor'
import { contestEvents, trainings, type ContestEvent } from '../contest/events'
import { isAnswered } from '../contest/figures'
import type { Day, Schedule } from '../contest/record'
import { answerTime } from '../rest/answer'
import { Refusal } from '../web/http'
import type { Player, World } from '../world'
import { answerRecords } from './answers'

interface Order {
  loginName: string
}

/**
 * A contest day of these formats, each with what differs from the usual event. Papers are of numbers
 * to write, unless the order names other modes.
 */
export interface DayOrder extends Order {
  events?: (Pick<ContestEvent, 'pattern'> & Partial<ContestEvent>)[]
}

/** Changes to the current schedule. */
type ScheduleOrder = Order & Partial<Schedule>

/** Right answers that the player gives on another device. */
interface AnswersOrder extends Order {
  count: number
  /** What each one takes. */
  seconds: number
}

/**
 * The comparison is strict, so a missing name or one that is not text ends in the refusal too.
 */
export function playerNamed({ people }: World, loginName: unknown): Player {
  const players = people.flatMap((person) => person.players)
  const player = players.find((one) => one.loginName === loginName)
  if (!player) throw new Refusal('400', `No contest account is named ${String(loginName)}`, 400)
  return player
}

function eventFrom(order: Pick<ContestEvent, 'pattern'>): ContestEvent {
  const usual = contestEvents.find(({ pattern }) => pattern === order.pattern)
  if (!usual) throw new Refusal('400', `There is no pattern ${order.pattern}`, 400)
  // Later entries win: timer replaces the usual modes, and whatever the order names replaces both.
  return { ...usual, modes: ['timer'], ...order }
}

function change(schedule: Schedule, changes: Partial<Schedule>) {
  // Checked before anything is assigned, so one unknown name keeps all the changes out. Fields
  // that are present but undefined still count as known.
  const unknown = Object.keys(changes).filter((name) => !(name in schedule))
  if (unknown.length > 0) throw new Refusal('400', `Schedules have no ${unknown.join(', ')}`, 400)
  Object.assign(schedule, changes)
  return omit(schedule, ['questions', 'event'])
}

function answerElsewhere(schedule: Schedule, count: number, seconds: number) {
  // Answered questions are passed over, so a second call goes on where the first one stopped.
  const open = questionsOfRound(schedule).filter(
    (question) => !isAnswered(question) && !question.isBroken,
  )
  // Lays the answers end to end up to now: 3 answers of 2 seconds start 6 seconds ago and take 0
  // to 2, 2 to 4 and 4 to 6. If fewer questions are open, the last one ends earlier.
  const start = Date.now() - count * seconds * 1000
  for (const [index, { rightAnswer, arrivals }] of open.slice(0, count).entries()) {
    const [from, to] = [index, index + 1].map((place) => answerTime(start + place * seconds * 1000))
    arrivals.push({ answer: rightAnswer, start: from, end: to, at: to })
  }
  schedule.paperState = 'ANSWERING'
}

/** What the rows ask is lost on the way into the paper. Places count from 0. */
function breakRows(schedule: Schedule, places: readonly number[]) {
  const questions = questionsOfRound(schedule)
  for (const question of places.map((place) => questions[place])) {
    // speechOf and answerElsewhere skip questions by this flag, so it has to be set along with the
    // emptied content, which speechOf could not read.
    question.isBroken = true
    question.row.content = null
  }
}

/** Where the client shows an event's questions to whoever has the link. */
const previewOf = (token: string) => (event: ContestEvent) => {
  const eventId = String(event.id)
  const query = { eventId, competitionType: '1', round: '1', simpleName: event.name, token }
  return `/#/competition/preview?${new URLSearchParams(query)}`
}

/** The calls that hold the clock of the contests; see `sandbox/README.md`. */
export function contestControls(world: World): [string, (body: unknown) => unknown][] {
  // The token is read once, when the controls are made; the contests are the same object for all
  // calls.
  const { contests, previewToken } = world

  function dayOfPlayer(loginName: string): Day {
    const day = dayOf(contests, playerNamed(world, loginName).id)
    if (!day) throw new Refusal('400', `There is no contest day for ${loginName}`, 400)
    return day
  }

  return [
    [
      'POST /contest/start',
      (body) => {
        // An order without events gets a single one, of pattern 2.
        const { loginName, events = [{ pattern: 2 }] } = body as DayOrder
        const day = openDay(contests, playerNamed(world, loginName).id, events.map(eventFrom))
        return { scheduleIds: day.schedules.map(({ id }) => id) }
      },
    ],
    [
      'POST /contest/next',
      (body) => {
        // The login name must be split off, because change refuses names that a schedule does not
        // have.
        const { loginName, ...changes } = body as ScheduleOrder
        const day = dayOfPlayer(loginName)
        // The step comes first, so that the changes land on the schedule that is current after it.
        takeStep(day)
        return change(currentSchedule(day), changes)
      },
    ],
    [
      'POST /contest/change',
      (body) => {
        const { loginName, ...changes } = body as ScheduleOrder
        return change(currentSchedule(dayOfPlayer(loginName)), changes)
      },
    ],
    [
      'POST /contest/answers',
      (body) => {
        const { loginName, count, seconds } = body as AnswersOrder
        // Nothing is returned, which the caller of these controls answers with 204.
        answerElsewhere(currentSchedule(dayOfPlayer(loginName)), count, seconds)
      },
    ],
    [
      'POST /contest/break',
      (body) => {
        const { loginName, places } = body as Order & { places: number[] }
        breakRows(currentSchedule(dayOfPlayer(loginName)), places)
      },
    ],
    ['GET /answers', () => answerRecords(contests)],
    ['GET /previews', () => [...contestEvents, ...trainings].map(previewOf(previewToken))],
  ]
}
