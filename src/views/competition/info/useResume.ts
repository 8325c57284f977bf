import { until } from '@vueuse/core'
import { withTimeout } from 'es-toolkit'
import { computed, ref } from 'vue'
import { getPlayerQuestions } from '@/api/competition'
import { useCompetitionStore } from '@/store/competition'
import { paperKey } from '@/store/competition/paper'
import { isPlanned, speaksOf } from '@/store/competition/schedule'
import { CompetitionStatusCode as Code } from '@/store/competition/status'
import { isEndComp } from '@/utils/endStages'
import { readRows } from '@/questions/converters/readRows'
import { isRefusal } from '@/utils/serverFailure'
import { resumePoint } from './resumePoint'
import { useArea } from './useArea'
import type { SpeechDownload } from './useSpeechDownload'
import type { Visit } from './useVisit'

/** The player's time runs while the voice is asked for. */
const PATIENCE = 5000

/** Takes up a paper that the server holds as begun: after a restart, or on another device. */
export function useResume({ whileHere, openPlay }: Visit, speech: SpeechDownload) {
  const store = useCompetitionStore()
  const refreshArea = useArea()
  /** The paper to take up, by the key of its questions. */
  const awaited = ref('')
  /** The paper that was looked up last. */
  let lookedUp = ''
  /** The server holds the paper as over. */
  let isHandedIn = false
  let isRunning = false

  /** The schedule is not being answered, even if the server still holds the paper as begun. */
  const isClosed = computed(() => {
    const { recycleInfo: poll, competitionStatus } = store
    if (!poll || !speaksOf(poll, competitionStatus.scheduleId)) return false
    return isEndComp(poll.consoleInfo?.stage) || isPlanned(poll)
  })

  /** What the device remembers of the paper may be old: nothing opens it before the resume does. */
  const isAwaited = computed(
    () => awaited.value === paperKey(store.competitionStatus) && !isClosed.value,
  )

  async function whileAwaited<Reply>(reply: Promise<Reply>): Promise<Reply> {
    const paper = awaited.value
    const value = await whileHere(reply)
    if (!isAwaited.value || awaited.value !== paper) throw new Error('The contest has moved on')
    return value
  }

  /** The paper as the server knows it. It may know less of the time used than this device. */
  async function askForPaper() {
    const { scheduleId, currentRound: round } = store.competitionStatus
    const { body } = await whileAwaited(getPlayerQuestions(scheduleId, round, true))
    const answerDuration = Math.max(body.answerDuration ?? 0, store.competitionStatus.gameTime)
    return { ...body, questions: readRows(body.questions), answerDuration }
  }

  async function findResumePoint() {
    const { scheduleId, currentRound: round } = store.competitionStatus
    const body = await askForPaper()
    const hasAnswers = (body.lastAnsweredIndex ?? -1) >= 0
    // Without any it is the round before that was handed in, or the server's word says something else.
    const isEnded = isHandedIn ? hasAnswers : store.isComplete(body)
    if (isEnded) void store.endPaper()
    if (isEnded || isHandedIn) return false
    const isBegun = store.competitionStatus.status === Code.IN_PROGRESS || hasAnswers
    if (isBegun && body.questions.length === 0) throw new Error('The server sends nothing to ask')
    if (isBegun) store.SET_COMPETITION_STATUS(Code.IN_PROGRESS)
    const { lastAnsweredIndex, gameTime, remainDuration } = resumePoint(body)
    if (lastAnsweredIndex !== undefined) store.SET_COMPETITION_LASTANSWEREDINDEX(lastAnsweredIndex)
    store.SET_GAMETIME(gameTime)
    store.SET_REMAIN_DURATION(remainDuration)
    store.SET_PATTERN(body.pattern)
    store.SET_QUESTIONS({ scheduleId, round, questions: body.questions })
    return isBegun
  }

  async function resume() {
    if (await findResumePoint()) {
      await whileHere(withTimeout(refreshArea, PATIENCE)).catch((error: unknown) =>
        console.error('The area keeps its old voice:', String(error)),
      )
      void speech.cacheSpeech([store.competitionStatus.scheduleId])
      await whileAwaited(until(speech.isAwaited).toBe(false))
      store.OPEN_PAPER()
      await openPlay()
    }
    awaited.value = ''
  }

  /** Runs once at a time. Without an answer the next poll record tries again. */
  async function deviceChangedHandle() {
    if (isRunning) return
    isRunning = true
    try {
      await resume()
    } catch (error) {
      console.error('The paper cannot be resumed:', String(error))
      store.excuseAbsence()
      // Without a memory of its own the device would begin the paper anew.
      if (isRefusal(error) && store.paperRows().length > 0) awaited.value = ''
    }
    isRunning = false
  }

  /** The server holds the paper of this round as begun, or even as over. */
  function takeUp(round: number | string, paperState: string) {
    store.SET_COMPETITION_CURRENTROUND(round)
    if (isAwaited.value) return
    isHandedIn = paperState !== 'ANSWERING'
    if (store.isComplete()) {
      if (!isHandedIn) void store.endPaper()
      return
    }
    if (isClosed.value) return
    if (!isHandedIn) {
      store.SET_PAPERSTATE(paperState)
      store.SET_COMPETITION_STATUS(Code.IN_PROGRESS)
    }
    awaited.value = paperKey(store.competitionStatus)
    void deviceChangedHandle()
  }

  /** Finds out, once a visit, whether a paper of which the information says nothing has been begun. */
  async function lookUp() {
    const { competitionStatus: record } = store
    const paper = paperKey(record)
    if (record.scheduleId === '' || lookedUp === paper || store.isPaperEnded) return
    if (isClosed.value) return
    lookedUp = paper
    isHandedIn = false
    awaited.value = paper
    await deviceChangedHandle()
  }

  return { isAwaited, takeUp, lookUp, deviceChangedHandle }
}

export type Resume = ReturnType<typeof useResume>
