import { sumBy } from 'es-toolkit'
import { getCurrentScope, ref } from 'vue'
import type { Id } from '@/api/schoolTypes'
import { useBusyOverlay } from '@/components/page/useBusyOverlay'
import { useServerAction } from '@/components/page/useServerAction'
import type { StartOptions } from '@/components/practice/frame/hooks'
import { usePracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import type { CalcOptions } from '@/questions/types/calcOptions'
import type { CalcStatisticalRow } from '@/questions/types/calcStatisticalRow'
import { useStudentStore } from '@/store/student'
import { toast } from '@/utils/toast'

/**
 * Plays parts of a homework, and saves each run under their ids. `leave` follows when the student has
 * left the run.
 */
export function useHomeworkRun(leave: () => Promise<void>) {
  const store = useStudentStore()
  const whileBusy = useBusyOverlay()
  const { run } = useServerAction()
  const screen = getCurrentScope()

  /** Seconds that the parts have taken, in all runs. */
  const duration = ref(0)
  let homework: Id = ''

  async function save(rows: readonly CalcStatisticalRow[]) {
    duration.value = sumBy(rows, (row) => row.duration)
    const parts = frame.calcOptionsList.map(({ id = '' }) => id)
    const played = parts.map((id, place) => ({ id, row: rows[place] }))
    const { isSaved } = await whileBusy(() => store.submitHomework(homework, played))
    if (!isSaved) return toast('error', '提交用户数据失败!')
    await run(async () => {
      duration.value = await store.getHistoryTotalDuration(homework, parts)
    }, '获取作业总时长失败！')
  }

  const frame = usePracticeFrame({ beforeEnd: save, leave })

  /** The overlay stays until the practice modes are there. */
  const play = (id: Id, parts: readonly CalcOptions[], options?: StartOptions) =>
    run(async () => {
      homework = id
      const hasStarted = await frame.startCalc(parts, options)
      if (!hasStarted && screen?.active) toast('warning', '未知异常')
    }, '未知异常')

  return { frame, duration, play }
}
