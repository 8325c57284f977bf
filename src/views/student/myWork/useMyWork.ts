import { useDocumentVisibility, useOnline } from '@vueuse/core'
import { computed, getCurrentScope, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import type { CallOptions } from '@/api/accountCalls'
import type { Id, SubHomework } from '@/api/schoolTypes'
import * as api from '@/api/student'
import type { StudentHomeworkDetail } from '@/api/student/types'
import { usePagedList } from '@/components/page/usePagedList'
import { useServerAction } from '@/components/page/useServerAction'
import type { CalcStatisticalRow } from '@/questions/types/calcStatisticalRow'
import { useStudentStore } from '@/store/student'
import { toast } from '@/utils/toast'
import { isComplete, withDone, withSaves } from '../homework/ownSaves'
import { isOral, playable } from '../homework/tasks'
import { useHomeworkRun } from '../homework/useHomeworkRun'
import { refreshUser } from '../parts/refreshUser'
import { tellUnsaved } from '../parts/tellUnsaved'
import { useLateSaves } from '../parts/useLateSaves'

/** Work away from the app counts as one right answer. */
const ORAL: CalcStatisticalRow = {
  duration: 0,
  correct_count: 1,
  incorrect_count: 0,
  student_homework_content: { userAnswers: [], userAnswers1: [] },
}

/** The list of present homework, and the parts of the one that is open. */
export function useMyWork() {
  const store = useStudentStore()
  const router = useRouter()
  const { params, query } = useRoute()
  const { run, ask } = useServerAction()
  const screen = getCurrentScope()

  /** It was opened with its list, not with a past homework. */
  const hasList = !params.id
  const pageType = ref<'myWork' | 'workInfo'>('myWork')
  const listSaves = useLateSaves(() => store.unsentHomework)
  const list = usePagedList({
    limit: 3,
    load: (wanted, call) =>
      listSaves.whileLoading(
        async () => (await api.getStudentHomeworks({ expired: 0, ...wanted }, call)).data.list,
      ),
    failText: '获取我的作业失败，请稍后再试！',
    noneText: '现在没有作业哦 ~',
  })
  const rows = computed(() => withDone(list.rows.value, listSaves.late.value))

  const homeworkId = ref<Id>('')
  const loaded = shallowRef<StudentHomeworkDetail>()
  const saves = useLateSaves(() => store.unsentHomework)
  const detail = computed(
    () => loaded.value && withSaves(loaded.value, homeworkId.value, saves.late.value),
  )
  const currentPageNum = ref(1)
  /** The latest request for a homework. It takes the place of the one before. */
  let asking = new AbortController()
  async function loadWork(id: Id, call?: CallOptions) {
    asking.abort()
    asking = new AbortController()
    const options = { ...call, signal: asking.signal }
    const { data } = await saves.whileLoading(() => api.getStudentHomework({ id }, options))
    loaded.value = data
    homeworkId.value = id
  }
  /** Before a run: the server might answer that the sign-in has expired, and the run would be lost. */
  const askNoMore = () => asking.abort()
  onScopeDispose(askNoMore)

  async function openWork(id: Id) {
    const isLoaded = await ask(() => loadWork(id), '获取我的作业详情失败，请稍后再试！')
    if (!isLoaded) return false
    currentPageNum.value = 1
    pageType.value = 'workInfo'
    return true
  }

  const homeworkRun = useHomeworkRun({
    completes: (parts) => detail.value !== undefined && isComplete(detail.value, parts),
    // All that the run has changed shows already.
    async leave() {
      loadWork(homeworkId.value, { isQuiet: true }).catch((error) => {
        console.error('The homework is still that of before the run:', String(error))
      })
    },
  })

  /** The oral part whose text is open. */
  const dictateData = shallowRef<SubHomework>()
  const visibleDictateDialog = ref(false)

  function start(part: SubHomework) {
    if (!isOral(part.homework_content)) {
      askNoMore()
      return homeworkRun.play(homeworkId.value, playable(part))
    }
    dictateData.value = part
    visibleDictateDialog.value = true
  }

  const submitDictateHomework = () =>
    run(async () => {
      const id = String(dictateData.value!.id)
      const completes = isComplete(detail.value!, [id])
      const { isSaved } = await store.submitHomework(
        homeworkId.value,
        [{ id, row: ORAL }],
        completes,
      )
      visibleDictateDialog.value = false
      if (!isSaved) tellUnsaved()
    })

  const leaveToPastWork = () =>
    router.replace({ name: 'pastWork', state: { page: String(query.page || 1) } })

  function closeWork() {
    if (!hasList) return leaveToPastWork()
    pageType.value = 'myWork'
    return list.reload()
  }

  async function open() {
    if (hasList) return list.turnTo(1)
    const isOpen = await openWork(String(params.id))
    if (isOpen || !screen?.active) return
    toast('warning', '未知异常')
    await leaveToPastWork()
  }
  void open()

  // The tablet may have been put away for a night. Its network can come back later than its screen.
  const sight = useDocumentVisibility()
  const isOnline = useOnline()
  watch(
    () => sight.value === 'visible' && isOnline.value,
    (isBack) => {
      if (isBack && hasList && pageType.value === 'myWork') void list.repeat()
    },
  )

  // Only the expiry line needs it.
  refreshUser()

  return {
    hasList,
    pageType,
    list: { ...list, rows, isOutdated: listSaves.isOutdated },
    detail,
    currentPageNum,
    openWork,
    closeWork,
    homeworkRun,
    start,
    dictateData,
    visibleDictateDialog,
    submitDictateHomework,
  }
}
