import { isNil } from 'es-toolkit'
import { ref, shallowRef } from 'vue'
import type { Id } from '@/api/schoolTypes'
import * as api from '@/api/teacher'
import type { TeacherClassRecord } from '@/api/teacher/types'
import { usePagedList } from '@/components/page/usePagedList'
import type { useServerAction } from '@/components/page/useServerAction'
import { onceOnly } from '../parts/onceOnly'
import { runChecked } from '../parts/runChecked'

/** How many cards stand on a page, with the one that adds another. */
export const PAGE_SIZE = 6

export const BROKEN_RECORD = '此数据异常，请稍后再试！'

/** The teacher's classes. */
export function useClasses(action: ReturnType<typeof useServerAction>) {
  /** What stands in the dialog of a new class. */
  const newName = ref('')
  /** The one that may be deleted. */
  const unwanted = shallowRef<TeacherClassRecord>()

  const list = usePagedList({
    limit: PAGE_SIZE,
    load: async (query, call) => (await api.getClassLists(query, call)).data.lists,
    failText: '获取班级列表失败，请稍后再试！',
    ownPlaces: 1,
    action,
  })

  async function addClass() {
    const add = () => api.addClass({ name: newName.value })
    const isOver = await runChecked(action, {
      flaw: () => !(newName.value = newName.value.trim()) && '请输入班级名称',
      act: () => onceOnly({ act: add, unsure: '班级是否已创建' }),
      failText: '添加班级失败，请稍后再试！',
    })
    if (isOver) {
      newName.value = ''
      void list.turnTo(1)
    }
    return isOver
  }

  async function delClass() {
    const { id } = unwanted.value!
    const remove = () => api.delClass({ id: [id] })
    const isOver = await runChecked(action, {
      flaw: () => isNil(id) && BROKEN_RECORD,
      act: () => onceOnly({ act: remove, unsure: '班级是否已删除' }),
      failText: '删除班级失败，请稍后再试！',
    })
    // What the server refuses may be gone already.
    void (isOver ? list.turnTo(1) : list.repeat())
    return isOver
  }

  /** After a class has taken another name. */
  function rename(id: Id, name: string) {
    list.rows.value = list.rows.value.map((one) => (one.id === id ? { ...one, name } : one))
  }

  return { list, newName, unwanted, addClass, delClass, rename }
}
