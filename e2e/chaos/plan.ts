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
  /** Half of the rows of its papers cannot be read. */
  isDamaged?: boolean
  /** Half of its recordings are missing. */
  isUnrecorded?: boolean
  /** The organisers do not wait for the report that a paper has ended. */
  isHurried?: boolean
  /** After so many answers another child is ordered to the tablet, and then this one again. */
  guest?: { after: number; act: Act }
}

const [FIXED, ROUNDS, TIMED] = contestEvents
const TRAININGS = trainings.filter(({ name }) => ['看数写数训练', '错题淘汰训练'].includes(name))

/** What the first paper may be made of. Sums that are read aloud take long. */
const PAPERS: readonly Pick<ContestEvent, 'modes' | 'questions'>[] = [
  { modes: ['timer'], questions: 8 },
  { modes: ['timer', 'lightningcal'], questions: 2 },
  { modes: ['timer', 'kanzhuxieshu'], questions: 2 },
  { modes: ['timer', 'tingshuxieshu'], questions: 2 },
  { modes: ['listenheartcal'], questions: 2 },
]

/** All three formats for one child, in any order; between them a training, and another child. */
export function actsFrom(dice: Dice): Act[] {
  const events: ContestEvent[] = [
    { ...FIXED, ...dice.pick(PAPERS) },
    { ...ROUNDS, wrongLimit: 0, questions: dice.between(2, 5), rounds: dice.between(2, 3) },
    { ...TIMED, modes: ['timer'], questions: 15, duration: dice.pick([0.3, 0.5, 1]) },
  ]
  const turned = dice.between(0, 2)
  const [first, ...others] = [...events.slice(turned), ...events.slice(0, turned)]
  const contest = (child: Child, ...events: ContestEvent[]): Act => ({
    child,
    events,
    isDamaged: dice.onceIn(3),
    isUnrecorded: dice.onceIn(2),
    isHurried: dice.onceIn(2),
  })
  const visit = contest(SHEN, { ...FIXED, modes: ['timer'], questions: 5 })
  const training: Act = { child: ZHOU, training: dice.pick(TRAININGS) }
  const contests = [contest(ZHOU, first), contest(ZHOU, ...others)]
  if (first.rounds === 1 && dice.onceIn(4)) contests[0].cutAfter = dice.between(1, 5)
  if (dice.onceIn(2)) {
    dice.pick(contests).guest = { after: dice.between(1, 8), act: visit }
    return [contests[0], training, contests[1]]
  }
  return [contests[0], training, visit, contests[1]]
}
