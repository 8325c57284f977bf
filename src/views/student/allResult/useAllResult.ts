import { computed, getCurrentScope, ref, shallowRef } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import * as api from '@/api/student'
import type { StudentHomeworkDetail } from '@/api/student/types'
import { useServerAction } from '@/components/page/useServerAction'
import { useStudentStore } from '@/store/student'
import { isPassRate } from '@/utils/results'
import { serverPicture } from '@/utils/serverPicture'
import { stepBack } from '@/utils/stepBack'
import { withSaves } from '../homework/ownSaves'
import { useHomeworkRun } from '../homework/useHomeworkRun'
import { useLateSaves } from '../parts/useLateSaves'
import type { SharePosterRecord } from './drawPoster'
import { figuresOf, reviewOf } from './figures'

/** The results of a homework: its figures, the review of its questions, and the poster. */
export function useAllResult() {
  const store = useStudentStore()
  const router = useRouter()
  const { params, query } = useRoute()
  const { ask } = useServerAction()
  const screen = getCurrentScope()
  const id = String(params.id)

  const pageType = ref<'main' | 'watchErrorQu' | 'share'>('main')
  /** The screen was opened to share: from the poster, the way back leads through the review. */
  const isOpenedToShare = ref(query.share === '1')
  /** None while it loads. */
  const loaded = shallowRef<StudentHomeworkDetail>()
  const saves = useLateSaves(() => store.unsentHomework)
  const dataList = computed(() => {
    const detail = loaded.value && withSaves(loaded.value, id, saves.late.value)
    return detail && { ...detail, ...figuresOf(detail) }
  })
  const review = computed(() => (dataList.value ? reviewOf(dataList.value) : []))
  const isVisibleShare = computed(() => isPassRate(dataList.value?.correctRate ?? ''))
  const poster = shallowRef<SharePosterRecord>()

  const getSubhomeworks = () =>
    ask(async () => {
      const { data } = await saves.whileLoading(() => api.getStudentHomework({ id }))
      loaded.value = data
    }, '获取作业内容失败，请稍后再试！')

  function backPrePage() {
    if (query.perPageName !== 'pastWork') return stepBack(router)
    return router.replace({ name: 'pastWork', state: { page: String(query.page || 1) } })
  }

  const loadPoster = () =>
    ask(async () => {
      await store.getUserInfo()
      const [{ data: practice }, { data: institution }] = await Promise.all([
        api.getUserData(),
        api.getPersonal(),
      ])
      const { userInfo, setting } = store.userInfo
      poster.value = {
        userName: userInfo?.name ?? '',
        pName: institution?.name ?? '',
        totalCount: practice.totalCount,
        radarData: dataList.value!.radarData,
        data: dataList.value!,
        qrcode: serverPicture(setting?.qrcode, ''),
      }
    }, '获取分享数据失败，请稍后再试！')

  async function handleShare() {
    if (await loadPoster()) pageType.value = 'share'
    isOpenedToShare.value = false
  }

  async function load() {
    const isLoaded = await getSubhomeworks()
    if (!isLoaded) {
      if (screen?.active) await backPrePage()
      return
    }
    if (!isOpenedToShare.value) return
    pageType.value = isVisibleShare.value ? 'share' : 'watchErrorQu'
    if (isVisibleShare.value) await loadPoster()
  }

  const homeworkRun = useHomeworkRun({
    async leave() {
      // The review of before must not show while the new figures are on their way.
      pageType.value = 'main'
      isOpenedToShare.value = false
      loaded.value = undefined
      await load()
    },
  })

  void load()

  return {
    pageType,
    isOpenedToShare,
    dataList,
    review,
    isVisibleShare,
    poster,
    handleShare,
    handleAllAgain: (onlyErrors: boolean) => homeworkRun.play(id, review.value, { onlyErrors }),
    backPrePage,
    homeworkRun,
  }
}
