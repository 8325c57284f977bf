import { readonly, ref } from 'vue'
import { tellFailure } from '@/utils/tellFailure'
import { useBusyOverlay } from './useBusyOverlay'

interface Options {
  /** Shows the app's busy overlay meanwhile. */
  busy?: boolean
  kind?: 'error' | 'warning'
}

/**
 * Runs one server operation at a time and tells the user why it failed: in the server's words, else
 * with the operation's own `failureText`. `run` resolves with whether the operation succeeded; while
 * one runs, further calls do nothing.
 */
export function useServerAction({ busy = true, kind }: Options = {}) {
  const whileBusy = useBusyOverlay()
  const lockUp = ref(false)

  async function run(operation: () => Promise<unknown>, failureText?: string): Promise<boolean> {
    if (lockUp.value) return false
    lockUp.value = true
    try {
      await (busy ? whileBusy(operation) : operation())
      return true
    } catch (error) {
      tellFailure(error, { kind, text: failureText })
      return false
    } finally {
      lockUp.value = false
    }
  }

  return { lockUp: readonly(lockUp), run }
}
