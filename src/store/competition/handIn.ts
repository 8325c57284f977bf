import { delay } from 'es-toolkit'
import type { Ref } from 'vue'
import type { AnswerSubmit, RecycleInfo } from '@/api/competition/types'
import type { AnswerPosts } from './answerPosts'
import type { AnswerQueue } from './answerQueue'
import { deliver, PATIENCE } from '../base/deliveries'
import type { EndReports } from './endReports'
import type { FinishedTrainings } from './finishedTrainings'
import { placeOf, sameId } from './paper'
import type { PaperEnd } from './paperEnd'
import { CompetitionStatusCode, type CompetitionStatus } from './status'

interface Parts {
  record: Readonly<Ref<CompetitionStatus>>
  queue: AnswerQueue
  posts: AnswerPosts
  papers: PaperEnd
  ends: EndReports
  trainings: Pick<FinishedTrainings, 'trainingDeliveries'>
  signIn: () => string
}

/** What the server has not taken yet of papers and trainings that are over. */
export function useHandIn({ record, queue, posts, papers, ends, trainings, signIn }: Parts) {
  let isSending = false

  /** Answers of a paper that is open, or may be opened again, are left to the play screen. */
  function isLeftOver(answer: AnswerSubmit, { competitionStarted, consoleInfo }: RecycleInfo) {
    const { scheduleId, status } = record.value
    if (answer.scheduleId === '') return false
    const running = consoleInfo?.description?.id ?? scheduleId
    if (!competitionStarted || !sameId(answer.scheduleId, running)) return true
    if (!sameId(scheduleId, running)) return false
    const rows = queue.paperRows()
    const isOver = status >= CompetitionStatusCode.ANSWERS_DONE
    return isOver || (rows.length > 0 && placeOf(answer, running, rows) < 0)
  }

  /** Sends it all, by what a fresh poll record says. Tells of each that was tried whether it is taken. */
  async function sendLeftovers(poll: RecycleInfo): Promise<boolean[]> {
    if (isSending || papers.isEnding()) return []
    const answers = queue.waitingAnswers().filter((answer) => isLeftOver(answer, poll))
    isSending = true
    const outcomes = await deliver(
      [
        ...answers.map(posts.deliveryOf),
        // An end is reported once the answers before it are there.
        ...ends.endDeliveries(),
        ...trainings.trainingDeliveries(),
      ],
      signIn,
    )
    isSending = false
    return outcomes
  }

  /** What the server may still take of the player. An open training is saved when it has ended, or not. */
  const countLeft = () =>
    signIn()
      ? trainings.trainingDeliveries(false).length +
        queue.waitingAnswers().filter((one) => one.scheduleId !== '' && !one.isRefused).length
      : 0

  /**
   * Their player is about to leave: sends all answers to contests, those of an open paper too, and what
   * else has ended, as long as somebody would wait for that. Resolves with how much is left.
   */
  async function handInAnswers(): Promise<number> {
    const answers = queue.waitingAnswers().filter(({ scheduleId }) => scheduleId !== '')
    const deliveries = [
      ...answers.map(posts.deliveryOf),
      ...ends.endDeliveries(),
      ...trainings.trainingDeliveries(),
    ]
    await Promise.race([deliver(deliveries, signIn), delay(PATIENCE)])
    return countLeft()
  }

  return { sendLeftovers, handInAnswers }
}
