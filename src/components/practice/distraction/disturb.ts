import { ownEntry } from '@/utils/ownEntry'
import type { Frame } from '../modeKit/frames'
import type { ShowMode } from './roll/rollRows'

/** How a number is made harder to read. */
export type DisturbLayout =
  | 'none'
  // Hidden in a field of changing digits, or written across it on a strip.
  | 'number'
  | 'barrier'
  // It flies out from the middle, or in from an edge.
  | 'insideRadiation'
  | 'exteriorRadiation'
  // All numbers of the question roll past a window.
  | 'roll'

/** How far a number flies out. */
export type RadiationDistance = 'random' | 'short' | 'middle' | 'long'

/** How numbers are shown. Times are in seconds. */
export interface DisturbSettings {
  layout: DisturbLayout
  /** The frame from which a display counts; without one, that of its creation. */
  start?: Frame
  /** How long a number stays. One that flies takes this time, and rests for a moment. */
  stayDuration: number
  /** Before a move; numbers that fly ignore the first half second. */
  delay: number
  /** Pauses what moves. */
  stop: boolean

  /** The number's place in its question. */
  currentIndex: number
  /** The question's total so far. */
  cumulNum?: string
  isShowNumber: boolean
  /** Shows beads beside the number: the total or, without `showImageAnswer`, the number again. */
  isShowAbacus: boolean
  showImageAnswer: boolean
  /** Shows the number as beads alone. */
  showImage: boolean
  radiationDistance: RadiationDistance

  /** In which the first row rolls in, and the last one out. */
  duration: number
  showMode: ShowMode
  isRepeat: boolean
  isShowShade: boolean
}

/** Layouts with a field of digits behind the number. */
export type FieldLayout = Extract<DisturbLayout, 'number' | 'barrier'>

/** Seconds before the field shows. */
export const FIELD_LEAD_IN = 0.35

/** Seconds before a number shows. */
const leadIns: Record<DisturbLayout, number> = {
  // A slow tablet has to build the page first, or the number would miss its first frames.
  none: 0.05,
  number: 0.5,
  barrier: FIELD_LEAD_IN,
  insideRadiation: 0.65,
  exteriorRadiation: 0.65,
  roll: 0,
}

/** A layout that this version does not know distracts nobody. */
export const toLayout = (option: unknown): DisturbLayout =>
  ownEntry(leadIns, option) === undefined ? 'none' : (option as DisturbLayout)

/** Two numbers don't have to be placed in the field: they show with it. */
export const leadInOf = (layout: DisturbLayout, twins = false) =>
  twins ? Math.min(leadIns[layout], FIELD_LEAD_IN) : leadIns[layout]

/** Seconds for which a number that flew rests at its end. */
export const REST = 0.5

const flies = (layout: DisturbLayout) => layout.endsWith('Radiation')

/** Seconds that a number needs from the frame in which it shows. */
export const restTime = (layout: DisturbLayout, stayDuration: number) =>
  stayDuration + (flies(layout) ? REST : 0)

/** Seconds that a number in the field stays beyond its time, if its turn lasts: it must be found. */
export const searchTime = (layout: DisturbLayout) => (layout === 'number' ? 0.45 : 0)
