import { watch } from 'vue'
import { useRouter } from 'vue-router'
import type { RecycleInfo } from '@/api/competition/types'
import { useCompetitionStore } from '@/store/competition'
import { sameId } from '@/store/competition/paper'
import { isPlanned, scheduleOf, speaksOf } from '@/store/competition/schedule'
import type { CompetitionStatus } from '@/store/competition/status'
import { isEndComp } from '@/utils/endStages'
import { stepBack } from '@/utils/stepBack'

/** Whether the organisers have moved on from what the record names. */
export function isPast(record: CompetitionStatus, poll: RecycleInfo) {
  if (!sameId(scheduleOf(record, poll), record.scheduleId)) return true
  if (!speaksOf(poll, record.scheduleId)) return false
  const { stage, resultPublished } = poll.consoleInfo ?? {}
  return (isEndComp(stage) && Boolean(resultPublished)) || isPlanned(poll)
}

/** Leaves the play screen: by hand, or when the organisers have moved on. */
export function useWayOut() {
  const store = useCompetitionStore()
  const router = useRouter()

  const leave = () => stepBack(router, '/competition/info')

  watch(
    () => store.recycleInfo,
    (poll) => poll && isPast(store.competitionStatus, poll) && leave(),
  )

  return { leave }
}
