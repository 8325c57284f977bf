import { isNotDone, ServerFailure } from '@/utils/serverFailure'
import { closeErrors, toast } from '@/utils/toast'

interface Deed {
  act: () => Promise<unknown>
  /** Tells that it is done. */
  done?: string
  /** What nobody knows after a lost reply. */
  unsure: string
  /** What the teacher can do then. */
  advice?: string
}

/** Whoever gives a reason has done nothing, though the code may be that of a stumble. */
const hasReason = (error: unknown) =>
  error instanceof ServerFailure && !error.isLost && error.message !== ''

/**
 * Does what must not simply be tried again. Where the server may have done it though its reply is lost, it
 * counts as done, and the teacher reads where to look first.
 */
export async function onceOnly({
  act,
  done,
  unsure,
  advice = '请稍等片刻，先在列表中查看！',
}: Deed) {
  const isOnline = navigator.onLine
  try {
    await act()
    if (done) toast('success', done)
  } catch (error) {
    // Without a network nothing has left the tablet.
    if (!isOnline || isNotDone(error) || hasReason(error)) throw error
    // A lost connection asks to try again.
    closeErrors()
    toast('warning', `还不能确认${unsure}，${advice}`, { duration: 8000 })
  }
}
