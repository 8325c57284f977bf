import { useTimeoutFn } from '@vueuse/core'
import { readonly, ref, watch } from 'vue'

/** Milliseconds in which a finger that was on its way comes down. */
const SETTLING = 1000

/**
 * Whether rows have been still for a moment. Until then another one may stand below the finger than it was
 * meant for: what takes something away waits.
 */
export function useStillRows(rows: () => unknown) {
  const areStill = ref(true)
  const rest = useTimeoutFn(() => (areStill.value = true), SETTLING, { immediate: false })
  function settle() {
    areStill.value = false
    rest.start()
  }
  watch(rows, settle, { flush: 'sync' })
  return readonly(areStill)
}
