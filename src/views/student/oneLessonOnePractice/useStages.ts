import { ref, shallowRef } from 'vue'
import * as api from '@/api/student'
import type { ThroughStage } from '@/api/student/types'
import { useBusyOverlay } from '@/components/page/useBusyOverlay'
import { useServerAction } from '@/components/page/useServerAction'
import { usePracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import { useDrillStart } from '@/drills/useDrillStart'
import type { CalcStatisticalRow } from '@/questions/types/calcStatisticalRow'
import type { SavedExercise } from '@/questions/types/savedExercise'
import { useStudentStore } from '@/store/student'
import { toast } from '@/utils/toast'
import { readCourse, type SubStage } from './course'

/** The course of stages, the one that is open, and the practice of its sub-stages. */
export function useStages() {
  const store = useStudentStore()
  const whileBusy = useBusyOverlay()
  const { lockUp, refresh: update } = useServerAction()

  const stages = shallowRef<ThroughStage[]>([])
  const selected = shallowRef<ThroughStage>()
  const pageType = ref<'oneLevel' | 'twoLevel'>('oneLevel')

  /** The course lacks a run that has ended. */
  let lacksRun = false

  const load = () =>
    update(async () => {
      await store.sendWaitingSaves()
      const isWaiting = store.hasWaitingStage()
      const { list } = (await api.studentThrough()).data
      stages.value = readCourse(list.data ?? [])
      lacksRun = isWaiting
      const id = selected.value?.id
      selected.value = stages.value.find((stage) => stage.id === id) ?? selected.value
    }, '获取心算闯关列表失败，请稍后再试！')

  /** The child is back at the sub-stages. */
  async function refresh() {
    if (lacksRun) await load()
  }

  let played: SubStage | undefined

  async function save(rows: readonly CalcStatisticalRow[]) {
    if (!played) return
    lacksRun = true
    const { through_id, id } = played
    try {
      await whileBusy(() => store.submitThroughHomework(through_id, id, rows))
    } catch (error) {
      console.error('The run of a sub-stage waits:', String(error))
      toast('error', '提交用户数据失败!')
    }
  }

  const frame = usePracticeFrame({ beforeEnd: save, leave: refresh })
  const { startSaved } = useDrillStart(frame)

  async function start(subStage: SubStage) {
    if (lockUp.value) return
    const tasks = subStage.taskitem.filter(({ mode }) => mode !== 'kszy')
    if (tasks.length === 0) return toast('warning', '该关卡暂无可练习的题目')
    const hasStarted = await startSaved(...tasks.map(({ data }) => data as SavedExercise))
    // A press beside the one that starts must not change whose run is saved.
    if (hasStarted) played = subStage
  }

  function open(stage: ThroughStage) {
    selected.value = stage
    pageType.value = 'twoLevel'
    void refresh()
  }

  void load()

  return {
    frame,
    stages,
    selected,
    pageType,
    open,
    close: () => void (pageType.value = 'oneLevel'),
    start,
  }
}
