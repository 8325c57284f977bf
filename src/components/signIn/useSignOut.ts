import { onScopeDispose, ref } from 'vue'
import { host } from '@/utils/host'
import { useServerAction } from '../page/useServerAction'

/** What an app does for a user who leaves the device. */
interface Leaving {
  /**
   * Sends what waits, as long as somebody would wait for that. Resolves with how much would stay on the
   * device.
   */
  handIn?: () => Promise<number>
  /** Signs out here at once, and tells the server. */
  logout: () => Promise<unknown>
  /** The screen that follows; else it is the sign-in. */
  showNext?: () => unknown
}

/**
 * The way out of every app: what waits is sent, who would leave some of it behind is asked, and then the
 * device signs out, whatever the server says. No step back leads to the screen that was left.
 */
export function useSignOut({ handIn, logout, showNext = host().showLogin }: Leaving) {
  const { run } = useServerAction()
  /** How much has stayed here, while the user is asked about it. */
  const staying = ref(0)

  /** A contest may call a player away while answers are sent. Then nobody is signed out. */
  const calledAway = new Promise<undefined>((resolve) => {
    onScopeDispose(() => resolve(undefined))
  })

  function signOut() {
    staying.value = 0
    void logout()
    showNext()
  }

  const logoutHandle = () =>
    run(async () => {
      const count = handIn ? await Promise.race([handIn(), calledAway]) : 0
      if (count === 0) signOut()
      else staying.value = count ?? 0
    })

  return { staying, logoutHandle, signOut }
}
