import type { SelectedTaskRow } from '@/api/schoolTypes'
import { asksServer } from '@/questions/makeExercise'
import { isOutage } from '@/utils/serverFailure'
import { tellFailure } from '@/utils/tellFailure'
import { toast } from '@/utils/toast'
import { gQa } from './gQa'

const IS_SILENT = '题目服务没有回应，其余日期沿用已有的题目'

/**
 * Gives tasks new questions for one day after another. A task that gets none repeats those it has.
 * When the server of the questions is out of reach, it is not asked again.
 */
export function createRenewal(checkUser: () => void) {
  let isSilent = false

  return async function renew(rows: readonly SelectedTaskRow[]) {
    for (const row of rows) {
      if (isSilent && row.mode !== 'kszy' && asksServer(row.data)) continue
      try {
        await gQa(row)
      } catch (error) {
        checkUser()
        if (isOutage(error)) {
          isSilent = true
          toast('warning', IS_SILENT)
        } else tellFailure(error)
      }
    }
  }
}
