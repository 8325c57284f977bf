import { cloneDeep, difference, range } from 'es-toolkit'
import { getCurrentScope, toRaw, type Ref } from 'vue'
import type { AddTaskPayload, SelectedTaskRow } from '@/api/schoolTypes'
import type { useServerAction } from '@/components/page/useServerAction'
import { isSending } from '@/store/teacher/drafts'
import { useAppStore } from '@/utils/host'
import { ServerFailure } from '@/utils/serverFailure'
import { toast } from '@/utils/toast'
import { createRenewal } from './renewal'
import type { Homework, SentDays } from './useSentDays'

const FAILED = '发布失败，请稍后再试！'
const UNSURE = '还不能确认上次发布到哪一天，请稍后再试！'
const IS_SENDING = '另一份作业还在发布，请稍后再试！'
const IS_ELSEWHERE = '这份作业已在别处继续，请重新打开“发布作业”'

interface Options {
  action: ReturnType<typeof useServerAction>
  homework: Readonly<Ref<Homework>>
  sentDays: SentDays
  /** Sends a homework to its students. */
  sendTo: (send: () => Promise<unknown>) => Promise<void>
  /** Keeps the published tasks for the next time. */
  saveTasks: (rows: readonly SelectedTaskRow[]) => Promise<unknown>
}

/** Publishes what was looked through, one homework for each day that is left. */
export function usePublication({ action, homework, sentDays, sendTo, saveTasks }: Options) {
  const store = useAppStore()
  const screen = getCurrentScope()
  const { draft, sent, left, usedTasks } = sentDays

  async function sendDays(checkUser: () => void) {
    const { workConfig, target_student, selectedTaskList } = homework.value
    const { title, arrange_week } = workConfig
    const rows = cloneDeep(toRaw(selectedTaskList))
    const renew = createRenewal(checkUser)
    for (const { student, ...period } of left.value) {
      // What was looked through goes out once; every other day gets new questions.
      const used = usedTasks()
      await renew(rows.filter((_, place) => used.includes(place)))
      checkUser()
      if (!draft.save()) throw new Error(IS_ELSEWHERE)
      const payload: AddTaskPayload = {
        title,
        target_student: { ...target_student, student },
        ...period,
        ruls: 'once',
        arrange_week,
        selected_task_list: cloneDeep(rows),
      }
      const tasks = difference(range(rows.length), used)
      await sendTo(() => sentDays.post(payload, tasks))
    }
  }

  /** All days are out. */
  function finish() {
    toast('success', '发布成功')
    void saveTasks(homework.value.selectedTaskList)
  }

  /** Resolves with whether all days are out. It runs to its end when the screen is left. */
  const confirmPublish = () =>
    action.run(async () => {
      const { token } = store
      /** Nothing goes out in the name of whoever has signed in meanwhile, who hears nothing of it. */
      function checkUser() {
        if (store.token !== token) throw new ServerFailure('The teacher has left', { told: true })
      }
      if (draft.others().some(isSending)) throw new Error(IS_SENDING)
      if (!draft.save()) throw new Error(IS_ELSEWHERE)
      try {
        await draft.whileSending(
          async () => {
            await sentDays.settle().catch(() => {
              checkUser()
              throw new Error(UNSURE)
            })
            await sendDays(checkUser)
          },
          () => left.value.length,
        )
      } catch (error) {
        // Whoever reads here that nothing is out gives the form up by leaving, but not by a sign-out.
        if (sent.value.length === 0 && screen?.active && store.token === token) draft.drop()
        else draft.save()
        checkUser()
        throw error
      }
      sentDays.forget()
      checkUser()
      finish()
    }, FAILED)

  return { finish, confirmPublish }
}
