import { cloneDeep } from 'es-toolkit'
import { ref, toRaw } from 'vue'
import type { AddTaskPayload, SelectedTaskRow } from '@/api/schoolTypes'
import { addTask } from '@/api/teacher'
import type { useServerAction } from '@/components/page/useServerAction'
import { useAppStore } from '@/utils/host'
import { tellFailure } from '@/utils/tellFailure'
import { toast } from '@/utils/toast'
import { gQa } from './gQa'
import { publishingDays, type WorkConfig } from './publishingDays'

/** How many days are published at the most. */
export const MOST_DAYS = 14

const FAILED = '发布失败，请稍后再试！'

interface Homework {
  workConfig: WorkConfig
  target_student: AddTaskPayload['target_student']
  selectedTaskList: SelectedTaskRow[]
}

interface Options {
  action: ReturnType<typeof useServerAction>
  /** Sends a homework to its students. */
  sendTo: (send: () => Promise<unknown>) => Promise<void>
  /** Keeps the published tasks for the next time. */
  saveTasks: (rows: readonly SelectedTaskRow[]) => Promise<unknown>
}

/** Publishes what was looked through, one homework for each day. */
export function usePublication({ action, sendTo, saveTasks }: Options) {
  const store = useAppStore()
  /** Days that the server has taken. Pressed again after a failure, only the others go out. */
  const taken = ref<string[]>([])
  /** The server has taken them all. */
  const isOut = ref(false)

  /** The first day has the questions that were looked through, every other one new ones. */
  async function createTask({ workConfig, target_student, selectedTaskList }: Homework) {
    const { title, arrange_week } = workConfig
    const rows = cloneDeep(toRaw(selectedTaskList))
    const payloads: AddTaskPayload[] = []
    for (const day of publishingDays(workConfig).slice(0, MOST_DAYS)) {
      if (taken.value.includes(day.start_time)) continue
      // A task that gets none repeats those of the day before.
      const isFirst = taken.value.length + payloads.length === 0
      if (!isFirst) for (const row of rows) await gQa(row).catch(tellFailure)
      payloads.push({
        title,
        target_student,
        ...day,
        ruls: 'once',
        arrange_week,
        selected_task_list: cloneDeep(rows),
      })
    }
    return payloads
  }

  /** Resolves with whether all days are out. It runs to its end when the screen is left. */
  const confirmPublish = (homework: Homework) =>
    action.run(async () => {
      const { token } = store
      for (const payload of await createTask(homework)) {
        // Nothing goes out in the name of whoever has signed in meanwhile.
        if (store.token !== token) throw new Error(FAILED)
        await sendTo(() => addTask(payload))
        taken.value.push(payload.start_time)
      }
      isOut.value = true
      await saveTasks(homework.selectedTaskList)
      toast('success', '发布成功')
    }, FAILED)

  /** For another homework, or other questions. */
  function forget() {
    taken.value = []
    isOut.value = false
  }

  return { taken, isOut, confirmPublish, forget }
}
