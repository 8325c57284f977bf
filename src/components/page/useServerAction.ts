import { readonly, ref } from 'vue'
import { useAppStore } from '@/utils/host'
import { tellFailure } from '@/utils/tellFailure'

interface Options {
  /** Shows the app's busy overlay meanwhile. */
  busy?: boolean
  kind?: 'error' | 'warning'
}

/**
 * Runs one server operation at a time and tells the user why it failed. `run` resolves with
 * whether the operation succeeded; while one runs, further calls do nothing.
 */
export function useServerAction({ busy = true, kind }: Options = {}) {
  const store = useAppStore()
  const lockUp = ref(false)

  async function run(operation: () => Promise<unknown>): Promise<boolean> {
    if (lockUp.value) return false
    lockUp.value = true
    if (busy) store.SET_ISLOADING(true)
    try {
      await operation()
      return true
    } catch (error) {
      tellFailure(error, { kind })
      return false
    } finally {
      lockUp.value = false
      if (busy) store.SET_ISLOADING(false)
    }
  }

  return { lockUp: readonly(lockUp), run }
}
