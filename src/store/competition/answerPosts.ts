import * as api from '@/api/competition'
import type { AnswerSubmit } from '@/api/competition/types'
import type { AnswerQueue } from './answerQueue'
import type { Delivery } from '../base/deliveries'
import { hasStarted, paperKey } from './paper'
import type { ContestProgress } from './progress'

/** The way of the answers to the contest server. */
export function useAnswerPosts(
  queue: AnswerQueue,
  { competitionStatus: record, SET_PAPERSTATE }: ContestProgress,
  /** The sign-in of the player whose answers wait; empty when another one is signed in. */
  signIn: () => string,
) {
  /** The latest post of each answer that has no reply yet. */
  const posts = new Map<AnswerSubmit, Promise<void>>()
  let isStarting = false

  /** The server has answers of the open paper, and does not know that answering has started. */
  const owesStart = () =>
    record.value.lastAnsweredIndex >= 0 && !hasStarted(record.value.paperState)

  async function reportStart() {
    if (isStarting || !owesStart()) return
    const paper = paperKey(record.value)
    isStarting = true
    try {
      await api.startAnswering({ scheduleId: record.value.scheduleId })
      if (paper === paperKey(record.value)) SET_PAPERSTATE('ANSWERING')
    } catch (error) {
      console.error('The server did not take the start of answering:', String(error))
    }
    isStarting = false
  }

  async function submit(answer: AnswerSubmit) {
    await api.submitAnswer(answer)
    queue.dropAnswer(answer)
    await reportStart()
  }

  function post(answer: AnswerSubmit): Promise<void> {
    const reply = submit(answer).finally(() => {
      if (posts.get(answer) === reply) posts.delete(answer)
    })
    posts.set(answer, reply)
    return reply
  }

  /**
   * Posts the oldest answer, also while an earlier post of it has no reply. Resolves with whether the
   * server has taken what there was to send.
   */
  async function postDue(): Promise<boolean> {
    const [oldest] = queue.trainAnswers.value
    if (record.value.scheduleId === '' || !signIn()) return true
    try {
      await (oldest ? post(oldest) : reportStart())
      return isStarting || !owesStart()
    } catch (error) {
      console.error('The server did not take an answer:', String(error))
      return false
    }
  }

  return {
    postDue,
    deliveryOf: (answer: AnswerSubmit): Delivery => ({
      what: `the answer to ${answer.questionId}`,
      isWaiting: () => queue.waitingAnswers().includes(answer),
      send: () => posts.get(answer) ?? post(answer),
    }),
    pendingPosts: () => [...posts.values()],
  }
}

export type AnswerPosts = ReturnType<typeof useAnswerPosts>
