import { minBy, omit, sortBy } from 'es-toolkit'
import * as api from '@/api/competition'
import { isLate, isOutage, isStumble } from '@/utils/serverFailure'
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
  /** How often these had no reply in time. The server may have them: the others go first. */
  const delays = new WeakMap<WaitingAnswer, number>()
  const delaysOf = (answer: WaitingAnswer) => delays.get(answer) ?? 0
  let isStarting = false

  /** The server has answers of the open paper, and does not know that answering has started. */
  const owesStart = () =>
    record.value.lastAnsweredIndex >= 0 && !hasStarted(record.value.paperState)

  async function reportStart() {
    const sender = signIn()
    if (!sender || isStarting || !owesStart()) return
    const paper = paperKey(record.value)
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
      await api.submitAnswer(omit(answer, ['refusals', 'isRefused']))
    } catch (error) {
      if (isLate(error)) delays.set(answer, delaysOf(answer) + 1)
      else if (isStumble(error) && !answer.refusals) putOff.add(answer)
      else if (!isOutage(error)) queue.noteRefusal(answer)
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
    refusals: answer.refusals,
  })

  /** Answers of the open paper that nobody sends now. What was refused goes out with the leftovers. */
  const idleAnswers = () =>
    queue.trainAnswers.value.filter((answer) => !answer.refusals && !underWay.has(answer))

  /** The oldest one each time, for as long as there is any. */
  function* dueAnswers() {
    const next = () =>
      minBy(
        idleAnswers().filter((answer) => !putOff.has(answer)),
        delaysOf,
      )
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
    /** What the server may have, or does not want, comes last. */
    deliveriesOf: (answers: readonly WaitingAnswer[]) =>
      sortBy(answers, [({ refusals = 0 }) => refusals, delaysOf]).map(deliveryOf),
    pendingPosts: () => [...underWay.values()],
  }
}

export type AnswerPosts = ReturnType<typeof useAnswerPosts>
