import type { AnswerObj } from '@/questions/types/answerObj'
import type { CalcOptions } from '@/questions/types/calcOptions'

/** What the practice frame gives a mode. */
export interface ModeProps {
  /** The exercise. The mode writes the answers into its question set. */
  data: CalcOptions
  /** Seconds to count down before the first question. */
  initReady?: number
  /** The question to begin with. */
  initIndex?: number
  /** Seconds for which that question was open before. */
  initTime?: number
  /** The time of day at which the clock stood at 0. It is read once a run, as it may be put right. */
  timeOrigin?: number
  /** A preview: there is no way back. */
  autoPlay?: boolean
}

/** What a mode reports to the frame. */
export interface ModeEmit {
  (event: 'answer', answer: AnswerObj): void
  /** The set is over; carries the seconds of its clock. */
  (event: 'endcalc', seconds: number): void
  /** The player wants to leave. `clearData` stops the mode. */
  (event: 'back', clearData: () => void): void
}
