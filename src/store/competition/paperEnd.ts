import { delay } from 'es-toolkit'
import { computed } from 'vue'
import type { AnswerSubmit, PlayerQuestions } from '@/api/competition/types'
import type { AnswerPosts } from './answerPosts'
import type { AnswerQueue } from './answerQueue'
import { deliver } from '../base/deliveries'
import type { EndReports } from './endReports'
import { isTimeUp, nextRow, paperKey, placeOf } from './paper'
import type { ContestProgress } from './progress'

/** Nobody stands longer before a server that does not answer. */
export const PATIENCE = 10_000

/** What is left to do once a paper is over: its last answers, and the report that it has ended. */
export function usePaperEnd(
  queue: AnswerQueue,
  posts: AnswerPosts,
  ends: EndReports,
  { competitionStatus: record, END_PAPER }: ContestProgress,
  signIn: () => string,
) {
  let ending: Promise<void> | undefined

  /** Whether the paper that the record names was ended on this device. */
  const isPaperEnded = computed(() => record.value.endedPaper === paperKey(record.value))

  async function runEndSteps() {
    END_PAPER()
    ends.addEndReport()
    const answers = queue.trainAnswers.value.map(posts.deliveryOf)
    await deliver([...answers, ...ends.endDeliveries()], signIn)
    if (queue.trainAnswers.value.length > 0) {
      console.error('因为网络原因，没有提交成功的答案  最后提交，还是失败')
    }
  }

  /** Ends the paper that the record names. What fails now is made up for by `sendLeftovers`. */
  async function endPaper(): Promise<void> {
    if (record.value.scheduleId === '') return
    ending ??= runEndSteps().finally(() => {
      ending = undefined
    })
    await ending
  }

  /** Resolves when nothing is under way to the server, or takes too long. */
  async function settled(): Promise<void> {
    await Promise.race([Promise.allSettled([ending, ...posts.pendingPosts()]), delay(PATIENCE)])
  }

  /**
   * Whether nothing is left to answer of the paper that the record names. With the server's reply it
   * counts what was answered on any device.
   */
  function isComplete(reply?: PlayerQuestions): boolean {
    if (isPaperEnded.value || !reply) return isPaperEnded.value
    const { questions, lastAnsweredIndex } = reply
    const isOwn = (answer: AnswerSubmit) => placeOf(answer, record.value.scheduleId, questions) >= 0
    const lastWaiting = queue.waitingAnswers().filter(isOwn).at(-1)
    const { lives } = record.value
    const isAnswered =
      questions.length > 0 && !nextRow(questions, lastAnsweredIndex ?? -1, lastWaiting, lives)
    return isAnswered || isTimeUp(reply)
  }

  /** The queue has changed. At the end of a paper all of it is on its way already. */
  const sendAnswers = async () => ending !== undefined || posts.postDue()

  return {
    isPaperEnded,
    isComplete,
    sendAnswers,
    endPaper,
    settled,
    isEnding: () => ending !== undefined,
  }
}

export type PaperEnd = ReturnType<typeof usePaperEnd>
