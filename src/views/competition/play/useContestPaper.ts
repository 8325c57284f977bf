import { useTimeoutFn } from '@vueuse/core'
import { watch } from 'vue'
import { useRouter } from 'vue-router'
import { useBusyOverlay } from '@/components/page/useBusyOverlay'
import { useBeginning } from '@/components/practice/frame/useBeginning'
import { useCompetitionStore } from '@/store/competition'
import { nextRow } from '@/store/competition/paper'
import { bindEvent } from '@/utils/event'
import { useGrowingPauses } from '@/utils/growingPauses'
import { usePaperRun } from './usePaperRun'

const RETURN_DELAY = 200

const onBackKeyDown = (event: Event) => event.preventDefault()

/** The current round of a contest. Its answers are posted one by one. */
export function useContestPaper() {
  const store = useCompetitionStore()
  const router = useRouter()

  const whileBusy = useBusyOverlay()
  const finishAnswering = () => whileBusy(store.endPaper)
  const { frame, start, hearing } = usePaperRun({ finishAnswering })

  const returnLater = useTimeoutFn(() => void router.replace('/competition/info'), RETURN_DELAY, {
    immediate: false,
  })
  watch(
    () => frame.currentPageOrder,
    (page) => page === 'endView' && returnLater.start(),
  )

  // From here on the device's back key stays dead, also on later screens.
  bindEvent(document, 'backbutton', onBackKeyDown)

  const rows = store.paperRows()
  store.takeUpAnswers(rows)
  const { lastAnsweredIndex, lives } = store.competitionStatus
  const next = nextRow(rows, lastAnsweredIndex, store.trainAnswers.at(-1), lives)

  const { isStuck, beginSoon } = useBeginning(() => start(rows, { next }))
  if (next && !store.isPaperEnded) {
    // The history of a browser leads here too, where the questions wait for their start.
    if (store.isPaperOpen()) beginSoon()
    else returnLater.start()
  } else if (rows.length > 0) {
    frame.currentPageOrder = 'endView'
    void finishAnswering()
  }

  const pauses = useGrowingPauses(
    () => keepSending(store.sendAnswersAgain),
    () => store.hasContact,
  )
  async function keepSending(send: () => Promise<boolean>) {
    if (await send()) pauses.stop()
    else pauses.wait()
  }
  watch(
    () => store.trainAnswers,
    () => keepSending(store.sendAnswers),
    { immediate: true },
  )

  return { frame, isStuck, hearing }
}
