import type { TingshubozhuOptions, TingshuxieshuOptions } from '@/questions/types/listening'

interface Lengths {
  /** The fewest and the most digits of a number. */
  min: number
  max: number
}

/** Look at a number, then write it. */
interface TimerOptions extends Lengths {
  /** Seconds. */
  duration: number
  speed: number
  isDisturb: boolean
  numberOfQuestions: number
  answer: boolean
}

/** Look at beads, then write their number. */
interface KanzhuxieshuOptions extends Lengths {
  isFlicker: boolean
  graph: string
  /** Seconds. */
  duration: number
  changeTopicDuration: number
  answer: boolean
  numberOfQuestions: number
}

interface BasicRecords {
  timer: TimerOptions
  tingshuxieshu: TingshuxieshuOptions
  tingshubozhu: TingshubozhuOptions
  kanzhuxieshu: KanzhuxieshuOptions
}

/** The settings of each kind are the options of the practice mode that plays it. */
export interface BasicParams extends BasicRecords {
  calc: keyof BasicRecords
}

/** `numberOfQuestions` and some others are stored without effect. */
const freshRecords = (): BasicRecords => ({
  timer: {
    min: 3,
    max: 3,
    duration: 2,
    speed: 1,
    isDisturb: false,
    numberOfQuestions: 15,
    answer: false,
  },
  tingshuxieshu: {
    min: 1,
    max: 1,
    topic: false,
    readTopicMode: 'join',
    speed: 2,
    duration: 2,
    answer: false,
    numberOfQuestions: 15,
  },
  tingshubozhu: {
    min: 2,
    max: 2,
    topic: false,
    graph: 'bead',
    visibleGraph: false,
    readTopicMode: 'join',
    speed: 2,
    duration: 2,
    duboqu: false,
    numberOfQuestions: 15,
  },
  kanzhuxieshu: {
    min: 3,
    max: 3,
    isFlicker: false,
    graph: 'bead',
    duration: 2,
    changeTopicDuration: 1,
    answer: false,
    numberOfQuestions: 15,
  },
})

export const freshBasic = (): BasicParams => ({ calc: 'timer', ...freshRecords() })

export const isBasic = (calcType?: string): calcType is BasicParams['calc'] =>
  calcType !== undefined && Object.hasOwn(freshRecords(), calcType)
