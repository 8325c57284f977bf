/*
 * Loads the course, lays over it the runs that the server may not know yet, and starts the
 * practice of a sub-stage. The course and the late runs flow into the computed stages, and the
 * open stage is looked up in those. start and save share one variable: start notes which sub-stage
 * is played, and save stores the rows of the run under it.
 */
import { computed, ref, shallowRef } from 'vue'
import type { Id } from '@/api/schoolTypes'
import * as api from '@/api/student'
import type { ThroughStage } from '@/api/student/types'
import { useBusyOverlay } from '@/components/page/useBusyOverlay'
import { useListLoad } from '@/components/page/useListLoad'
import { useServerAction } from '@/components/page/useServerAction'
import { usePracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import { useDrillStart } from '@/drills/useDrillStart'
import type { SavedExercise } from '@/questions/savedExercise'
import type { CalcStatisticalRow } from '@/questions/types/calcStatisticalRow'
import { useStudentStore } from '@/store/student'
import { toast } from '@/utils/toast'
import { tellUnsaved } from '../parts/tellUnsaved'
import { useLateSaves } from '../parts/useLateSaves'
import { readCourse, withRuns, type SubStage } from './course'

/** The course of stages, the one that is open, and the practice of its sub-stages. */
export function useStages() {
  const store = useStudentStore()
  const whileBusy = useBusyOverlay()
  const action = useServerAction()

  const course = shallowRef<ThroughStage[]>([])
  const { late, whileLoading } = useLateSaves(() => store.unsentStages)
  // The late runs have no stars of their own; they are worked out from the ranges, so this is
  // computed anew when those arrive.
  const stages = computed(() => withRuns(course.value, late.value, store.starRanges))
  const selectedId = ref<Id>()
  // Keeping the id instead of the stage lets the open one show new results as soon as stages
  // changes.
  const selected = computed(() => stages.value.find(({ id }) => id === selectedId.value))
  const pageType = ref<'oneLevel' | 'twoLevel'>('oneLevel')

  const list = useListLoad({
    failText: '获取心算闯关列表失败，请稍后再试！',
    noneText: '还没有关卡',
    isEmpty: () => course.value.length === 0,
    action,
  })

  // Set once a practice has started, and read when it ends.
  let played: SubStage | undefined

  async function save(rows: readonly CalcStatisticalRow[]) {
    if (!played) return
    const { through_id, id } = played
    try {
      // A failure stops here: it is logged and the student is told, but the frame's end is not
      // rejected.
      await whileBusy(() => store.submitThroughHomework(through_id, id, rows))
    } catch (error) {
      console.error('The run of a sub-stage waits:', String(error))
      tellUnsaved()
    }
  }

  const frame = usePracticeFrame({ beforeEnd: save })
  const { startSaved } = useDrillStart(frame)

  async function start(subStage: SubStage) {
    if (action.lockUp.value) return
    // Oral tasks can't be played here. Of one oral and two other tasks, the two are started; if
    // all are oral, a warning shows instead.
    const tasks = subStage.taskitem.filter(({ mode }) => mode !== 'kszy')
    if (tasks.length === 0) return toast('warning', '该关卡暂无可练习的题目')
    const hasStarted = await startSaved(...tasks.map(({ data }) => data as SavedExercise))
    // A press beside the one that starts must not change whose run is saved.
    if (hasStarted) played = subStage
  }

  function open(stage: ThroughStage) {
    selectedId.value = stage.id
    pageType.value = 'twoLevel'
  }

  // The reply is put to use in the returned function, which leaves it to useListLoad when the
  // course is replaced.
  void list.load(async (call) => {
    const { data } = await whileLoading(() => api.studentThrough(call))
    return () => {
      // A missing list becomes an empty course, for which isEmpty holds.
      course.value = readCourse(data.list.data ?? [])
    }
  })
  // Nothing waits for the ranges: the course can show without them, and a failure is only logged.
  store.loadStarRanges().catch((error) => console.error('Stars cannot be told:', String(error)))

  return {
    frame,
    stages,
    missing: list.missing,
    none: list.none,
    repeat: list.repeat,
    selected,
    pageType,
    open,
    // The selected id stays; only the page changes back.
    close: () => void (pageType.value = 'oneLevel'),
    start,
  }
}
