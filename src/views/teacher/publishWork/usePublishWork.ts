/*
 * Holds the state of the whole way from an empty form to a published homework and decides when a
 * step may be passed. Form, student picker and chosen tasks feed the computed `homework`, which
 * `useSentDays` and `usePublication` read, so a change in any of them reaches the next attempt to
 * publish. The form is checked when the first step is left and again on publishing. An unfinished
 * form of an earlier visit is looked for during setup, once everything it may fill or clear
 * exists.
 */
import { pick } from 'es-toolkit'
import { computed, reactive, ref, shallowRef, toRefs } from 'vue'
import type { DrillTask } from '@/api/schoolTypes'
import { useServerAction } from '@/components/page/useServerAction'
import { usePracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import { toast } from '@/utils/toast'
import type { QaInfoRow } from '../review/qaInfoRow'
import { useStudentPicker } from '../studentPicker/useStudentPicker'
import {
  daysAhead,
  initWorkConfig,
  isOver,
  lastDayOf,
  MOST_DAYS,
  publishingDays,
} from './publishingDays'
import { useChosenTasks } from './useChosenTasks'
import { useLeftoverWork } from './useLeftoverWork'
import { usePublication } from './usePublication'
import { useSavedTasks } from './useSavedTasks'
import { useSentDays, type Homework } from './useSentDays'

export type Step = 'fillInformation' | 'choiceQuestion' | 'preview' | 'layoutComplete'

export type PublishWork = ReturnType<typeof usePublishWork>

/** A homework on its way to the students: its form, its tasks, its abacus style. */
export function usePublishWork() {
  const action = useServerAction()

  const currentSteps = ref<Step>('fillInformation')
  const workConfig = ref(initWorkConfig())
  const picker = useStudentPicker({ action, failText: '获取学生列表失败，请稍后再试！' })
  void picker.getClassLists().then(() => picker.retry(false))

  /** Place of the open tab of the second step. */
  const active = ref(0)
  const tasks = useChosenTasks()
  const { selectedTaskList, abacusConfig } = tasks
  const savedTasks = useSavedTasks()

  const frame = usePracticeFrame()
  /** The question that is open. */
  const qaInfoRow = shallowRef<QaInfoRow>()

  /** The form may be as old as yesterday. */
  function keepToDaysAhead() {
    Object.assign(workConfig.value, daysAhead(workConfig.value))
  }

  /** What keeps the first step from being passed. */
  function findFlaw(): string | undefined {
    // The past days go first, since they can take the last ticked weekday with them: of Monday to
    // Wednesday with Monday ticked, nothing is left on Tuesday.
    keepToDaysAhead()
    const { title, ruls, arrange_week } = workConfig.value
    if (!title) return '请输入作业标题 '
    if (picker.classId === undefined) return '请选择班级'
    if (picker.student.length === 0) return '请选勾选学生'
    if (ruls !== 'weekly') return undefined
    if (arrange_week.length === 0) return '请勾选指定日期'
    return publishingDays(workConfig.value).length === 0 ? '当前指定日期未在时间范围内' : undefined
  }

  function chooseQuestions() {
    workConfig.value.title = workConfig.value.title.trim()
    const flaw = findFlaw()
    if (flaw) return toast('warning', flaw)
    // This only warns; the range is cut in `publish`.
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

  function goTo(step: Step) {
    currentSteps.value = step
  }

  function openTab(place: number) {
    active.value = place
  }

  async function lookThrough() {
    if (selectedTaskList.value.length === 0) {
      return toast('warning', '请先添加作业，才可进行下一步')
    }
    // The watcher sees changes of the style alone, so a task added since the last change doesn't
    // have it yet.
    tasks.updateAbacusStyles()
    // If questions can't be made, the user stays on this step.
    if (!(await tasks.makeQuestions(selectedTaskList.value))) return
    sentDays.renew()
    currentSteps.value = 'preview'
  }

  async function renewQuestions(place: number) {
    if (await tasks.makeQuestions([selectedTaskList.value[place]])) sentDays.renew(place)
  }

  function viewQaInfo(row?: QaInfoRow) {
    qaInfoRow.value = row
  }

  const preview = ({ exercise: qa, title, data }: DrillTask) =>
    action.ask(async (leaving) => {
      const hasStarted = await frame.startCalc([{ qa, title, data }], { leaving })
      // Leaving before the start is no failure and needs no message.
      if (!hasStarted && !leaving.aborted) toast('warning', '未知异常')
    })

  // Until a class is chosen, `classId` is undefined in spite of the `!`. Publishing is safe from
  // that because `findFlaw` comes first.
  const homework = computed((): Homework => ({
    workConfig: workConfig.value,
    target_student: { classId: picker.classId!, student: picker.student },
    selectedTaskList: selectedTaskList.value,
  }))
  // `toRefs` has to come before `pick`: picking from the picker itself would copy its present
  // values and lose the link to it.
  const chosen = pick(toRefs(picker), ['classId', 'studentList', 'student'])
  const sentDays = useSentDays({
    homework,
    fields: { currentSteps, workConfig, ...chosen, active, selectedTaskList, abacusConfig },
    // The days don't count, since an untouched form has them too.
    isUnfinished: () =>
      currentSteps.value !== 'layoutComplete' &&
      Boolean(workConfig.value.title || picker.student.length || selectedTaskList.value.length),
  })
  const publication = usePublication({
    action,
    homework,
    sentDays,
    sendTo: picker.sendTo,
    saveTasks: savedTasks.userTaskSave,
  })

  async function publish() {
    // This has to come before `findFlaw`, which moves past days on without a word; the homework
    // would then go out on days that nobody chose.
    if (isOver(workConfig.value)) {
      keepToDaysAhead()
      currentSteps.value = 'fillInformation'
      return toast('warning', '作业日期已过，请重新选择')
    }
    const flaw = findFlaw()
    if (flaw) return toast('warning', flaw)
    // Cuts the range to the fourteenth homework before `homework` is read: daily from 6 to 26 May
    // gives 21, so the end becomes 19 May. A range published as one homework keeps its end.
    workConfig.value.end_time = lastDayOf(workConfig.value)
    if (await publication.confirmPublish()) currentSteps.value = 'layoutComplete'
  }

  // The open tab isn't reset here, as `chooseQuestions` does that; the abacus style stays.
  function startAnew() {
    sentDays.forget()
    workConfig.value = initWorkConfig()
    selectedTaskList.value = []
    picker.clear()
    currentSteps.value = 'fillInformation'
  }

  // It starts looking at once, so `sentDays` and all that `startAnew` touches must be set up
  // above.
  const leftover = useLeftoverWork({ workConfig, sentDays, finish: publication.finish, startAnew })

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
    leftover,
    chooseQuestions,
    goTo,
    openTab,
    addTask: tasks.addTask,
    removeTask: tasks.removeTask,
    lookThrough,
    renewQuestions,
    viewQaInfo,
    preview,
    publish,
    startAnew,
  })
}
