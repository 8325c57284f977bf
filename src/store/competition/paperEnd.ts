import { delay } from 'es-toolkit'
import { computed } from 'vue'
import type { AnswerSubmit, PlayerQuestions } from '@/api/competition/types'
import type { AnswerPosts } from './answerPosts'
import type { AnswerQueue } from './answerQueue'
import { deliver, joinSends, PATIENCE } from '../base/deliveries'
import type { EndReports } from './endReports'
import { isTimeUp, nextRow, paperKey, placeOf } from './paper'
import type { ContestProgress } from './progress'

/** What is left to do once a paper is over: its last answers, and the report that it has ended. */
export function usePaperEnd(
  queue: AnswerQueue,
  posts: AnswerPosts,
  ends: EndReports,
  { competitionStatus: record, END_PAPER }: ContestProgress,
  signIn: () => string,
) {
  /** Whether the paper that the record names was ended on this device. */
  const isPaperEnded = computed(() => record.value.endedPaper === paperKey(record.value))

  async function runEndSteps() {
    END_PAPER()
    ends.addEndReport()
    const answers = posts.deliveriesOf(queue.trainAnswers.value)
    await deliver([...answers, ...ends.currentEndDeliveries()], signIn)
    if (answers.some(({ isWaiting }) => isWaiting())) {
      console.error('因为网络原因，没有提交成功的答案  最后提交，还是失败')
    }
  }

  /** By the key of its paper. On a slow network the next paper may end before the last one is sent. */
  const { underWay: endings, send: end } = joinSends<string, void>(runEndSteps)

  /**
   * Ends the paper that the record names, and resolves when the server has all of it, or takes too long:
   * the rest goes out beside what comes next. What fails now is made up for by `sendLeftovers`.
   */
  async function endPaper(): Promise<void> {
    if (record.value.scheduleId === '') return
    await Promise.race([end(paperKey(record.value)), delay(PATIENCE)])
  }

  /** Resolves when nothing is under way to the server, or takes too long. */
  async function settled(): Promise<void> {
    const all = [...endings.values(), ...posts.pendingPosts()]
    await Promise.race([Promise.allSettled(all), delay(PATIENCE)])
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

  /** At the end of a paper all of it is on its way already. */
  const unlessEnding = (post: () => Promise<boolean>) => async () =>
    endings.has(paperKey(record.value)) || post()

  return {
    isPaperEnded,
    isComplete,
    sendAnswers: unlessEnding(posts.postDue),
    sendAnswersAgain: unlessEnding(posts.postAgain),
    endPaper,
    settled,
    isEnding: () => endings.size > 0,
  }
}

export type PaperEnd = ReturnType<typeof usePaperEnd>
