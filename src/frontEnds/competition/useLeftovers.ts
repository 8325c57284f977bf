import { watch } from 'vue'
import { useCompetitionStore } from '@/store/competition'
import { useGrowingPauses } from '@/utils/growingPauses'

/**
 * Sends, beside whatever screen shows, what is left over of papers and trainings. Each try begins with
 * a fresh poll record, for the organisers may have gone on meanwhile.
 */
export function useLeftovers(poll: () => Promise<void>) {
  const store = useCompetitionStore()

  async function tryAgain() {
    await poll()
    if (!store.hasContact) pauses.wait()
  }
  const pauses = useGrowingPauses(tryAgain, () => store.hasContact)

  async function send() {
    if (!store.recycleInfo || pauses.isWaiting.value) return
    const outcomes = await store.sendLeftovers(store.recycleInfo)
    if (outcomes.includes(true)) pauses.stop()
    // A training whose reply is lost has its turn soon, however rarely the polls come.
    const isHeld = outcomes.length === 0 && store.trainingDeliveries(false).length > 0
    if (outcomes.includes(false) || isHeld) pauses.wait()
  }

  watch(
    () => store.hasContact,
    (isBack) => isBack && store.endPause(),
  )
  // The screens come first: they take over the schedule and the round that the record names.
  watch([() => store.recycleInfo, () => store.finishedTrainings], send, { flush: 'post' })
}
