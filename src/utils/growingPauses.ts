import { useTimeoutFn } from '@vueuse/core'
import { getCurrentScope, ref, watch } from 'vue'

const FIRST = 1000
const LONGEST = 60_000

/**
 * Repeats what has failed after pauses that grow. When `hasContact` turns true, things work again:
 * nobody waits any longer.
 */
export function useGrowingPauses(
  again: () => unknown,
  hasContact: () => boolean,
  longest = LONGEST,
) {
  const scope = getCurrentScope()
  const length = ref(FIRST)
  const pause = useTimeoutFn(again, length, { immediate: false })

  /** It has failed, perhaps after its screen was left. */
  function wait() {
    if (pause.isPending.value || !scope?.active) return
    pause.start()
    length.value = Math.min(length.value * 2, longest)
  }

  /** It has worked. */
  function stop() {
    pause.stop()
    length.value = FIRST
  }

  watch(hasContact, (isBack) => {
    if (!isBack || !pause.isPending.value) return
    stop()
    void again()
  })

  return { isWaiting: pause.isPending, wait, stop }
}
