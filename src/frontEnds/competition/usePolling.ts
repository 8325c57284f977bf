import { useOnline, useTimeoutFn } from '@vueuse/core'
import { delay } from 'es-toolkit'
import { onMounted, onScopeDispose, ref, watch } from 'vue'
import { useRouter } from 'vue-router'
import { useCompetitionStore } from '@/store/competition'

const CONTEST_DAY = 2_000
const TRAINING_ONLY = 60_000
const SIGNED_OUT = 2_000

/** Where the server is slow, the next poll goes out beside the one that has no reply yet. */
const PATIENCE = 10_000
/** Milliseconds without a reply that cost nobody any time. */
const SILENCE = 10_000

/**
 * Keeps the poll record fresh. Each wait counts from the end of the pass before it. What comes back
 * makes a pass at once.
 */
export function usePolling() {
  const store = useCompetitionStore()
  const { currentRoute } = useRouter()
  const wait = ref(0)
  const next = useTimeoutFn(recycleFn, wait, { immediate: false })

  /** How many records in a row name no contest. */
  let free = 0

  async function pass(): Promise<number> {
    if (!store.token) return SIGNED_OUT
    await Promise.race([poll(), delay(PATIENCE)])
    // Until a record has come, a contest may be waiting for this player.
    const isFree = store.recycleInfo && !store.recycleInfo.scheduleIds?.length
    free = isFree ? free + 1 : 0
    // A single one may be a server's slip.
    return free > 1 ? TRAINING_ONLY : CONTEST_DAY
  }

  /** A paper on the play screen needs no server. */
  function excuse() {
    if (currentRoute.value.name !== 'play') store.excuseAbsence()
  }

  let replies = 0

  async function poll() {
    const before = replies
    const silence = setInterval(excuse, SILENCE)
    try {
      await store.getRecycleInfo()
      replies += 1
      store.hasContact = true
    } catch (error) {
      console.error('The poll has failed:', String(error))
      if (replies > before) return
      store.hasContact = false
      excuse()
    } finally {
      clearInterval(silence)
    }
  }

  let stopped = false
  async function recycleFn() {
    wait.value = await pass()
    if (!stopped) next.start()
  }

  onMounted(recycleFn)
  // The player before may have had no contest.
  watch(
    () => store.token,
    (token) => token && recycleFn(),
  )
  // The browser tells of the network, or the device bridge.
  const isOnline = useOnline()
  watch(
    () => isOnline.value && store.hasNetwork,
    (isBack) => {
      if (isBack) void recycleFn()
      else store.hasContact = false
    },
  )
  onScopeDispose(() => {
    stopped = true
  })
  return recycleFn
}
