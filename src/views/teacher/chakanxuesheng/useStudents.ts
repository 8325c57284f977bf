import { ref } from 'vue'
import type { StudentOverviewRow } from '@/api/schoolTypes'
import { viewStudents } from '@/api/teacher'
import { usePagedList } from '@/components/page/usePagedList'
import type { useServerAction } from '@/components/page/useServerAction'
import { lastWeek } from '../dateRange/days'

/** All students of the teacher, with their figures over some days. */
export function useStudents(action: ReturnType<typeof useServerAction>) {
  const search = ref('')
  const range = ref(lastWeek())

  const list = usePagedList<StudentOverviewRow>({
    limit: 6,
    load: async ({ page, limit }) => {
      const key = (search.value = search.value.trim())
      const { start: start_time, end: end_time } = range.value
      const query = { page: String(page), limit, start_time, end_time, ...(key && { key }) }
      return (await viewStudents(query)).data.list
    },
    failText: '获取学生信息失败，请稍后再试！',
    empties: true,
    action,
  })

  return { search, range, list }
}
