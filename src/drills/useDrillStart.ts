import { delay } from 'es-toolkit'
import { onScopeDispose } from 'vue'
import { useBusyOverlay } from '@/components/page/useBusyOverlay'
import type { PracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import { makeExercise } from '@/questions/makeExercise'
import type { SavedExercise } from '@/questions/types/savedExercise'
import { showAlert } from '@/utils/dialogs'
import { painted } from '@/utils/painted'
import { tellFailure } from '@/utils/tellFailure'
import { toast } from '@/utils/toast'

/**
 * Starts a practice: its questions are made under the busy overlay, then the frame plays them. A
 * start ends with its screen: nothing of it reaches the next one.
 */
export function useDrillStart(frame: PracticeFrame) {
  const whileBusy = useBusyOverlay()
  let isHere = true
  let isStarting = false
  onScopeDispose(() => {
    isHere = false
  })

  const starter =
    (wait: () => Promise<void>, rest: number, tell: (error: unknown) => void) =>
    async (config: SavedExercise) => {
      if (isStarting) return
      isStarting = true
      try {
        await whileBusy(async () => {
          await wait()
          const exercise = await makeExercise(config)
          await delay(rest)
          if (!isHere) return
          const hasStarted = await frame.startCalc([exercise])
          if (!hasStarted && isHere) toast('warning', '未知异常')
        })
      } catch (error) {
        if (isHere) tell(error)
      } finally {
        isStarting = false
      }
    }

  return {
    /** For questions made on the device. */
    startLocal: starter(
      () => delay(100),
      500,
      (error) => showAlert((error as Error).message),
    ),
    /** For questions of the remote generator. */
    startRemote: starter(painted, 0, tellFailure),
  }
}
