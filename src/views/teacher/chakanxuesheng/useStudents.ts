/*
 * Pages through students by a search text and a range of days. Both are read when a load starts,
 * so changing them alone asks the server for nothing.
 */
import { ref } from 'vue'
import { viewStudents } from '@/api/teacher'
import { usePagedList } from '@/components/page/usePagedList'
import type { useServerAction } from '@/components/page/useServerAction'
import { lastWeek } from '../dateRange/days'

/** All students of the teacher, with their figures over some days. */
export function useStudents(action: ReturnType<typeof useServerAction>) {
  const search = ref('')
  const range = ref(lastWeek())

  const list = usePagedList({
    limit: 6,
    filter() {
      // The trimmed text goes back into the field, which then shows what is really sent. An empty
      // key is left out of the query, since spreading an empty string adds no property.
      const key = (search.value = search.value.trim())
      const { start: start_time, end: end_time } = range.value
      return { start_time, end_time, ...(key && { key }) }
    },
    load: async ({ page, ...query }, call) =>
      (await viewStudents({ ...query, page: String(page) }, call)).data.list,
    failText: '获取学生信息失败，请稍后再试！',
    noneText: '没有找到学生',
    action,
  })

  return { search, range, list }
}
