import { isNil, omitBy } from 'es-toolkit'
import { computed, reactive, ref } from 'vue'
import type { CallOptions } from '@/api/accountCalls'
import { wholeTask } from '@/api/homeworkParts'
import type { SelectedTaskRow, UserTaskRecord } from '@/api/schoolTypes'
import * as api from '@/api/teacher'
import { useServerAction } from '@/components/page/useServerAction'
import { useAppStore } from '@/utils/host'
import { recordsOf } from '@/utils/recordsOf'
import { tellFailure } from '@/utils/tellFailure'
import { toast } from '@/utils/toast'
import { runChecked } from '../parts/runChecked'

/** A task that was published before. What the server knows of it goes out with it again. */
export type SavedTask = SelectedTaskRow & Omit<UserTaskRecord, 'content'>

const FAILED = '获取作业记录列表失败，请稍后再试！'
const PAGE_SIZE = 25
const LONGEST_TITLE = 15

const isBlank = (value: unknown) => isNil(value) || value === ''

/**
 * A record has a title of its own once its teacher has changed it. That no questions could be made for
 * the task once says nothing of today.
 */
const rowOf = ({ content, ...record }: UserTaskRecord): SavedTask => ({
  ...wholeTask(content),
  ...(omitBy(record, isBlank) as typeof record),
  is_lock: Boolean(Number(record.is_lock)),
  status: 'normal',
})

/** The tasks that a teacher has published before, page after page. */
export function useSavedTasks() {
  const store = useAppStore()
  const action = useServerAction()
  /** The saved tasks are shown, in place of the selected ones. */
  const visibleOptional = ref(false)
  const recordHomeworks = ref<SavedTask[]>([])
  /** `missing` stands where the list should go on. */
  const mConfig = reactive({ loading: false, finished: false, missing: '', currentPageNum: 0 })
  /** Counts the openings: a reply to an earlier one comes too late. */
  let openings = 0

  async function getUserTaskList(call?: CallOptions) {
    if (mConfig.loading || mConfig.finished) return
    mConfig.loading = true
    const opening = openings
    const page = mConfig.currentPageNum + 1
    try {
      const { list } = (await api.userTaskList({ page, limit: PAGE_SIZE }, call)).data
      if (opening !== openings) return
      recordHomeworks.value.push(...recordsOf(list.data).map(rowOf))
      mConfig.currentPageNum = page
      mConfig.missing = ''
      // A list without its total ends here.
      mConfig.finished = !(list.total > page * PAGE_SIZE)
    } catch (error) {
      if (opening !== openings) return
      mConfig.finished = true
      mConfig.missing = FAILED
      if (!call?.isQuiet) tellFailure(error, { text: FAILED })
    }
    mConfig.loading = false
  }

  /** What stands in place of a list without any. */
  const none = computed(() =>
    mConfig.finished && !recordHomeworks.value.length ? '还没有布置过作业' : '',
  )

  async function repeat() {
    mConfig.finished = false
    await getUserTaskList({ isQuiet: true })
  }

  /** Every opening begins with the first page. */
  function switchOptional() {
    openings += 1
    visibleOptional.value = !visibleOptional.value
    if (!visibleOptional.value) return
    recordHomeworks.value = []
    Object.assign(mConfig, { loading: false, finished: false, missing: '', currentPageNum: 0 })
    void getUserTaskList()
  }

  const lockTask = (row: SavedTask) =>
    action.run(async () => {
      await api.lockTask({ id: row.id })
      row.is_lock = !row.is_lock
    }, '操作失败，请稍后再试！')

  async function userTaskUpdate(row: SavedTask, entry: string) {
    const title = entry.trim()
    const isSaved = await runChecked(action, {
      flaw() {
        if (!title) return '标题不能为空'
        return title.length > LONGEST_TITLE && `标题长度不能超过${LONGEST_TITLE}个字`
      },
      act: () => api.userTaskUpdate({ title, id: row.id }),
      failText: '修改作业记录标题失败，请稍后再试！',
    })
    if (!isSaved) return false
    row.title = title
    toast('success', '修改成功')
    return true
  }

  /** Saves each task as a new one, until one is refused. Nobody waits for it. */
  async function userTaskSave(rows: readonly SelectedTaskRow[]) {
    const { token } = store
    let left = rows.length
    try {
      for (const content of rows) {
        await api.userTaskSave({ content })
        left -= 1
        if (store.token !== token) return
      }
    } catch {
      if (store.token !== token) return
      toast('error', `保存作业记录失败，有${left}条数据未保存，请稍后再试！`)
    }
  }

  return {
    visibleOptional,
    recordHomeworks,
    mConfig,
    none,
    getUserTaskList,
    repeat,
    switchOptional,
    lockTask,
    userTaskUpdate,
    userTaskSave,
  }
}
