/*
 * Loads the figures and certificates as soon as it is called, cuts the certificates into pages,
 * and saves a new picture or name. The load and both changes share one `action`, whose lock is
 * handed on to the page. The loaded refs are filled in the function that the load returns, after
 * its last request has been answered.
 */
import { computed, ref, shallowRef } from 'vue'
import * as api from '@/api/student'
import { useListLoad } from '@/components/page/useListLoad'
import { useServerAction } from '@/components/page/useServerAction'
import { useStudentStore } from '@/store/student'
import { ServerFailure } from '@/utils/serverFailure'
import { toast } from '@/utils/toast'
import { awardItems, type AwardItem } from './awards'

const PAGE_SIZE = 12

/** The figures and certificates of the student's own page, and what can be changed there. */
export function usePersonal() {
  const store = useStudentStore()
  /** One at a time. */
  const action = useServerAction()
  const { lockUp, run } = action

  const data = shallowRef({ loginDays: 0, totalCount: 0, totalTime: 0, totalAwardCount: 0 })
  const awards = shallowRef<AwardItem[]>([])
  const currentPageNum = ref(1)
  // Pages count from 1, so page 2 starts at index 12. With 13 certificates the slice there holds
  // just one.
  const list = computed(() => {
    const start = (currentPageNum.value - 1) * PAGE_SIZE
    return awards.value.slice(start, start + PAGE_SIZE)
  })

  const { load, missing, repeat } = useListLoad({
    failText: '获取奖状数据失败，请稍后再试！',
    isEmpty: () => awards.value.length === 0,
    action,
  })

  async function uploadFiles([file]: File[]) {
    // Held from before the upload, to be compared once the file has arrived; read only then, it
    // could be the next student's already.
    const { token } = store
    const isReplaced = await run(async () => {
      const { data: upload } = await api.uploadFile({ file })
      // The next student keeps their own.
      if (store.token !== token) throw new ServerFailure('', { told: true })
      await store.updateUserInfo({ key: 'avatar', value: upload.file_url })
    }, '上传文件失败，请稍后再试！')
    // Told also to a student who has left the page.
    if (isReplaced) setTimeout(() => toast('success', '已替换头像'), 1000)
  }

  const updateName = (name: string) =>
    run(() => store.updateUserInfo({ key: 'name', value: name }), '更新姓名失败，请稍后再试！')

  void load(async (call) => {
    const [given, achieved] = await Promise.all([api.getUserData(call), api.awardList(call)])
    // Certificates bear the student's name.
    await store.completeSignIn()
    const items = awardItems(given.data, achieved.data)
    // A load that fails earlier leaves both refs untouched, so figures and certificates stem from
    // the same load.
    return () => {
      awards.value = items
      data.value = achieved.data
    }
  })

  return {
    lockUp,
    data,
    awards,
    currentPageNum,
    pagesize: PAGE_SIZE,
    list,
    missing,
    repeat,
    uploadFiles,
    updateName,
  }
}
