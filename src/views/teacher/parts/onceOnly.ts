import { isNotDone } from '@/utils/serverFailure'
import { closeErrors, toast } from '@/utils/toast'

/**
 * Does what would be there twice after a second press. Where the server may have done it though its reply
 * is lost, it counts as done, and the teacher reads in `unsure` where to look first.
 */
export async function onceOnly(act: () => Promise<unknown>, unsure: string) {
  try {
    await act()
  } catch (error) {
    if (isNotDone(error)) throw error
    // A lost connection asks to try again.
    closeErrors()
    toast('warning', unsure, { duration: 8000 })
  }
}
