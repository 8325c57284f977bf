import * as api from '@/api/competition'
import type { AnswerSubmit } from '@/api/competition/types'
import { isRefusal } from '@/utils/serverFailure'
import type { AnswerQueue } from './answerQueue'
import { paperKey, placeOf } from './paper'
import type { ContestProgress } from './progress'

/** The way of the answers to the contest server. */
export function useAnswerPosts(
  queue: AnswerQueue,
  { competitionStatus: record, SET_PAPERSTATE }: ContestProgress,
  /** Whether the token that is held belongs to the player whose answers wait. */
  isSignedIn: () => boolean,
) {
  /** The latest post of each answer that has no reply yet. */
  const posts = new Map<AnswerSubmit, Promise<void>>()
  let isStarting = false

  /** The first answer that the server takes of a paper reports that answering has started. */
  async function reportStart(answer: AnswerSubmit) {
    const { scheduleId, paperState } = record.value
    const isOwn = placeOf(answer, scheduleId, queue.paperRows()) >= 0
    if (!isOwn || isStarting || !['', 'NOT_START'].includes(paperState)) return

    const paper = paperKey(record.value)
    isStarting = true
    try {
      await api.startAnswering({ scheduleId })
      if (paper === paperKey(record.value)) SET_PAPERSTATE('ANSWERING')
    } catch (error) {
      // The next answer tries again.
      console.error('The server did not take the start of answering:', String(error))
    }
    isStarting = false
  }

  async function submit(answer: AnswerSubmit) {
    await api.submitAnswer(answer)
    queue.dropAnswer(answer)
    await reportStart(answer)
  }

  function post(answer: AnswerSubmit): Promise<void> {
    const reply = submit(answer).finally(() => {
      if (posts.get(answer) === reply) posts.delete(answer)
    })
    posts.set(answer, reply)
    return reply
  }

  /** Posts the oldest answer, also while an earlier post of it has no reply. */
  async function sendOldest() {
    const [oldest] = queue.trainAnswers.value
    if (!oldest || record.value.scheduleId === '' || !isSignedIn()) return
    try {
      await post(oldest)
    } catch (error) {
      // It stays the oldest. The next change of the queue posts it again.
      console.error('The server did not take an answer:', String(error))
    }
  }

  /**
   * Sends answers one after another; resolves with whether the server has taken them all. A refused
   * one stays and holds nobody up; without a connection the rest stay too.
   */
  async function sendAll(answers: readonly AnswerSubmit[]): Promise<boolean> {
    let hasAll = true
    for (const answer of answers) {
      if (!isSignedIn()) return false
      try {
        await (posts.get(answer) ?? post(answer))
      } catch (error) {
        hasAll = false
        if (!isRefusal(error)) break
      }
    }
    return hasAll
  }

  return { sendOldest, sendAll, pendingPosts: () => [...posts.values()] }
}

export type AnswerPosts = ReturnType<typeof useAnswerPosts>
