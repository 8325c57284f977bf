import { withTimeout } from 'es-toolkit'
import { ref } from 'vue'
import { getPlayerQuestions } from '@/api/competition'
import { useCompetitionStore } from '@/store/competition'
import { CompetitionStatusCode as Code } from '@/store/competition/status'
import { ServerFailure } from '@/utils/serverFailure'
import { resumePoint } from './resumePoint'
import { useArea } from './useArea'
import type { SpeechDownload } from './useSpeechDownload'
import type { Visit } from './useVisit'

/** The player's time runs while the voice is asked for. */
const PATIENCE = 5000

/** A refusal is an answer; a lost connection or a broken server is none. */
const isRefusal = (error: unknown) => error instanceof ServerFailure && error.code !== undefined

/** Takes up a paper that the server holds as begun: after a restart, or on another device. */
export function useResume({ whileHere, openPlay }: Visit, speech: SpeechDownload) {
  const store = useCompetitionStore()
  const refreshArea = useArea()
  /** What the device remembers of the paper may be old: nothing opens it before the resume does. */
  const isAwaited = ref(false)
  let isRunning = false

  async function findResumePoint() {
    const { scheduleId, currentRound: round } = store.competitionStatus
    const { body } = await whileHere(getPlayerQuestions(scheduleId, round, true))
    if (store.isComplete(body)) {
      void store.endPaper()
      return false
    }
    const { lastAnsweredIndex, answerDuration, remainDuration } = resumePoint(body)
    if (lastAnsweredIndex !== undefined) store.SET_COMPETITION_LASTANSWEREDINDEX(lastAnsweredIndex)
    if (answerDuration !== undefined) store.SET_COMPETITION_ANSWERDURATION(answerDuration)
    if (remainDuration !== undefined) store.SET_REMAIN_DURATION(remainDuration)
    store.SET_PATTERN(body.pattern)
    store.SET_QUESTIONS({ scheduleId, round, questions: body.questions })
    return true
  }

  async function resume() {
    if (await findResumePoint()) {
      speech.downloading.value = true
      await whileHere(withTimeout(refreshArea, PATIENCE)).catch((error: unknown) =>
        console.error('The area keeps its old voice:', String(error)),
      )
      await whileHere(speech.cacheSpeech([store.competitionStatus.scheduleId]))
      await openPlay()
    }
    isAwaited.value = false
  }

  /** Runs once at a time. Without an answer the next poll record tries again. */
  async function deviceChangedHandle() {
    if (isRunning) return
    isRunning = true
    try {
      await resume()
    } catch (error) {
      console.error('The paper cannot be resumed:', String(error))
      if (isRefusal(error)) isAwaited.value = false
    }
    isRunning = false
  }

  /** The server holds the paper of this round as begun. */
  function takeUp(round: number | string) {
    if (isAwaited.value) return
    store.SET_COMPETITION_CURRENTROUND(round)
    if (store.isComplete()) {
      void store.endPaper()
      return
    }
    store.SET_PAPERSTATE('ANSWERING')
    store.SET_COMPETITION_STATUS(Code.IN_PROGRESS)
    isAwaited.value = true
    void deviceChangedHandle()
  }

  return { isAwaited, takeUp, deviceChangedHandle }
}

export type Resume = ReturnType<typeof useResume>
