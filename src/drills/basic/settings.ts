/*
 * Holds the settings of 基本功: one record per kind, and `calc`, which names the record in use.
 * Records of the other kinds stay in memory but are not saved.
 */
import type { ModeOptions } from '@/questions/types/modeOptions'

type BasicRecords = Pick<ModeOptions, 'timer' | 'tingshuxieshu' | 'tingshubozhu' | 'kanzhuxieshu'>

/** The settings of each kind are the options of the practice mode that plays it. */
export interface BasicParams extends BasicRecords {
  /**
   * Doubles as the key of the record and as the `calcType` of a saved task, so renaming a kind
   * cuts off tasks already stored.
   */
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

/**
 * Builds new records on each call, so two open drills never change each other's settings.
 */
export const freshBasic = (): BasicParams => ({ calc: 'timer', ...freshRecords() })

/**
 * Asks for own keys, so that an inherited name such as `constructor` does not pass as a kind.
 */
export const isBasic = (calcType?: string): calcType is BasicParams['calc'] =>
  calcType !== undefined && Object.hasOwn(freshRecords(), calcType)
