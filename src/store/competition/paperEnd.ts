import { delay } from 'es-toolkit'
import { computed, type Ref } from 'vue'
import * as api from '@/api/competition'
import type { AnswerSubmit, PlayerQuestions, RecycleInfo } from '@/api/competition/types'
import type { AnswerPosts } from './answerPosts'
import type { AnswerQueue } from './answerQueue'
import { isTimeUp, nextRow, paperKey, placeOf, sameId } from './paper'
import type { ContestProgress } from './progress'
import { CompetitionStatusCode } from './status'

/** Nobody stands longer before a server that does not answer. */
const PATIENCE = 10_000
const { ANSWERS_DONE } = CompetitionStatusCode

/** What is left to do once a paper is over: its last answers, and the report that it has ended. */
export function usePaperEnd(
  queue: AnswerQueue,
  posts: AnswerPosts,
  { competitionStatus: record, END_PAPER, SET_FINISHEDANSWERCOMMIT }: ContestProgress,
  recycleInfo: Readonly<Ref<RecycleInfo | undefined>>,
) {
  let ending: Promise<void> | undefined
  let isSending = false

  /** Whether the paper that the record names was ended on this device. */
  const isPaperEnded = computed(() => record.value.endedPaper === paperKey(record.value))

  async function reportEnd() {
    const { scheduleId } = record.value
    const paper = paperKey(record.value)
    const isTaken = await api.finishAnswering({ scheduleId }).then(
      () => true,
      (error: unknown) => {
        console.error('The server did not take the end of answering:', String(error))
        return false
      },
    )
    if (paper === paperKey(record.value)) SET_FINISHEDANSWERCOMMIT(isTaken)
  }

  async function runEndSteps() {
    END_PAPER()
    const hasAll = await posts.sendAll(queue.trainAnswers.value)
    if (!hasAll) console.error('因为网络原因，没有提交成功的答案  最后提交，还是失败')
    await reportEnd()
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

  /** Answers of a paper that is open, or may be opened again, are left to the play screen. */
  function isLeftOver(answer: AnswerSubmit, { competitionStarted, consoleInfo }: RecycleInfo) {
    const { scheduleId, status } = record.value
    if (answer.scheduleId === '') return false
    const running = consoleInfo?.description?.id ?? scheduleId
    if (!competitionStarted || !sameId(answer.scheduleId, running)) return true
    if (!sameId(scheduleId, running)) return false
    const rows = queue.paperRows()
    return status >= ANSWERS_DONE || (rows.length > 0 && placeOf(answer, running, rows) < 0)
  }

  /** Sends what is left over of papers that have ended: answers, and the report of the end. */
  async function sendLeftovers(): Promise<void> {
    const poll = recycleInfo.value
    if (!poll || ending || isSending) return
    isSending = true
    await posts.sendAll(queue.waitingAnswers().filter((answer) => isLeftOver(answer, poll)))
    const { status, finishedAnswerCommit } = record.value
    if (isPaperEnded.value && status === ANSWERS_DONE && !finishedAnswerCommit) await reportEnd()
    isSending = false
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
    const isAnswered =
      questions.length > 0 && !nextRow(questions, lastAnsweredIndex ?? -1, lastWaiting)
    return isAnswered || isTimeUp(reply)
  }

  /** The queue has changed. At the end of a paper all of it is on its way already. */
  async function sendOldest(): Promise<void> {
    if (!ending) await posts.sendOldest()
  }

  return { isPaperEnded, isComplete, sendOldest, endPaper, settled, sendLeftovers }
}
