import { delay } from 'es-toolkit'
import { useBusyOverlay } from '@/components/page/useBusyOverlay'
import type { PracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import { makeExercise } from '@/questions/makeExercise'
import type { SavedExercise } from '@/questions/savedExercise'
import { showAlert } from '@/utils/dialogs'
import { painted } from '@/utils/painted'
import { ServerFailure } from '@/utils/serverFailure'
import { tellFailure } from '@/utils/tellFailure'
import { toast } from '@/utils/toast'

function alertFailure(error: unknown) {
  if (!(error instanceof ServerFailure && error.told)) void showAlert((error as Error).message)
}

/**
 * Starts a practice: its questions are made under the busy overlay, then the frame plays them. A
 * start ends when the student leaves: nothing of it reaches the next page. It resolves with whether it
 * has led to the practice; a second press does not.
 */
export function useDrillStart(frame: PracticeFrame) {
  const whileBusy = useBusyOverlay()
  let isStarting = false
  const free = () => {
    isStarting = false
  }

  const starter =
    (wait: () => Promise<void>, rest: number, tell: (error: unknown) => void) =>
    async (...configs: SavedExercise[]) => {
      if (isStarting) return false
      isStarting = true
      let hasStarted = false
      try {
        await whileBusy(
          async (leaving) => {
            await wait()
            const exercises = await Promise.all(configs.map(makeExercise))
            await delay(rest)
            if (leaving.aborted) return
            hasStarted = await frame.startCalc(exercises, { leaving })
            if (hasStarted) for (const { notice } of exercises) if (notice) toast('warning', notice)
          },
          { purpose: 'asks', free },
        )
        if (!hasStarted) toast('warning', '未知异常')
      } catch (error) {
        tell(error)
      }
      free()
      return hasStarted
    }

  return {
    /** For questions made on the device. */
    startLocal: starter(() => delay(100), 500, alertFailure),
    /** For questions of the remote generator. */
    startRemote: starter(painted, 0, tellFailure),
    /** For a list of saved exercises, whose questions come from either. */
    startSaved: starter(painted, 0, alertFailure),
  }
}
