import { onScopeDispose } from 'vue'
import { useAppStore } from '@/utils/host'

/**
 * Shows the app's busy overlay while work is under way, though no longer than the screen that waits
 * for it: a contest may call a player away meanwhile.
 */
export function useBusyOverlay() {
  const store = useAppStore()
  let waiting = 0

  function lower() {
    if (waiting === 0) return
    waiting -= 1
    store.SET_ISLOADING(false)
  }
  onScopeDispose(() => {
    while (waiting > 0) lower()
  })

  return async function whileBusy<Result>(work: () => Promise<Result>): Promise<Result> {
    waiting += 1
    store.SET_ISLOADING(true)
    try {
      return await work()
    } finally {
      lower()
    }
  }
}
