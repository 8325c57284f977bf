import { computed, ref, shallowRef } from 'vue'
import * as api from '@/api/student'
import { useServerAction } from '@/components/page/useServerAction'
import { useStudentStore } from '@/store/student'
import { toast } from '@/utils/toast'
import { awardItems, type AwardItem } from './awards'

const PAGE_SIZE = 12

/** The figures and certificates of the student's own page, and what can be changed there. */
export function usePersonal() {
  const store = useStudentStore()
  /** One at a time. */
  const { lockUp, run, refresh } = useServerAction()

  const data = shallowRef({ loginDays: 0, totalCount: 0, totalTime: 0, totalAwardCount: 0 })
  const awards = shallowRef<AwardItem[]>([])
  const currentPageNum = ref(1)
  const list = computed(() => {
    const start = (currentPageNum.value - 1) * PAGE_SIZE
    return awards.value.slice(start, start + PAGE_SIZE)
  })

  const awardList = () =>
    refresh(async () => {
      const [given, achieved] = await Promise.all([
        api.getUserData(),
        api.awardList(),
        // Certificates bear the student's name.
        store.completeSignIn(),
      ])
      awards.value = awardItems(given.data, achieved.data)
      data.value = achieved.data
    }, '获取奖状数据失败，请稍后再试！')

  async function uploadFiles([file]: File[]) {
    const isReplaced = await run(async () => {
      const { data: upload } = await api.uploadFile({ file })
      await store.updateUserInfo({ key: 'avatar', value: upload.file_url })
    }, '上传文件失败，请稍后再试！')
    // Told also to a student who has left the page.
    if (isReplaced) setTimeout(() => toast('success', '已替换头像'), 1000)
  }

  const updateName = (name: string) =>
    run(() => store.updateUserInfo({ key: 'name', value: name }), '更新姓名失败，请稍后再试！')

  void awardList()

  return {
    lockUp,
    data,
    awards,
    currentPageNum,
    pagesize: PAGE_SIZE,
    list,
    uploadFiles,
    updateName,
  }
}
