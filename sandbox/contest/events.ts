import type { Pattern, TrainingEvent } from '../../src/api/competition/types'
import { calcTypeFormal, type CalcType } from '../../src/questions/types/calcTypes'
import { MODES } from './exercises'

/** An event of a contest, or a training, and what its papers are made of. */
export interface ContestEvent extends TrainingEvent {
  id: number
  name: string
  duration: number
  pattern: Pattern
  /** All that papers use, unless it names some. */
  modes?: readonly CalcType[]
  /** How many of each exercise a round has; a two-at-once pair is one. */
  questions: number
  rounds: number
  /** In each exercise. Without them a mistake costs nothing but its points. */
  lives?: number
}

export const hasRounds = ({ pattern }: ContestEvent) => pattern === 3

const event = (
  fields: Pick<ContestEvent, 'id' | 'name' | 'pattern'> & Partial<ContestEvent>,
): ContestEvent => ({
  simpleName: fields.name,
  duration: 10,
  questions: 10,
  rounds: 1,
  ...fields,
})

/** Who has more wrong answers in a round is out. */
const byFaults = {
  pattern: 3,
  knockoutRule: 1,
  wrongLimit: 2,
  modes: ['timer'],
  rounds: 3,
} as const
/** Who has a lower score in a round is out. */
const byScore = { ...byFaults, knockoutRule: 2, scoreOffline: 30 } as const

/** One of each format, in the order of a contest day. */
export const contestEvents: readonly ContestEvent[] = [
  event({ id: 11, name: '定题赛', pattern: 2, questions: 2 }),
  event({ id: 12, name: '淘汰赛', ...byFaults, questions: 5 }),
  event({ id: 13, name: '限时赛', pattern: 1, duration: 1, questions: 20 }),
]

/** The formats, then the practice modes one by one. */
export const trainings: readonly ContestEvent[] = [
  event({ id: 21, name: '限时训练', pattern: 1, duration: 2, questions: 40 }),
  event({ id: 22, name: '错题淘汰训练', ...byFaults }),
  event({ id: 23, name: '积分淘汰训练', ...byScore }),
  ...MODES.map((mode, index) =>
    event({ id: 31 + index, name: `${calcTypeFormal[mode].label}训练`, pattern: 2, modes: [mode] }),
  ),
]
