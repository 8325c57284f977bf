import { computed, reactive, ref, shallowRef } from 'vue'
import type { CallOptions } from '@/api/accountCalls'
import type { Id } from '@/api/schoolTypes'
import * as api from '@/api/teacher'
import type { ClassStudentRecord, TeacherClassRecord } from '@/api/teacher/types'
import type { SelectBoxItem } from '@/components/controls/selectBox/item'
import { useListLoad } from '@/components/page/useListLoad'
import type { useServerAction } from '@/components/page/useServerAction'
import { recordsOf } from '@/utils/recordsOf'
import { isRefusal } from '@/utils/serverFailure'

interface Options {
  /** The screen's own lock: nothing loads beside its other operations. */
  action: ReturnType<typeof useServerAction>
  /** Told when the students of a class can't be loaded. */
  failText: string
}

/** A class of the teacher, and who of it is ticked. It keeps both while the picker is not shown. */
export function useStudentPicker({ action, failText }: Options) {
  const classList = shallowRef<(TeacherClassRecord & SelectBoxItem)[]>([])
  const studentList = shallowRef<ClassStudentRecord[]>([])
  const classId = ref<Id>()
  /** Ids in the order of their ticks. */
  const student = shallowRef<Id[]>([])

  const classes = useListLoad({
    failText: '获取班级列表失败，请稍后再试！',
    isEmpty: () => classList.value.length === 0,
    action,
  })
  const getClassLists = () =>
    classes.load(async (call) => {
      const { lists } = (await api.getClassLists(undefined, call)).data
      return () => {
        classList.value = recordsOf(lists.data).map((one) => ({ ...one, text: one.name }))
      }
    })

  const students = useListLoad({
    failText,
    noneText: '这个班级还没有学生',
    isEmpty: () => classId.value !== undefined && studentList.value.length === 0,
    action,
    isAsked: true,
  })
  async function askForStudents(call?: CallOptions) {
    const { info } = (await api.classDetail({ id: String(classId.value) }, call)).data
    return () => {
      studentList.value = recordsOf(info.student)
      const isThere = (id: Id) => studentList.value.some((one) => one.id === id)
      student.value = student.value.filter(isThere)
    }
  }

  const renewStudents = async () => (await askForStudents())()

  async function pickClass(id: Id) {
    if (action.lockUp.value) return
    classId.value = id
    student.value = []
    // Those of the former class must not stand below the new name if the load fails.
    studentList.value = []
    await students.load(askForStudents)
  }

  /** Sends what is for the ticked students. If it is refused, one of them may have left the class. */
  async function sendTo(send: () => Promise<unknown>) {
    try {
      await send()
    } catch (error) {
      if (isRefusal(error)) await renewStudents().catch(() => {})
      throw error
    }
  }

  /**
   * Whenever the list of classes opens or closes: asks again for what could not be loaded. The select
   * does not report the chosen class a second time.
   */
  async function retry(isOpen: boolean) {
    if (isOpen && classList.value.length === 0) await getClassLists()
    if (isOpen || studentList.value.length > 0 || classId.value === undefined) return
    await pickClass(classId.value)
  }

  /** State of "全选". */
  const checkAll = computed(() => {
    if (student.value.length === 0) return false
    return student.value.length === studentList.value.length || 'mixed'
  })

  function toggleAll() {
    student.value = checkAll.value === true ? [] : studentList.value.map(({ id }) => id)
  }

  function toggle(id: Id) {
    const others = student.value.filter((one) => one !== id)
    student.value = others.length < student.value.length ? others : [...others, id]
  }

  /** Neither a class nor a student is chosen any more; the names stay until a class is. */
  function clear() {
    classId.value = undefined
    student.value = []
  }

  return reactive({
    classList,
    studentList,
    classId,
    student,
    checkAll,
    /** What could not be loaded: the classes, or the students of the chosen one. */
    missing: computed(() => classes.missing.value || students.missing.value),
    none: students.none,
    repeat: () => (classes.missing.value ? classes : students).repeat(),
    getClassLists,
    pickClass,
    sendTo,
    retry,
    toggleAll,
    toggle,
    clear,
  })
}

export type StudentPicker = ReturnType<typeof useStudentPicker>
