import { isNil } from 'es-toolkit'
import { computed, ref, shallowRef } from 'vue'
import type { Id } from '@/api/schoolTypes'
import * as api from '@/api/teacher'
import type { ClassStudentRecord, TeacherClassRecord } from '@/api/teacher/types'
import { useListLoad } from '@/components/page/useListLoad'
import type { useServerAction } from '@/components/page/useServerAction'
import girl from '@/scenes/components/head_portrait/head_portrait_girl.png'
import { recordsOf } from '@/utils/recordsOf'
import { serverPicture } from '@/utils/serverPicture'
import { toast } from '@/utils/toast'
import { onceOnly } from '../parts/onceOnly'
import { runChecked } from '../parts/runChecked'
import { useStillRows } from '../parts/useStillRows'
import { BROKEN_RECORD, PAGE_SIZE } from './useClasses'

/**
 * The students of one class at a time. They come whole, and are cut into pages here. `renamed` hears
 * of another name for the class.
 */
export function useClassStudents(
  action: ReturnType<typeof useServerAction>,
  renamed: (id: Id, name: string) => void,
) {
  const activeId = ref<Id>()
  const activeName = ref('')
  const classTList = shallowRef<ClassStudentRecord[]>([])
  const currentPageNum = ref(1)
  const pages = ref(1)

  /** What stands in the dialogs. */
  const className = ref('')
  const account = ref('')
  const nickname = ref('')
  /** Whose name that is. */
  let namedId: Id | undefined

  const students = computed(() => {
    const start = (currentPageNum.value - 1) * PAGE_SIZE
    return classTList.value.slice(start, start + PAGE_SIZE)
  })
  // Another name for a student moves nobody.
  const { mustWait, notePress } = useStillRows(() => students.value.map(({ id }) => id).join())

  const { load, missing, repeat } = useListLoad({
    failText: '获取学生列表失败，请稍后再试！',
    isEmpty: () => classTList.value.length === 0,
    action,
    isAsked: true,
  })
  const getStudentLists = () =>
    load(async (call) => {
      const { info } = (await api.classDetail({ id: String(activeId.value) }, call)).data
      const student = recordsOf(info.student)
      return () => {
        classTList.value = student.map((one) => ({
          ...one,
          avatar: serverPicture(one.avatar, girl),
        }))
        // The card that adds a student always has a place.
        pages.value = Math.floor(student.length / PAGE_SIZE) + 1
        // A list that renews itself turns no page below a finger.
        currentPageNum.value = call?.isQuiet ? Math.min(currentPageNum.value, pages.value) : 1
      }
    })

  /** Resolves with whether the class can be shown. */
  async function openClass({ id, name }: TeacherClassRecord) {
    if (action.lockUp.value) return false
    if (isNil(id) || !name) {
      toast('warning', BROKEN_RECORD)
      return false
    }
    activeId.value = id
    activeName.value = className.value = name
    return getStudentLists()
  }

  async function editClass() {
    const id = activeId.value!
    const name = className.value
    const isSaved = await runChecked(action, {
      flaw: () => !name && '请输入班级名称',
      act: () => api.editClass({ id: String(id), name }),
      failText: '修改班级名称失败，请稍后再试！',
    })
    if (isSaved) {
      activeName.value = name
      renamed(id, name)
    }
    return isSaved
  }

  async function addStudent() {
    const isAdded = await runChecked(action, {
      flaw: () => !(account.value = account.value.trim()) && '请输入学生账号',
      act: () => api.addStudent({ account: account.value, classes_id: String(activeId.value) }),
      failText: '添加学生失败，请稍后再试！',
    })
    if (isAdded) {
      account.value = ''
      toast('success', '添加成功')
    }
    // Whose reply is lost may be here already; a second press adds nobody twice.
    void (isAdded ? getStudentLists() : repeat())
    return isAdded
  }

  function startRenaming(student: ClassStudentRecord) {
    namedId = student.id
    // Without a name of their own they come with null.
    nickname.value = student.nickname ?? ''
  }

  async function editStudent() {
    const id = namedId
    // The field can be typed in while the name is being saved.
    const name = (nickname.value = nickname.value.trim())
    const isSaved = await runChecked(action, {
      flaw: () => (id ? !name && '请输入学生姓名' : BROKEN_RECORD),
      act: () => api.editStudent({ id: String(id), nickname: name }),
      failText: '更新姓名失败，请稍后再试！',
    })
    if (isSaved) {
      classTList.value = classTList.value.map((one) =>
        one.id === id ? { ...one, nickname: name } : one,
      )
    }
    return isSaved
  }

  async function handleDel(id: Id) {
    notePress()
    const remove = () =>
      onceOnly({
        act: () => api.delStudent({ id: [id] }),
        done: '删除成功',
        unsure: '学生是否已删除',
      })
    const isOver = await action.run(remove, '删除学生失败，请稍后再试！')
    // Whom the server does not find may be gone already.
    void (isOver ? getStudentLists() : repeat())
  }

  const dialogs = [
    { title: '编辑班级', label: '班级名称', entry: className, save: editClass },
    { title: '添加学生', label: '学生账号', entry: account, save: addStudent },
    { title: '更换姓名', label: '学生姓名', entry: nickname, save: editStudent },
  ]

  return {
    activeName,
    students,
    mustWait,
    currentPageNum,
    pages,
    missing,
    repeat,
    dialogs,
    openClass,
    startRenaming,
    handleDel,
  }
}
