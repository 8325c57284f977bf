/*
 * Keeps the tasks a teacher has saved, to be listed, locked and renamed. Each record carries the
 * teacher's id, and all lookups go through tasksOf, so teachers reach their own records alone.
 * That filter makes a new array of the same records, so a change to a found one is a change to the
 * school's.
 */
import type { Id, SelectedTaskRow, UserTaskRecord } from '../../src/api/schoolTypes'
import { sameId } from '../sameId'
import type { GroupCalls } from './calls'
import type { TeacherData } from './clientTypes'
import { pageOf } from './pages'
import type { Account, School } from './school'
import { checkBody, refuse } from './checkBody'

/** Tasks that a teacher has published once, for the next time. */
export const savedTaskCalls = (school: School): GroupCalls => {
  const tasksOf = (teacher: Account) =>
    school.savedTasks.filter(({ user_id }) => user_id === teacher.id)
  const find = (teacher: Account, id: unknown): UserTaskRecord =>
    tasksOf(teacher).find((task) => sameId(task.id, id)) ?? refuse('作业记录不存在')

  return {
    signedIn: {
      'GET /teacher/userTask/list': ({ user, query }): TeacherData<'userTaskList'> => ({
        list: pageOf(tasksOf(user), query),
      }),

      'POST /teacher/userTask/save': ({ user, body }) => {
        const { content } = checkBody<{ content: SelectedTaskRow }>(body, { content: 'task' })
        // Goes to the front, so the list starts with the latest, and begins unlocked.
        school.savedTasks.unshift({
          id: school.nextId(),
          user_id: user.id,
          is_lock: false,
          content,
        })
      },

      'POST /teacher/userTask/lockTask': ({ user, body }) => {
        const task = find(user, Object(body).id)
        // Flips the lock, so the same request sent twice leaves it as it was.
        task.is_lock = !task.is_lock
      },

      'POST /teacher/userTask/update': ({ user, body }) => {
        const { id, title } = checkBody<{ id: Id; title: string }>(body, {
          id: 'id',
          title: 'text',
        })
        // 15 passes and 16 is refused.
        if (title.length > 15) refuse('标题长度不能超过15个字')
        const task = find(user, id)
        // Puts a copy with the new title in place, leaving the earlier content object unchanged.
        task.content = { ...task.content, title }
      },
    },
  }
}
