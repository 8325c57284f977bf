import type { PlayerQuestions } from '@/api/competition/types'
import { TIME_LIMIT } from '@/utils/contestFormat'

const NONE = -2
interface ResumePoint {
  lastAnsweredIndex?: number
  /** Seconds used. */
  gameTime: number
  /** Minutes left of a time limit. */
  remainDuration: number
}

/** Where a paper that is under way goes on, as far as the server can tell. */
export function resumePoint({ pattern, duration, ...paper }: PlayerQuestions): ResumePoint {
  const { answerDuration: gameTime = 0, lastAnsweredIndex } = paper
  return {
    gameTime,
    remainDuration: Math.max(duration - gameTime / 60, 0),
    lastAnsweredIndex: lastAnsweredIndex ?? (pattern === TIME_LIMIT ? NONE : undefined),
  }
}
