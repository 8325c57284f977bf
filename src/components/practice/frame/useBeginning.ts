import { useTimeoutFn } from '@vueuse/core'
import { onScopeDispose, ref } from 'vue'

const START_DELAY = 1000
const RETRY_DELAY = 2000

/**
 * Begins a run after a moment for getting ready. Its modes may have to be loaded first, and the
 * network may be down: it is tried until `start` resolves with true.
 */
export function useBeginning(start: () => Promise<boolean>) {
  /** The last try was in vain. */
  const isStuck = ref(false)
  let isHere = true
  onScopeDispose(() => {
    isHere = false
  })

  async function begin() {
    try {
      isStuck.value = !(await start())
    } catch (error) {
      console.error('The run does not begin:', String(error))
      isStuck.value = true
    }
    if (isStuck.value && isHere) again.start()
  }
  const again = useTimeoutFn(begin, RETRY_DELAY, { immediate: false })
  const { start: beginSoon } = useTimeoutFn(begin, START_DELAY, { immediate: false })

  return { isStuck, beginSoon }
}
