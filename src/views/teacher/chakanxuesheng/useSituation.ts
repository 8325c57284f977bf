import { ref, shallowRef } from 'vue'
import type { Id, StudentSituationRow, StudentStatisticalRecord } from '@/api/schoolTypes'
import { viewStudentSituation, viewStudentStatistical } from '@/api/teacher'
import type { StudentSituationQuery } from '@/api/teacher/types'
import { usePagedList } from '@/components/page/usePagedList'
import type { useServerAction } from '@/components/page/useServerAction'
import { lastWeek, type DayRange } from '../dateRange/days'

/** One student's homework over some days. */
export function useSituation(action: ReturnType<typeof useServerAction>) {
  let id: Id = ''
  const range = ref(lastWeek())
  /** Which homework shows: all of it, what has no comment yet, or what has one. */
  const isComment = ref<StudentSituationQuery['is_comment']>('')
  const summary = shallowRef<StudentStatisticalRecord>()

  const list = usePagedList<StudentSituationRow>({
    limit: 4,
    load: async ({ page, limit }) => {
      const student_id = String(id)
      const days = { start_time: range.value.start, end_time: range.value.end }
      const query = { page: String(page), limit, ...days, is_comment: isComment.value }
      const [homework, figures] = await Promise.all([
        viewStudentSituation({ student_id, ...query }),
        viewStudentStatistical({ id: student_id, ...days }),
      ])
      // Another student may have been opened while this one was slow to come.
      if (student_id === String(id)) summary.value = figures.data
      return homework.data.list
    },
    failText: '获取作业信息失败，请稍后再试！',
    empties: true,
    action,
  })

  /** Resolves with whether there is something to show. */
  async function open(student: { id: Id }, days: DayRange) {
    if (action.lockUp.value) return false
    id = student.id
    range.value = days
    isComment.value = ''
    return list.turnTo(1)
  }

  return { range, isComment, summary, list, open }
}
