import { onScopeDispose } from 'vue'
import { useI18n } from 'vue-i18n'
import { onBeforeRouteUpdate, useRoute } from 'vue-router'
import { getEventQuestions } from '@/api/competition'
import type { Question } from '@/api/competition/types'
import { useBeginning } from '@/components/practice/frame/useBeginning'
import { usePracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import { useCompetitionStore } from '@/store/competition'
import { sameId } from '@/store/competition/paper'
import { questionCovert } from '@/questions/converters/questionCovert'
import { readRows } from '@/questions/converters/readRows'
import { reloadPage } from '@/utils/page'
import { tellFailure } from '@/utils/tellFailure'
import { toast } from '@/utils/toast'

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

  let rows: Question[] = []
  const { isStuck, beginSoon } = useBeginning(() => {
    const { array, totalQuNumber } = questionCovert(rows)
    store.SET_TOTALQUNUMBER(totalQuNumber)
    store.SET_CURRENTQUNUMBER(1)
    store.SET_REMAIN_DURATION(DAY)
    store.SET_GAMETIME(0)
    return frame.startCalc(array, { autoPlay: true })
  })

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
    rows = readRows(body.data).filter(
      ({ round, isBroken }) => !isBroken && sameId(round, textOf('round')),
    )
    if (!isHere) return
    if (rows.length > 0) beginSoon()
    else toast('warning', t('info.error_1'))
  }
  getQuestions().catch(tellFailure)

  return { frame, isStuck }
}
