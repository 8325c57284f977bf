import type { Id } from '../../src/api/competition/types'
import type { ContestEvent } from './events'
import { figuresOf, mayGoOn } from './figures'
import { makeQuestions } from './paper'
import type { Contests, Day, Given, Schedule, Stage } from './record'

/** Players in the hall besides the one who is signed in. */
export const OTHERS = 11

/** Seconds that a step lasts; with a paper open, from the moment the player has finished it. */
const SECONDS: Record<Stage, number> = {
  PLANNED: 5,
  CHECKING: 15,
  MONITORING: 12,
  PUBLISH_RESULT: 60,
  END: Infinity,
}

/** Opens a day with these events for a player. The one before is past. */
export function openDay(contests: Contests, player: Id, events: readonly ContestEvent[]): Day {
  const now = Date.now()
  const schedules = events.map((event, index): Schedule => ({
    id: contests.nextId(),
    plannedFor: now + index * 10 * 60_000,
    player,
    event,
    questions: makeQuestions(event, contests),
    stage: 'PLANNED',
    round: 1,
    paperState: 'NOT_START',
    finishedAt: undefined,
    isOut: false,
    isPublished: false,
    stillAnswering: OTHERS,
  }))
  const day = {
    player,
    schedules,
    hasTestedSound: false,
    updatedAt: now,
    movedAt: now,
    isPast: false,
  }
  contests.days.push(day)
  return day
}

/** The player's contest day; none between contests. */
export function dayOf({ days }: Contests, player: Id): Day | undefined {
  const last = days.findLast((day) => day.player === player)
  return last?.isPast ? undefined : last
}

/** All schedules that the player ever had. */
export const schedulesOf = ({ days }: Contests, player: Id) =>
  days.filter((day) => day.player === player).flatMap(({ schedules }) => schedules)

/** The schedule that goes on or comes next; after the last one, that. */
export const currentSchedule = ({ schedules }: Day) =>
  schedules.find(({ stage }) => stage !== 'END') ?? schedules[schedules.length - 1]

export const questionsOfRound = ({ questions, round }: Pick<Schedule, 'questions' | 'round'>) =>
  questions.filter(({ row }) => row.round === round)

/** The questions that the player has been allowed to see. */
export function openQuestions({ stage, questions, round, isOut }: Schedule): Given[] {
  if (stage === 'PLANNED') return []
  return questions.filter(({ row }) => row.round < round || (row.round === round && !isOut))
}

/** What the organisers do next at each stage. */
const steps: Record<Stage, (schedule: Schedule) => Partial<Schedule>> = {
  PLANNED: () => ({ stage: 'CHECKING' }),
  CHECKING: () => ({ stage: 'MONITORING' }),
  MONITORING(schedule) {
    const { event, round, isOut } = schedule
    if (isOut || round === event.rounds) {
      return { stage: 'PUBLISH_RESULT', isPublished: true, paperState: 'FINISHED' }
    }
    return {
      round: round + 1,
      isOut: !mayGoOn(event, figuresOf(questionsOfRound(schedule))),
      paperState: 'NOT_START',
      finishedAt: undefined,
      stillAnswering: OTHERS,
    }
  },
  PUBLISH_RESULT: () => ({ stage: 'END' }),
  END: () => ({}),
}

/** Takes the next step of a contest day. The one after the last schedule ends the day. */
export function takeStep(day: Day) {
  const schedule = currentSchedule(day)
  day.movedAt = Date.now()
  if (schedule.stage === 'END') day.isPast = true
  Object.assign(schedule, steps[schedule.stage](schedule))
  if (schedule.stage === 'END') day.updatedAt = day.movedAt
}

/** Opens a contest day for a player who has just signed in, unless one goes on. */
export function greet(contests: Contests, player: Id, events: readonly ContestEvent[] = []) {
  const day = dayOf(contests, player)
  const isFree = !day || currentSchedule(day).stage === 'END'
  if (contests.isLive && isFree && events.length > 0) openDay(contests, player, events)
}

/** Takes the next step when its time has come. A paper waits for its player. */
export function moveOn(day: Day) {
  const schedule = currentSchedule(day)
  const { stage, isOut, finishedAt } = schedule
  const now = Date.now()
  const since = stage === 'MONITORING' && !isOut ? (finishedAt ?? now) : day.movedAt
  const share = (now - since) / (SECONDS[stage] * 1000)
  if (share >= 1) takeStep(day)
  else if (stage === 'MONITORING') schedule.stillAnswering = Math.ceil(OTHERS * (1 - share))
}
