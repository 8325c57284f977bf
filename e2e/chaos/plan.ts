import { contestEvents, trainings, type ContestEvent } from '../../sandbox/contest/events'
import { randomFrom } from '../../sandbox/contest/questions'

export interface Dice {
  /** A whole number from `min` to `max`. */
  between(min: number, max: number): number
  pick<Item>(items: readonly Item[]): Item
  onceIn(times: number): boolean
}

/** Every `use` of a seed has dice of its own: what one throws changes nothing for the others. */
export function diceFor(seed: number, use: number): Dice {
  const random = randomFrom(seed * 100 + use)
  // Neighbouring seeds begin alike.
  for (let i = 0; i < 5; i++) random()
  const between = (min: number, max: number) => min + Math.floor(random() * (max - min + 1))
  return {
    between,
    pick: (items) => items[between(0, items.length - 1)],
    onceIn: (times) => between(1, times) === 1,
  }
}

export interface Child {
  loginName: string
  phone: string
}

export const ZHOU: Child = { loginName: 'QH1003', phone: '13800000002' }
export const SHEN: Child = { loginName: 'HT1007', phone: '13800000005' }

/** What a child does at the tablet: a contest day, or a training. */
export interface Act {
  child: Child
  events?: ContestEvent[]
  training?: ContestEvent
  /** The organisers end the day's first event after so many answers. */
  cutAfter?: number
  /** After so many answers another child is ordered to the tablet, and then this one again. */
  guest?: { after: number; act: Act }
}

const [FIXED, ROUNDS, TIMED] = contestEvents
const TRAININGS = trainings.filter(({ name }) => ['看数写数训练', '错题淘汰训练'].includes(name))

/** All three formats for one child, in any order; between them a training, and another child. */
export function actsFrom(dice: Dice): Act[] {
  const modes = dice.pick([
    ['timer'],
    ['timer', 'lightningcal'],
    ['timer', 'kanzhuxieshu'],
  ] as const)
  const events: ContestEvent[] = [
    { ...FIXED, modes, questions: modes.length > 1 ? 2 : 8 },
    { ...ROUNDS, wrongLimit: 0, questions: dice.between(2, 5), rounds: dice.between(2, 3) },
    { ...TIMED, modes: ['timer'], questions: 15, duration: dice.pick([0.3, 0.5, 1]) },
  ]
  const turned = dice.between(0, 2)
  const [first, ...others] = [...events.slice(turned), ...events.slice(0, turned)]
  const visit: Act = { child: SHEN, events: [{ ...FIXED, modes: ['timer'], questions: 5 }] }
  const training: Act = { child: ZHOU, training: dice.pick(TRAININGS) }
  const contests: Act[] = [
    {
      child: ZHOU,
      events: [first],
      cutAfter: first.rounds === 1 && dice.onceIn(4) ? dice.between(1, 5) : undefined,
    },
    { child: ZHOU, events: others },
  ]
  if (dice.onceIn(2)) {
    dice.pick(contests).guest = { after: dice.between(1, 8), act: visit }
    return [contests[0], training, contests[1]]
  }
  return [contests[0], training, visit, contests[1]]
}
