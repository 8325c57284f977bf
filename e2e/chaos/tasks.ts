import {
  currentSchedule,
  openDay,
  questionsOfRound,
  takeStep,
} from '../../sandbox/contest/conductor'
import { trainings, type ContestEvent } from '../../sandbox/contest/events'
import { isAnswered as hasArrived } from '../../sandbox/contest/figures'
import type { Given } from '../../sandbox/contest/record'
import { speechOf } from '../../sandbox/contest/speech'
import type { Player, World } from '../../sandbox/world'
import type { Id } from '../../src/api/competition/types'
import { TIME_LIMIT } from '../../src/utils/contestFormat'
import { breakRows, playable } from './damage'
import type { Device } from './device'
import type { Journal } from './journal'
import type { Ledger } from './ledger'
import type { Act, Dice } from './plan'
import { tap, type Sight } from './sights'

/** Turns that the organisers wait before each step. */
const PATIENCE = 12
/**
 * Milliseconds that they wait for the report that a paper has ended. It may go out once a minute, while
 * the tablet is awake.
 */
const LONG_PATIENCE = 90_000

/** A question is there to be answered. */
export const ASKED: readonly Sight[] = ['number', 'firstOfTwo', 'secondOfTwo', 'keypad']
const PLAYING: readonly Sight[] = ['practice', ...ASKED]

/** What a child at the tablet has to do. */
export interface Task {
  scheduleId: Id
  /** What is asked now, in this order. */
  questions: readonly Given[]
  /** The paper that is open in a contest. */
  paper?: {
    name: string
    /** Seconds, in the formats with a time limit. */
    limit?: number
    /** The service has been told that its answering has ended. */
    isHandedIn: boolean
  }
  /** Goes on by what the child sees; resolves with whether the task is done. */
  turn(sight: Sight): Promise<boolean> | boolean
}

/** Where the tasks are done. */
interface Hall {
  world: World
  ledger: Ledger
  device: Device
  journal: Journal
}

export const resting: Task = { scheduleId: '', questions: [], turn: () => true }

/** Whether the service knows of every paper that it is being answered. */
export const hasHeardStarts = ({ contests }: World) =>
  contests.days
    .flatMap(({ schedules }) => schedules)
    .every((one) => one.paperState !== 'NOT_START' || !questionsOfRound(one).some(hasArrived))

/** A contest day. The organisers go on when the child has handed in its paper. */
export function contestDay(
  { world: { contests }, ledger, device, journal, dice }: Hall & { dice: Dice },
  player: Player,
  { events = [], cutAfter = Infinity, isDamaged, isUnrecorded, isHurried }: Act,
): Task {
  const day = openDay(contests, player.id, events)
  const current = () => currentSchedule(day)
  const questions = () => playable(questionsOfRound(current()))
  let turns = 0
  const awake = () => journal.passed - device.slept
  /** Since when the organisers wait for the end of a paper that the child has finished. */
  let waitingSince: number | undefined

  for (const schedule of day.schedules) {
    if (isDamaged) breakRows(schedule.questions, dice)
    const keys = speechOf(schedule.questions, player.info).map(({ key }) => key)
    if (isUnrecorded) device.loseRecordings(keys.filter(() => dice.onceIn(2)))
  }

  const paperName = () => `${current().event.name}, round ${current().round}`

  /** The child has finished its paper, and the service has yet to hear of it. */
  function isUnreported() {
    if (current().finishedAt !== undefined) return false
    waitingSince ??= awake()
    const isLate = awake() - waitingSince > LONG_PATIENCE
    if (isLate) journal.fail(`The organisers wait in vain for the end of ${paperName()}`)
    return !isLate
  }

  function isBusy(sight: Sight) {
    const { stage, isOut, event, finishedAt } = current()
    if (stage !== 'MONITORING') return PLAYING.includes(sight)
    const answers = questions().filter(ledger.isAnswered).length
    if (isOut || (event === events[0] && answers >= cutAfter)) return false
    const isThrough = sight === 'waiting' && (answers > 0 || finishedAt !== undefined)
    return !isThrough || (!isHurried && isUnreported())
  }

  function goOn(sight: Sight) {
    const { stage, round, event } = current()
    // The rounds before the last one are not reported any more once the next one is open.
    const isEnded = stage === 'MONITORING' && round === event.rounds && sight === 'waiting'
    if (isEnded) ledger.addEnd(current())
    takeStep(day)
    waitingSince = undefined
    if (!day.isPast) journal.note(`the organisers: ${paperName()}, ${current().stage}`)
  }

  return {
    get scheduleId() {
      return current().id
    },
    get questions() {
      return questions()
    },
    get paper() {
      const { event, finishedAt } = current()
      const limit = event.pattern === TIME_LIMIT ? event.duration * 60 : undefined
      return { name: paperName(), limit, isHandedIn: finishedAt !== undefined }
    },
    turn(sight) {
      turns = isBusy(sight) ? 0 : turns + 1
      if (turns < PATIENCE) return false
      turns = 0
      goOn(sight)
      return day.isPast
    },
  }
}

/** A training, from its start on the list to its result. */
export function trainingRun(
  { world: { contests }, ledger, device }: Hall,
  player: Player,
  event: ContestEvent,
): Task {
  const button = `.trainings li:nth-child(${trainings.indexOf(event) + 1}) .push-button:last-child`
  const before = contests.trainings.length
  /** A stray press may have begun others in between. */
  const begun = () => contests.trainings.slice(before).filter((one) => one.player === player.id)
  let hasBegun = false

  return {
    scheduleId: '',
    get questions() {
      return begun().at(-1)?.questions ?? []
    },
    async turn(sight) {
      if (sight === 'trainings') {
        ledger.interrupt(begun().flatMap(({ questions }) => questions))
        await tap(device.page, button)
      }
      hasBegun ||= sight === 'keypad'
      return hasBegun && sight === 'trainingOver'
    },
  }
}
