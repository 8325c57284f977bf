import type { PlayerQuestions } from '@/api/competition/types'
import { TIME_LIMIT } from '@/utils/contestFormat'

const NONE = -2
interface ResumePoint {
  lastAnsweredIndex?: number
  /** Seconds used, where the clock counts up. */
  answerDuration?: number
  /** Minutes left, where it counts down. */
  remainDuration?: number
}

/** Where a paper that is under way goes on, as far as the server can tell. */
export function resumePoint({ pattern, duration, ...paper }: PlayerQuestions): ResumePoint {
  const { answerDuration, lastAnsweredIndex } = paper
  if (pattern === TIME_LIMIT) {
    return {
      lastAnsweredIndex: lastAnsweredIndex ?? NONE,
      remainDuration: duration - (answerDuration ?? 0) / 60,
    }
  }
  return lastAnsweredIndex == null ? {} : { lastAnsweredIndex, answerDuration: answerDuration ?? 0 }
}
