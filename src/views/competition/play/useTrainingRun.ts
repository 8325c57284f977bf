import { until, useTimeoutFn } from '@vueuse/core'
import { retry } from 'es-toolkit'
import { computed, shallowRef, toRaw, watch } from 'vue'
import { getTrainResults } from '@/api/competition'
import type { TrainResult } from '@/api/competition/types'
import { useServerAction } from '@/components/page/useServerAction'
import { useBeginning } from '@/components/practice/frame/useBeginning'
import { useCompetitionStore } from '@/store/competition'
import { training, type TrainStatus } from '@/store/competition/trainStatus'
import { usePaperRun } from './usePaperRun'

const ROUND_PAUSE = 3000
const TRIES = { retries: 5, delay: 3000 }

/** A training event. The device scores its rounds; the answers are saved together at the end. */
export function useTrainingRun() {
  const store = useCompetitionStore()
  const { refresh } = useServerAction()
  const trainResult = shallowRef<TrainResult>({})

  const status = computed(() => toRaw(store.trainStatus))
  const eventId = status.value?.event.id
  const questions = () => (status.value ? training(status.value).getQuestions() : [])

  function score(scored: TrainStatus) {
    training(scored).calc(store.trainAnswers)
    store.SET_TRAINSTATUS(scored)
  }

  /** What has to wait goes out by itself. Then the server knows the result. */
  async function showLater() {
    await until(() => store.trainingDeliveries().length).toBe(0)
    trainResult.value = (await retry(() => getTrainResults(eventId!), TRIES)).body
  }

  /** The page of the result shows at once, and is filled when the server has answered. */
  function save() {
    // After a restart nobody plays it once more.
    store.SET_TRAINSTATUS(undefined)
    void refresh(async () => {
      try {
        trainResult.value = await store.saveTraining()
      } catch (error) {
        showLater().catch(() => {})
        throw error
      }
    })
  }

  const hasNextRound = computed(
    () => status.value !== undefined && training(status.value).getNextRound() > 0,
  )

  async function lastSubmitAnswers() {
    if (status.value) score({ ...status.value })
    if (!hasNextRound.value) save()
  }
  const { frame, start, hearing } = usePaperRun({ lastSubmitAnswers })

  /** A round begins with its first question and with all of its time, also after a restart. */
  const { isStuck, beginSoon } = useBeginning(() => {
    const { event, trainCacheTts = [] } = status.value ?? {}
    store.SET_GAMETIME(0)
    store.SET_REMAIN_DURATION(event?.duration ?? 0)
    return start(questions(), { prepareSpeech: trainCacheTts })
  })
  const nextRound = useTimeoutFn(
    () => {
      frame.currentPageOrder = 'main'
      beginSoon()
    },
    ROUND_PAUSE,
    { immediate: false },
  )

  /** What the round summary shows, while another round follows. */
  const summary = computed(() =>
    frame.currentPageOrder === 'endView' && hasNextRound.value ? status.value : undefined,
  )
  watch(summary, (round) => round && nextRound.start())

  // After a restart the answers of the rounds before this one are still there.
  const { round = 0, questions: rows = [] } = status.value ?? {}
  store.takeUpAnswers(rows.filter((row) => (row.round ?? 0) < round))
  if (questions().length > 0) beginSoon()

  return { frame, isStuck, hearing, summary, trainResult, eventId }
}
