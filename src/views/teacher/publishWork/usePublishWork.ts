import { pick } from 'es-toolkit'
import { getCurrentScope, reactive, ref, shallowRef, toRefs, watch } from 'vue'
import type { DrillTask, SelectedTaskRow } from '@/api/schoolTypes'
import { useServerAction } from '@/components/page/useServerAction'
import { usePracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import { useTeacherStore } from '@/store/teacher'
import { toast } from '@/utils/toast'
import type { QaInfoRow } from '../review/qaInfoRow'
import { useStudentPicker } from '../studentPicker/useStudentPicker'
import { gQa } from './gQa'
import { daysAhead, initWorkConfig, publishingDays } from './publishingDays'
import { MOST_DAYS, usePublication } from './usePublication'
import { useSavedTasks } from './useSavedTasks'

export type Step = 'fillInformation' | 'choiceQuestion' | 'preview' | 'layoutComplete'

export type PublishWork = ReturnType<typeof usePublishWork>

/** A homework on its way to the students: its form, its tasks, its abacus style. */
export function usePublishWork() {
  const action = useServerAction()
  const questions = useServerAction()
  const screen = getCurrentScope()

  const currentSteps = ref<Step>('fillInformation')
  const workConfig = ref(initWorkConfig())
  const picker = useStudentPicker({ action, failText: '获取学生列表失败，请稍后再试！' })
  void picker.getClassLists().then(() => picker.retry(false))

  /** Place of the open tab of the second step. */
  const active = ref(0)
  const selectedTaskList = ref<SelectedTaskRow[]>([])
  const savedTasks = useSavedTasks()

  /** Of this homework alone; the teacher's own abacus stays as it is. */
  const abacusConfig = ref({
    abacusFinger: '1',
    abacusStyle: 'blue',
    abacusSpeed: 'middle',
    abacusMulti: 'frontMulti',
  })

  const frame = usePracticeFrame()
  /** The question that is open. */
  const qaInfoRow = shallowRef<QaInfoRow>()

  /** The form may be as old as yesterday. */
  function keepToDaysAhead() {
    Object.assign(workConfig.value, daysAhead(workConfig.value))
  }

  /** What keeps the first step from being passed. */
  function findFlaw(): string | undefined {
    keepToDaysAhead()
    const { title, ruls, arrange_week } = workConfig.value
    if (!title) return '请输入作业标题 '
    if (typeof picker.classId !== 'number') return '请选择班级'
    if (picker.student.length === 0) return '请选勾选学生'
    if (ruls !== 'weekly') return undefined
    if (arrange_week.length === 0) return '请勾选指定日期'
    return publishingDays(workConfig.value).length === 0 ? '当前指定日期未在时间范围内' : undefined
  }

  function chooseQuestions() {
    workConfig.value.title = workConfig.value.title.trim()
    const flaw = findFlaw()
    if (flaw) return toast('warning', flaw)
    if (publishingDays(workConfig.value).length > MOST_DAYS) {
      const text =
        workConfig.value.ruls === 'weekly'
          ? '系统检测指定日期超过14条以上，会自动截取前14条指定日期'
          : '系统检测时间范围超过14天以上，会自动截取前14天范围内'
      toast('warning', text)
    }
    active.value = 0
    currentSteps.value = 'choiceQuestion'
  }

  function updateAbacusStyles() {
    for (const row of selectedTaskList.value) {
      if (row.mode !== 'kszy') row.data.abacusConfig = { ...abacusConfig.value }
    }
  }
  watch(abacusConfig, updateAbacusStyles, { deep: true })

  function goTo(step: Step) {
    currentSteps.value = step
  }

  function openTab(place: number) {
    active.value = place
  }

  function addTask(row: SelectedTaskRow) {
    selectedTaskList.value.push(row)
    toast('success', '添加成功')
  }

  function removeTask(place: number) {
    selectedTaskList.value.splice(place, 1)
  }

  /** It ends with the screen: nothing of it reaches the next one. */
  const makeQuestions = (rows: readonly SelectedTaskRow[]) =>
    questions.run(async () => {
      for (const row of rows) {
        try {
          const notice = screen?.active && (await gQa(row))
          if (notice && screen.active) toast('warning', notice)
        } catch (error) {
          if (screen?.active) throw error
        }
      }
    })

  async function lookThrough() {
    if (selectedTaskList.value.length === 0) {
      return toast('warning', '请先添加作业，才可进行下一步')
    }
    updateAbacusStyles()
    if (!(await makeQuestions(selectedTaskList.value))) return
    publication.forget()
    currentSteps.value = 'preview'
  }

  function viewQaInfo(row?: QaInfoRow) {
    qaInfoRow.value = row
  }

  const preview = ({ exercise: qa, title, data }: DrillTask) =>
    action.run(async () => {
      const hasStarted = await frame.startCalc([{ qa, title, data }])
      if (!hasStarted && screen?.active) toast('warning', '未知异常')
    })

  const publication = usePublication({
    action,
    sendTo: picker.sendTo,
    saveTasks: savedTasks.userTaskSave,
  })

  const chosen = pick(toRefs(picker), ['classId', 'studentList', 'student'])
  const { taken, isOut } = publication
  useTeacherStore().keepDraft(
    'publishWork',
    { currentSteps, workConfig, ...chosen, active, selectedTaskList, abacusConfig, taken },
    () => !isOut.value,
  )
  keepToDaysAhead()

  async function publish() {
    const flaw = findFlaw()
    if (flaw) return toast('warning', flaw)
    const isPublished = await publication.confirmPublish({
      workConfig: workConfig.value,
      target_student: { classId: picker.classId!, student: picker.student },
      selectedTaskList: selectedTaskList.value,
    })
    if (isPublished) currentSteps.value = 'layoutComplete'
  }

  function startAnew() {
    workConfig.value = initWorkConfig()
    selectedTaskList.value = []
    picker.clear()
    publication.forget()
    currentSteps.value = 'fillInformation'
  }

  return reactive({
    currentSteps,
    workConfig,
    picker,
    active,
    selectedTaskList,
    savedTasks,
    abacusConfig,
    frame,
    qaInfoRow,
    chooseQuestions,
    goTo,
    openTab,
    addTask,
    removeTask,
    lookThrough,
    renewQuestions: (row: SelectedTaskRow) => makeQuestions([row]),
    viewQaInfo,
    preview,
    publish,
    startAnew,
  })
}
