import { promiseTimeout } from '@vueuse/core'
import { useI18n } from 'vue-i18n'
import { getTrainAudios, getTrainQuestions } from '@/api/competition'
import type { TrainingEvent } from '@/api/competition/types'
import { useServerAction } from '@/components/page/useServerAction'
import { useCompetitionStore } from '@/store/competition'
import { newTrainStatus } from '@/store/competition/trainStatus'
import { readRows } from '@/questions/converters/readRows'
import { toast } from '@/utils/toast'
import { useArea } from './useArea'
import type { SpeechDownload } from './useSpeechDownload'
import type { Visit } from './useVisit'

const START_DELAY = 100

/** The trainings between contests. */
export function useTraining({ openPlay, whileHere }: Visit, { downloadfail }: SpeechDownload) {
  const store = useCompetitionStore()
  const { t } = useI18n()
  const refreshArea = useArea()
  const { lockUp: isStarting, run } = useServerAction()

  async function cacheTrainAudios() {
    downloadfail.value = false
    try {
      const { body } = await getTrainAudios()
      store.SET_TRAINCACHETTS(body.ttsList)
    } catch (error) {
      downloadfail.value = true
      throw error
    }
  }

  /** A contest that has begun meanwhile comes first. */
  async function play() {
    if (store.trainStatus && store.competitionStatus.scheduleId === '') await openPlay()
  }

  /** Starts a training event. */
  const clickHandle = (event: TrainingEvent) =>
    run(async () => {
      store.INIT_COMPETITIONSTATUS()
      store.SET_REMAIN_DURATION(event.duration ?? 0)
      store.SET_PATTERN(event.pattern ?? 1)
      if (event.name) store.SET_COMPETITIONNAME(event.simpleName ?? event.name)

      await refreshArea()
      const { body } = await whileHere(getTrainQuestions(event.id))
      const questions = readRows(body).filter(({ isBroken }) => !isBroken)
      if (questions.length === 0) {
        toast('warning', t('info.error_1'))
        return
      }
      store.SET_TRAINSTATUS(newTrainStatus(event, questions))
      await cacheTrainAudios()
      await promiseTimeout(START_DELAY)
      await play()
    })

  /** Opens the play screen with the saved result of an event. */
  function showResultHandle({ id, pattern }: TrainingEvent) {
    store.SET_PATTERN(pattern ?? 1)
    void openPlay({ eventId: id })
  }

  /** Fetches the speech list that was missing, and goes on to the training started last. */
  const resumeStart = () =>
    run(async () => {
      await cacheTrainAudios()
      await play()
    })

  return { isStarting, clickHandle, showResultHandle, resumeStart, play }
}

export type Training = ReturnType<typeof useTraining>
