import { useTimeoutFn } from '@vueuse/core'
import { onScopeDispose } from 'vue'
import { useI18n } from 'vue-i18n'
import { onBeforeRouteUpdate, useRoute } from 'vue-router'
import { getEventQuestions } from '@/api/competition'
import type { Question } from '@/api/competition/types'
import { usePracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import { useCompetitionStore } from '@/store/competition'
import { sameId } from '@/store/competition/paper'
import { questionCovert } from '@/utils/exercise/questionCovert'
import { reloadPage } from '@/utils/page'
import { tellFailure } from '@/utils/tellFailure'
import { toast } from '@/utils/toast'

const START_DELAY = 1000
/** Minutes of a day: no preview runs out of time. */
const DAY = 24 * 60

/**
 * The questions of one round of an event, as its contestants get them. The link's token serves this
 * page alone, and nothing that is done here reaches the server or the contestant's records.
 */
export function usePreview() {
  const store = useCompetitionStore()
  const { t } = useI18n()
  const { query } = useRoute()
  const textOf = (name: string) => [query[name]].flat()[0] ?? undefined

  // Another link in the same window changes nothing but the address.
  onBeforeRouteUpdate(reloadPage)

  const frame = usePracticeFrame()
  onScopeDispose(store.startPreview())
  store.SET_COMPETITIONNAME(textOf('simpleName') ?? '')

  async function start(rows: Question[]) {
    const { array, totalQuNumber } = questionCovert(rows)
    store.SET_TOTALQUNUMBER(totalQuNumber)
    store.SET_CURRENTQUNUMBER(1)
    store.SET_REMAIN_DURATION(DAY)
    store.SET_GAMETIME(0)
    await frame.startCalc(array, { autoPlay: true })
  }
  const beginning = useTimeoutFn(start, START_DELAY, { immediate: false })

  let isHere = true
  onScopeDispose(() => {
    isHere = false
  })

  async function getQuestions() {
    const event = { eventId: textOf('eventId'), competitionType: textOf('competitionType') }
    const { body } = await getEventQuestions(
      { pageNum: 1, pageSize: 9999999, ...event },
      textOf('token') ?? '',
    )
    const rows = (body.data ?? []).filter(({ round }) => sameId(round, textOf('round')))
    if (!isHere) return
    if (rows.length > 0) beginning.start(rows)
    else toast('warning', t('info.error_1'))
  }
  getQuestions().catch(tellFailure)

  return { frame }
}
