import { promiseTimeout } from '@vueuse/core'
import { useI18n } from 'vue-i18n'
import { getTrainAudios, getTrainQuestions, isSlow } from '@/api/competition'
import type { Id, TrainingEvent } from '@/api/competition/types'
import { useServerAction } from '@/components/page/useServerAction'
import { useCompetitionStore } from '@/store/competition'
import { newTrainStatus } from '@/store/competition/trainStatus'
import { readRows } from '@/questions/converters/readRows'
import { toast } from '@/utils/toast'
import { useArea } from './useArea'
import type { SpeechDownload } from './useSpeechDownload'
import type { Visit } from './useVisit'

const START_DELAY = 100

interface Start {
  id: Id
  end: Promise<void>
  calls: AbortController
  /** The record of the area is there: the server is making the questions. */
  hasArea: boolean
}

/** The trainings between contests. */
export function useTraining({ openPlay, whileHere }: Visit, { downloadfail }: SpeechDownload) {
  const store = useCompetitionStore()
  const { t } = useI18n()
  const refreshArea = useArea()
  const { lockUp: isStarting, refresh } = useServerAction()

  async function cacheTrainAudios() {
    downloadfail.value = false
    const { trainStatus } = store
    try {
      const { body } = await whileHere(getTrainAudios())
      if (store.trainStatus === trainStatus) store.SET_TRAINCACHETTS(body.ttsList)
    } catch (error) {
      downloadfail.value = true
      throw error
    }
  }

  /** A contest that has begun meanwhile comes first. */
  const isFree = () => store.competitionStatus.scheduleId === ''

  async function play() {
    const event = store.trainStatus?.event
    if (!event || !isFree()) return
    store.SET_REMAIN_DURATION(event.duration ?? 0)
    store.SET_PATTERN(event.pattern ?? 1)
    if (event.name) store.SET_COMPETITIONNAME(event.simpleName ?? event.name)
    await openPlay()
  }

  /** The start that the player waits for: with a slow server they can choose another event meanwhile. */
  let awaited: Start | undefined

  async function start(event: TrainingEvent, signal: AbortSignal, noteArea: () => void) {
    store.INIT_COMPETITIONSTATUS()
    await refreshArea()
    noteArea()
    const { body } = await whileHere(getTrainQuestions(event.id, signal))
    if (signal.aborted || !isFree()) return
    const questions = readRows(body).filter(({ isBroken }) => !isBroken)
    if (questions.length === 0) {
      toast('warning', t('info.error_1'))
      return
    }
    store.SET_TRAINSTATUS(newTrainStatus(event, questions))
    await cacheTrainAudios()
    await promiseTimeout(START_DELAY)
    if (!signal.aborted) await play()
  }

  /**
   * Starts a training event. Pressed again, it goes on waiting for the questions that the server is making:
   * those of another start would have other speech, and take as long again. Before that it begins anew where
   * the server is quick: its first call is lost.
   */
  const clickHandle = (event: TrainingEvent) =>
    refresh(() => {
      if (awaited?.id === event.id && (awaited.hasArea || isSlow())) return awaited.end
      awaited?.calls.abort()
      const calls = new AbortController()
      const end = start(event, calls.signal, () => (own.hasArea = true))
      const own: Start = { id: event.id, end, calls, hasArea: false }
      awaited = own
      return own.end.finally(() => {
        if (awaited === own) awaited = undefined
      })
    })

  /** Opens the play screen with the saved result of an event. */
  function showResultHandle({ id, pattern }: TrainingEvent) {
    store.SET_PATTERN(pattern ?? 1)
    void openPlay({ eventId: id })
  }

  /** Fetches the speech list that was missing, and goes on to the training started last. */
  const resumeStart = () =>
    refresh(async () => {
      await cacheTrainAudios()
      await play()
    })

  return { isStarting, clickHandle, showResultHandle, resumeStart, play }
}

export type Training = ReturnType<typeof useTraining>
