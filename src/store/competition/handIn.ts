import { delay, partition } from 'es-toolkit'
import type { Ref } from 'vue'
import type { RecycleInfo } from '@/api/competition/types'
import { clock } from '@/utils/hiddenTime'
import type { AnswerPosts } from './answerPosts'
import type { AnswerQueue, WaitingAnswer } from './answerQueue'
import { deliver, PATIENCE, type Delivery } from '../base/deliveries'
import { useTurns } from '../base/refusals'
import type { EndReports } from './endReports'
import type { FinishedTrainings } from './finishedTrainings'
import { placeOf, sameId } from './paper'
import type { PaperEnd } from './paperEnd'
import { CompetitionStatusCode, type CompetitionStatus } from './status'

/** Milliseconds for which a poll record tells which paper is open. Answers may take long before an end. */
const FRESH = 3000

interface Parts {
  record: Readonly<Ref<CompetitionStatus>>
  queue: AnswerQueue
  posts: AnswerPosts
  papers: PaperEnd
  ends: EndReports
  trainings: Pick<FinishedTrainings, 'trainingDeliveries' | 'dueTrainings'>
  signIn: () => string
}

/** What the server has not taken yet of papers and trainings that are over. */
export function useHandIn({ record, queue, posts, papers, ends, trainings, signIn }: Parts) {
  const turns = useTurns()
  let isSending = false

  const contestAnswers = () => queue.waitingAnswers().filter(({ scheduleId }) => scheduleId !== '')

  /**
   * Answers of a paper that is open, or may be opened again, are left to the play screen, unless they were
   * refused.
   */
  function isLeftOver(answer: WaitingAnswer, { competitionStarted, consoleInfo }: RecycleInfo) {
    const { scheduleId, status } = record.value
    if (answer.refusals) return true
    const running = consoleInfo?.description?.id ?? scheduleId
    if (!competitionStarted || !sameId(answer.scheduleId, running)) return true
    if (!sameId(scheduleId, running)) return false
    const rows = queue.paperRows()
    const isOver = status >= CompetitionStatusCode.ANSWERS_DONE
    return isOver || (rows.length > 0 && placeOf(answer, running, rows) < 0)
  }

  /** These answers and the ends of papers; apart from them, what the server has refused. */
  const withEnds = (answers: WaitingAnswer[], isSure?: () => boolean) =>
    partition(
      // An end is reported once the answers before it are there.
      [...posts.deliveriesOf(answers), ...ends.endDeliveries(isSure)],
      ({ refusals }) => !refusals,
    )

  /** What was refused has its turns behind all else. */
  function* inTurn([others, refused]: [Delivery[], Delivery[]]) {
    yield* others
    yield* trainings.dueTrainings()
    const next = () => turns.next(refused.filter(({ isWaiting }) => isWaiting()))
    for (let delivery = next(); delivery; delivery = next()) {
      yield { ...delivery, isFree: false }
      if (delivery.isWaiting()) turns.noteRefusal()
    }
  }

  /** Sends it all, by what a fresh poll record says. Tells of each that was tried whether it is taken. */
  async function sendLeftovers(poll: RecycleInfo): Promise<boolean[]> {
    if (isSending || papers.isEnding()) return []
    isSending = true
    const answers = contestAnswers().filter((answer) => isLeftOver(answer, poll))
    const start = clock()
    const isFresh = () => clock() - start < FRESH
    const outcomes = await deliver(inTurn(withEnds(answers, isFresh)), signIn)
    isSending = false
    return outcomes
  }

  /** What the server may still take of the player. An open training is saved when it has ended, or not. */
  const countLeft = () =>
    signIn()
      ? trainings.trainingDeliveries(false).length +
        contestAnswers().filter(({ refusals }) => !refusals).length
      : 0

  /**
   * Their player is about to leave: sends all answers to contests, those of an open paper too, and what
   * else has ended, as long as somebody would wait for that. Resolves with how much is left.
   */
  async function handInAnswers(): Promise<number> {
    const [others, refused] = withEnds(contestAnswers())
    const deliveries = [...others, ...trainings.trainingDeliveries(), ...refused]
    await Promise.race([deliver(deliveries, signIn), delay(PATIENCE)])
    return countLeft()
  }

  return {
    sendLeftovers,
    handInAnswers,
    /** The server is back, and may take now what it has refused. */
    endPause: turns.endPause,
  }
}
