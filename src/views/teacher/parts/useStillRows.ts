import { useTimeoutFn } from '@vueuse/core'
import { readonly, ref, watch } from 'vue'

/** Milliseconds in which a finger that was on its way comes down. */
const SETTLING = 1000

/**
 * What a press has done to rows brings another one below the finger, and a second press may be on its way.
 * So what acts without a question waits for a moment after rows have come. Until `notePress` tells of the
 * first press, there is no second one.
 */
export function useStillRows(rows: () => unknown) {
  const mustWait = ref(false)
  const rest = useTimeoutFn(() => (mustWait.value = false), SETTLING, { immediate: false })
  let isPressed = false
  function settle() {
    if (!isPressed) return
    mustWait.value = true
    rest.start()
  }
  watch(rows, settle, { flush: 'sync' })
  return { mustWait: readonly(mustWait), notePress: () => void (isPressed = true) }
}
