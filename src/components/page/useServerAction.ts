import { readonly, ref } from 'vue'
import { tellFailure } from '@/utils/tellFailure'
import { useBusyOverlay, type Purpose } from './useBusyOverlay'

interface Options {
  /** Shows the app's busy overlay meanwhile. */
  busy?: boolean
  kind?: 'error' | 'warning'
}

/**
 * Runs one server operation at a time and tells the user why it failed: in the server's words, else
 * with the operation's own `failureText`. It resolves with whether the operation succeeded; while one
 * runs, further calls do nothing.
 *
 * `run` is for what the user does: it goes on, and is told, wherever they are. `ask` is for what they want
 * to see, and `refresh` for what their screen shows by itself. Once they have left, an `await` of these
 * two never goes on: nothing opens, and nothing is told.
 */
export function useServerAction({ busy = true, kind }: Options = {}) {
  const whileBusy = useBusyOverlay()
  const lockUp = ref(false)
  let latest = 0

  const runner =
    (purpose: Purpose) =>
    async (
      operation: (leaving: AbortSignal) => Promise<unknown>,
      failureText?: string,
    ): Promise<boolean> => {
      if (lockUp.value) return false
      lockUp.value = true
      const own = (latest += 1)
      // The screen may have been let go, and the lock be another operation's.
      const free = () => {
        if (own === latest) lockUp.value = false
      }

      try {
        await whileBusy(operation, { purpose, free, isSeen: busy })
        return true
      } catch (error) {
        tellFailure(error, { kind, text: failureText })
        return false
      } finally {
        free()
      }
    }

  return {
    lockUp: readonly(lockUp),
    run: runner('saves'),
    ask: runner('asks'),
    refresh: runner('refreshes'),
  }
}
