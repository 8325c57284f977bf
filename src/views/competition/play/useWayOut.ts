import { watch } from 'vue'
import { useRouter } from 'vue-router'
import type { RecycleInfo } from '@/api/competition/types'
import { useCompetitionStore } from '@/store/competition'
import { sameId } from '@/store/competition/paper'
import { isEndComp } from '@/utils/exercise/endStages'

/** Leaves the play screen: by hand, or when the organisers have moved on. */
export function useWayOut() {
  const store = useCompetitionStore()
  const router = useRouter()

  /** One step back. A page that was opened here has none. */
  function leave() {
    if (router.options.history.state.back) router.back()
    else void router.replace('/competition/info')
  }

  function isPast({ competitionStarted, consoleInfo }: RecycleInfo) {
    const { scheduleId } = store.competitionStatus
    const { stage, resultPublished, description } = consoleInfo ?? {}
    const isElsewhere = description && !sameId(description.id, scheduleId)
    const isCalledOff = competitionStarted === false && scheduleId !== ''
    return (isEndComp(stage) && resultPublished) || isElsewhere || isCalledOff
  }

  watch(
    () => store.recycleInfo,
    (poll) => poll && isPast(poll) && leave(),
  )

  return { leave }
}
