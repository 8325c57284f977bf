import { compact, uniq } from 'es-toolkit'
import { ref } from 'vue'
import type { Id } from '@/api/schoolTypes'
import * as api from '@/api/teacher'
import type { TeacherHomeworkItem } from '@/api/teacher/types'
import { usePagedList } from '@/components/page/usePagedList'
import { useServerAction } from '@/components/page/useServerAction'
import { endDay, parseTime } from '@/utils/dateTime'
import { askFirst } from '../parts/askFirst'
import { onceOnly } from '../parts/onceOnly'
import { useStillRows } from '../parts/useStillRows'

/** "（2024.05.06）", or the first day and the last one. What can't be read as a day stands as it came. */
function daysOf({ start_time, end_time }: TeacherHomeworkItem) {
  const days = [start_time, endDay(end_time)].map((day) => parseTime(day, '{y}.{m}.{d}'))
  const isRead = !days.join().includes('NaN')
  const text = uniq(compact(isRead ? days : [start_time, end_time])).join('至')
  return text && `（${text}）`
}

/** The teacher's homework by its state and a search text, and what can be done with it. */
export function useHomeworks() {
  const action = useServerAction()
  const search = ref('')
  /** 0 all, 1 in progress, 2 to come, 3 expired. */
  let status = 0

  const list = usePagedList({
    limit: 8,
    filter() {
      const key = (search.value = search.value.trim())
      return { status, ...(key && { key }) }
    },
    load: async (query, call) => (await api.homeworkList(query, call)).data.list,
    failText: '获取作业详情列表失败，请稍后再试！',
    noneText: '没有找到作业',
    action,
  })
  const { mustWait, notePress } = useStillRows(() => list.rows.value)

  function viewStatus(wanted: number) {
    if (action.lockUp.value) return
    status = wanted
    void list.begin()
  }

  async function redoHomework(id: Id) {
    notePress()
    const redo = () =>
      onceOnly({
        act: () => api.redoHomework({ id }),
        done: '已重新发布',
        unsure: '作业是否已重新发布',
      })
    if (await action.run(redo, '重新发布失败，请稍后再试！')) viewStatus(0)
  }

  async function homeworkCancel(homework: TeacherHomeworkItem) {
    notePress()
    const { id, title, classes } = homework
    const owner = classes ? `${classes.classes_name}的` : ''
    // Those of a daily homework differ in nothing else.
    const name = `${owner}作业“${title}”${daysOf(homework)}`
    const question = `是否撤销${name}？学生已提交的内容也会删除，此操作不可撤退`
    if (!(await askFirst(question))) return
    const cancel = () =>
      onceOnly({
        act: () => api.homeworkCancel({ id }),
        done: '撤销成功',
        unsure: '作业是否已撤销',
      })
    const isOver = await action.run(cancel, '撤销失败，请稍后再试！')
    // What the server refuses may be gone already.
    void (isOver ? list.turnTo(1) : list.repeat())
  }

  return { search, list, mustWait, viewStatus, redoHomework, homeworkCancel }
}
