import {
  currentSchedule,
  openDay,
  questionsOfRound,
  takeStep,
} from '../../sandbox/contest/conductor'
import { trainings, type ContestEvent } from '../../sandbox/contest/events'
import { isAnswered as hasArrived } from '../../sandbox/contest/figures'
import type { Given } from '../../sandbox/contest/record'
import type { Player, World } from '../../sandbox/world'
import type { Id } from '../../src/api/competition/types'
import type { Device } from './device'
import type { Journal } from './journal'
import type { Ledger } from './ledger'
import type { Act } from './plan'
import { tap, type Sight } from './sights'

/** Turns that the organisers wait before each step. */
const PATIENCE = 12

const PLAYING: readonly Sight[] = ['practice', 'number', 'firstOfTwo', 'keypad']

/** What a child at the tablet has to do. */
export interface Task {
  scheduleId: Id
  /** What is asked now, in this order. */
  questions: readonly Given[]
  /** Goes on by what the child sees; resolves with whether the task is done. */
  turn(sight: Sight): Promise<boolean> | boolean
}

export const resting: Task = { scheduleId: '', questions: [], turn: () => true }

/** Whether the service knows of every paper that it is being answered. */
export const hasHeardStarts = ({ contests }: World) =>
  contests.days
    .flatMap(({ schedules }) => schedules)
    .every((one) => one.paperState !== 'NOT_START' || !questionsOfRound(one).some(hasArrived))

/** A contest day. The organisers go on when the child has handed in its paper. */
export function contestDay(
  { contests }: World,
  player: Player,
  { events = [], cutAfter = Infinity }: Pick<Act, 'events' | 'cutAfter'>,
  { isAnswered }: Ledger,
  { note }: Journal,
): Task {
  const day = openDay(contests, player.id, events)
  const current = () => currentSchedule(day)
  let turns = 0

  function isBusy(sight: Sight) {
    const { stage, isOut, event } = current()
    const answers = questionsOfRound(current()).filter(isAnswered).length
    const isCut = event === events[0] && answers >= cutAfter
    const isThrough = isOut || isCut || (answers > 0 && sight === 'waiting')
    return stage === 'MONITORING' ? !isThrough : PLAYING.includes(sight)
  }

  return {
    get scheduleId() {
      return current().id
    },
    get questions() {
      return questionsOfRound(current())
    },
    turn(sight) {
      turns = isBusy(sight) ? 0 : turns + 1
      if (turns < PATIENCE) return false
      turns = 0
      takeStep(day)
      const { event, stage, round } = current()
      if (!day.isPast) note(`the organisers: ${event.name}, ${stage}, round ${round}`)
      return day.isPast
    },
  }
}

/** A training, from its start on the list to its result. */
export function trainingRun(
  { contests }: World,
  player: Player,
  event: ContestEvent,
  { interrupt }: Ledger,
  device: Device,
): Task {
  const button = `.trainings li:nth-child(${trainings.indexOf(event) + 1}) .push-button:last-child`
  let hasBegun = false

  return {
    scheduleId: '',
    get questions() {
      return contests.trainings.findLast((one) => one.player === player.id)?.questions ?? []
    },
    async turn(sight) {
      if (sight === 'trainings') {
        interrupt(this.questions)
        await tap(device.page, button)
      }
      hasBegun ||= sight === 'keypad'
      return hasBegun && sight === 'trainingOver'
    },
  }
}
