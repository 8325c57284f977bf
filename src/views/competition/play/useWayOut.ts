import { watch } from 'vue'
import { useRouter } from 'vue-router'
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

  watch(
    () => store.recycleInfo?.consoleInfo,
    (console) => {
      if (!console) return
      const { stage, resultPublished, description } = console
      const isOver = isEndComp(stage) && resultPublished
      const isElsewhere = description && !sameId(description.id, store.competitionStatus.scheduleId)
      if (isOver || isElsewhere) leave()
    },
  )

  return { leave }
}
