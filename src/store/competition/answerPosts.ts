import { omit } from 'es-toolkit'
import * as api from '@/api/competition'
import { isFinal, isOutage } from '@/utils/serverFailure'
import { AT_ONCE, deliver, joinSends, type Delivery } from '../base/deliveries'
import type { AnswerQueue, WaitingAnswer } from './answerQueue'
import { hasStarted, paperKey } from './paper'
import type { ContestProgress } from './progress'

/** The way of the answers to the contest server. */
export function useAnswerPosts(
  queue: AnswerQueue,
  { competitionStatus: record, SET_PAPERSTATE }: ContestProgress,
  /** The sign-in of the player whose answers wait; empty when another one is signed in. */
  signIn: () => string,
) {
  /** The server has stumbled over these. They go out again after a pause, not with every new answer. */
  const putOff = new Set<WaitingAnswer>()
  let isStarting = false

  /** The server has answers of the open paper, and does not know that answering has started. */
  const owesStart = () =>
    record.value.lastAnsweredIndex >= 0 && !hasStarted(record.value.paperState)

  async function reportStart() {
    if (isStarting || !owesStart()) return
    const paper = paperKey(record.value)
    const sender = signIn()
    isStarting = true
    try {
      await api.startAnswering({ scheduleId: record.value.scheduleId })
      const isOwn = signIn() === sender && paperKey(record.value) === paper
      if (isOwn) SET_PAPERSTATE('ANSWERING')
    } catch (error) {
      console.error('The server did not take the start of answering:', String(error))
    }
    isStarting = false
  }

  async function submit(answer: WaitingAnswer) {
    try {
      await api.submitAnswer(omit(answer, ['isRefused']))
    } catch (error) {
      if (isFinal(error)) queue.noteRefusal(answer)
      else if (!isOutage(error)) putOff.add(answer)
      throw error
    }
    queue.dropAnswer(answer)
    await reportStart()
  }

  /** A post that has died without a word holds its answer until its time-out, and no other one. */
  const { underWay, send } = joinSends(submit)

  const deliveryOf = (answer: WaitingAnswer): Delivery => ({
    what: `the answer to ${answer.questionId}`,
    isWaiting: () => queue.waitingAnswers().includes(answer),
    send: () => send(answer),
    isFree: true,
  })

  /** Answers of the open paper that nobody sends now. What is refused waits for the paper's end. */
  const idleAnswers = () =>
    queue.trainAnswers.value.filter((answer) => !answer.isRefused && !underWay.has(answer))

  /** The oldest one each time, for as long as there is any. */
  function* dueAnswers() {
    const next = () => idleAnswers().find((answer) => !putOff.has(answer))
    for (let answer = next(); answer; answer = next()) {
      yield { ...deliveryOf(answer), isFree: false }
    }
  }

  /**
   * The answers have changed: sends what is new, beside what is under way. Resolves with whether nothing
   * is left to try again.
   */
  async function postDue(): Promise<boolean> {
    if (record.value.scheduleId === '' || !signIn()) return true
    if (underWay.size === 0 && idleAnswers().length === 0) await reportStart()
    if (underWay.size < AT_ONCE) await deliver(dueAnswers(), signIn)
    return idleAnswers().length === 0 && (isStarting || !owesStart())
  }

  return {
    postDue,
    /** After a pause: sends what has failed, too. */
    postAgain() {
      putOff.clear()
      return postDue()
    },
    deliveryOf,
    pendingPosts: () => [...underWay.values()],
  }
}

export type AnswerPosts = ReturnType<typeof useAnswerPosts>
