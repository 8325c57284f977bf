import { watch } from 'vue'

/** Milliseconds in which a finger that was on its way comes down. */
const SETTLING = 1000

/**
 * Tells whether rows have been still for a moment. Until then another one may stand below the finger than
 * it was meant for: what takes something away waits.
 */
export function useStillRows(rows: () => unknown) {
  let changedAt = -SETTLING
  watch(rows, () => (changedAt = performance.now()), { flush: 'sync' })
  return () => performance.now() - changedAt >= SETTLING
}
