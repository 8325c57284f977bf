import { useTimeoutFn } from '@vueuse/core'
import { computed, ref } from 'vue'

/** Milliseconds for which a silent server may hold a screen. */
const PATIENCE = 10_000
/** Operations that follow one another this closely are one wait to the user. */
const GAP = 100

/** Whether the busy overlay shows, and whether it has done so for too long. */
export function useBusyState() {
  /** Operations under way that show it. */
  const count = ref(0)
  const isSlow = ref(false)
  const patience = useTimeoutFn(() => void (isSlow.value = true), PATIENCE, { immediate: false })
  const rest = useTimeoutFn(
    () => {
      patience.stop()
      isSlow.value = false
    },
    GAP,
    { immediate: false },
  )

  return {
    isLoading: computed(() => count.value > 0),
    isSlow: computed(() => isSlow.value),
    /** Every `true` is followed by one `false`; the last one takes the overlay away. Nothing is saved. */
    SET_ISLOADING(isBusy: boolean) {
      count.value = Math.max(0, count.value + (isBusy ? 1 : -1))
      if (count.value === 0) return rest.start()
      rest.stop()
      if (!patience.isPending.value && !isSlow.value) patience.start()
    },
  }
}
