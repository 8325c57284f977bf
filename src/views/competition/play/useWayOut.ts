import { watch } from 'vue'
import { useRouter } from 'vue-router'
import type { RecycleInfo } from '@/api/competition/types'
import { useCompetitionStore } from '@/store/competition'
import { sameId } from '@/store/competition/paper'
import { isPlanned, scheduleOf, speaksOf } from '@/store/competition/schedule'
import { isEndComp } from '@/utils/endStages'
import { stepBack } from '@/utils/stepBack'

/** Leaves the play screen: by hand, or when the organisers have moved on. */
export function useWayOut() {
  const store = useCompetitionStore()
  const router = useRouter()

  const leave = () => stepBack(router, '/competition/info')

  function isPast(poll: RecycleInfo) {
    const { competitionStatus: record } = store
    if (!sameId(scheduleOf(record, poll), record.scheduleId)) return true
    if (!speaksOf(poll, record.scheduleId)) return false
    const { stage, resultPublished } = poll.consoleInfo ?? {}
    return (isEndComp(stage) && resultPublished) || isPlanned(poll)
  }

  watch(
    () => store.recycleInfo,
    (poll) => poll && isPast(poll) && leave(),
  )

  return { leave }
}
