import type { AnswerObj } from '@/questions/types/answerObj'
import type { CalcStatisticalRow } from '@/questions/types/calcStatisticalRow'
import type { TtsItem } from '@/questions/types/ttsItem'

/** What a screen does at fixed points of a run. The frame waits for it. */
export interface FrameHooks {
  /** An answer is confirmed. `exercise` is the place of its exercise in the list. */
  answerHanle?(answer: AnswerObj, exercise: number): void
  /** The paper is over, and its last answers can go out. */
  lastSubmitAnswers?(): Promise<void>
  /** The answers are out, and the end of answering can be reported. */
  finishAnswering?(): Promise<void>
  /** The list has been played to its end, and the end view comes next. One row an exercise. */
  beforeEnd?(rows: readonly CalcStatisticalRow[]): Promise<void>
  /** The player has left. */
  leave?(): Promise<void>
}

export interface StartOptions {
  /** Plays the questions to which the list holds no right answer. */
  onlyErrors?: boolean
  /** Where play resumes. */
  exerciseIndex?: number
  questionIndex?: number
  /** Seconds for which that question was open before. */
  questionTime?: number
  /** The first answer to a pair of questions, where play resumes with the second one. */
  half?: string
  /** The recordings of a training: each is fetched before its question comes. */
  prepareSpeech?: readonly TtsItem[]
  /** A preview, which has no way back. */
  autoPlay?: boolean
  /** Whoever has left by the time that all is loaded stays where they are. */
  leaving?: AbortSignal
}
