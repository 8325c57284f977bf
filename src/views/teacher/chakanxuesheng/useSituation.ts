/*
 * Keeps one student's homework list and summary figures in step. Opening a student sets the id,
 * the days and the comment filter, then starts the list, which builds its query from these at load
 * time. Each load asks for both the homework and the figures.
 */
import { ref, shallowRef } from 'vue'
import type { Id, StudentStatisticalRecord } from '@/api/schoolTypes'
import { viewStudentSituation, viewStudentStatistical } from '@/api/teacher'
import type { StudentSituationQuery } from '@/api/teacher/types'
import { usePagedList } from '@/components/page/usePagedList'
import type { useServerAction } from '@/components/page/useServerAction'
import { lastWeek, type DayRange } from '../dateRange/days'

/** One student's homework over some days. */
export function useSituation(action: ReturnType<typeof useServerAction>) {
  // Must be set before a load begins, since the filter reads it then. It is a plain variable
  // because it isn't handed out for display.
  let id: Id = ''
  const range = ref(lastWeek())
  /** Which homework shows: all of it, what has no comment yet, or what has one. */
  const isComment = ref<StudentSituationQuery['is_comment']>('')
  const summary = shallowRef<StudentStatisticalRecord>()

  const list = usePagedList({
    limit: 4,
    filter: () => ({
      student_id: String(id),
      start_time: range.value.start,
      end_time: range.value.end,
      is_comment: isComment.value,
    }),
    async load({ page, ...query }, call) {
      const { student_id, start_time, end_time } = query
      // If either request fails, the whole load fails, so rows never stand beside figures that
      // belong to other days.
      const [homework, figures] = await Promise.all([
        viewStudentSituation({ ...query, page: String(page) }, call),
        viewStudentStatistical({ id: student_id, start_time, end_time }, call),
      ])
      // The figures travel with the page of rows, so that show can set the summary from the same
      // load.
      return { ...homework.data.list, figures: figures.data }
    },
    show: ({ figures }) => (summary.value = figures),
    failText: '获取作业信息失败，请稍后再试！',
    noneText: '这段时间没有作业',
    action,
    isAsked: true,
  })

  /** Resolves with whether there is something to show. */
  async function open(student: { id: Id }, days: DayRange) {
    // Comes before the assignments: while a load runs, a second press must not change the id under
    // the rows on their way.
    if (action.lockUp.value) return false
    id = student.id
    range.value = days
    isComment.value = ''
    return list.begin()
  }

  return { range, isComment, summary, list, open }
}
