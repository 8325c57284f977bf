import { sumBy } from 'es-toolkit'
import { ref } from 'vue'
import type { Id } from '@/api/schoolTypes'
import { useBusyOverlay } from '@/components/page/useBusyOverlay'
import { useServerAction } from '@/components/page/useServerAction'
import type { StartOptions } from '@/components/practice/frame/hooks'
import { usePracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import type { CalcOptions } from '@/questions/types/calcOptions'
import type { CalcStatisticalRow } from '@/questions/types/calcStatisticalRow'
import { useStudentStore } from '@/store/student'
import { toast } from '@/utils/toast'
import { tellUnsaved } from '../parts/tellUnsaved'

interface Hooks {
  /** Whether these parts were the last that the homework lacked. */
  completes?: (parts: readonly Id[]) => boolean
  /** The student has left the run. */
  leave: () => Promise<void>
}

/** Plays parts of a homework, and saves each run under their ids. */
export function useHomeworkRun({ completes, leave }: Hooks) {
  const store = useStudentStore()
  const whileBusy = useBusyOverlay()
  const { run, ask } = useServerAction()

  /** Seconds that the parts have taken, in all runs. */
  const duration = ref(0)
  let homework: Id = ''

  async function save(rows: readonly CalcStatisticalRow[]) {
    duration.value = sumBy(rows, (row) => row.duration)
    const parts = frame.calcOptionsList.map(({ id = '' }) => id)
    const played = parts.map((id, place) => ({ id, row: rows[place] }))
    const { isSaved } = await whileBusy(() =>
      store.submitHomework(homework, played, completes?.(parts)),
    )
    if (!isSaved) return tellUnsaved()
    await run(async () => {
      duration.value = await store.getHistoryTotalDuration(homework, parts)
    }, '获取作业总时长失败！')
  }

  const frame = usePracticeFrame({ beforeEnd: save, leave })

  /** The overlay stays until the practice modes are there. */
  const play = (id: Id, parts: readonly CalcOptions[], options?: StartOptions) =>
    ask(async (leaving) => {
      homework = id
      const hasStarted = await frame.startCalc(parts, { ...options, leaving })
      if (!hasStarted && !leaving.aborted) toast('warning', '未知异常')
    }, '未知异常')

  return { frame, duration, play }
}
