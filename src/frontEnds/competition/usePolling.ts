import { onMounted, onScopeDispose } from 'vue'
import { useCompetitionStore } from '@/store/competition'

const CONTEST_DAY = 2_000
const TRAINING_ONLY = 60_000
const SIGNED_OUT = 2_000

/** Keeps the poll record fresh. Each wait counts from the end of the pass before it. */
export function usePolling() {
  const store = useCompetitionStore()
  let timerIndex: ReturnType<typeof setTimeout> | undefined

  async function pass(): Promise<number> {
    if (!store.token) return SIGNED_OUT
    try {
      await store.getRecycleInfo()
    } catch (error) {
      console.error('The poll has failed:', String(error))
    }
    return store.recycleInfo?.scheduleIds?.length ? CONTEST_DAY : TRAINING_ONLY
  }

  let stopped = false
  async function recycleFn() {
    clearTimeout(timerIndex)
    const wait = await pass()
    if (!stopped) timerIndex = setTimeout(recycleFn, wait)
  }

  onMounted(recycleFn)
  onScopeDispose(() => {
    stopped = true
    clearTimeout(timerIndex)
  })
}
