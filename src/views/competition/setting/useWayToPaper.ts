import { useIdle } from '@vueuse/core'
import { watch } from 'vue'
import { useRouter } from 'vue-router'
import type { RecycleInfo } from '@/api/competition/types'
import { useCompetitionStore } from '@/store/competition'
import { duePaper } from '@/store/competition/schedule'

/** Who opens the settings during a paper may want to sign out. */
const REST = 30_000

/** Leads to the information screen, and so into the paper, when the player has one to answer. */
export function useWayToPaper() {
  const store = useCompetitionStore()
  const router = useRouter()
  const { idle } = useIdle(REST)

  const dueBy = (poll?: RecycleInfo) => poll && duePaper(store.competitionStatus, poll)

  function isAwaited(poll?: RecycleInfo, previous?: RecycleInfo) {
    const paper = dueBy(poll)
    if (!paper) return false
    const hasBegun = previous !== undefined && dueBy(previous) !== paper
    return hasBegun || idle.value
  }

  watch([() => store.recycleInfo, idle], ([poll], [previous]) => {
    if (isAwaited(poll, previous)) void router.replace('/competition/info')
  })
}
