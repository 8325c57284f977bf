/*
 * Loads the play screen and the practice modes of the current paper in advance. A change of the
 * paper's questions starts `prepare`, which loads the code and, on failure, leaves the next try to
 * the growing pauses.
 */
import { watch } from 'vue'
import { loadRouteLocation, useRouter } from 'vue-router'
import type { Question } from '@/api/competition/types'
import { useCompetitionStore } from '@/store/competition'
import { paperKey } from '@/store/competition/paper'
import { BlockedFile } from '@/utils/files'
import { useGrowingPauses } from '@/utils/growingPauses'
import { renewPage } from '@/utils/page'

/**
 * Brings all code that a paper needs as soon as its questions are there, a minute before it begins.
 * What this page won't get, another one may: papers resume.
 */
export function usePaperAhead() {
  const store = useCompetitionStore()
  const router = useRouter()

  async function load(rows: readonly Question[]) {
    const [{ loadModes }, { questionCovert }] = await Promise.all([
      import('@/components/practice/modes'),
      import('@/questions/converters/questionCovert'),
      loadRouteLocation(router.resolve('/competition/play')),
    ])
    await loadModes(questionCovert(rows).array.map(({ data }) => data.calcType))
  }

  let hasFailed = false
  async function prepare() {
    const rows = store.paperRows()
    if (!store.token || rows.length === 0) return
    try {
      await load(rows)
      hasFailed = false
      pauses.stop()
    } catch (error) {
      console.error('The paper cannot be played yet:', String(error))
      // A first failure only waits; a blocked file on a later try in a row renews the page. If
      // that fails as well, the pause below still follows.
      if (hasFailed && error instanceof BlockedFile) await renewPage().catch(() => {})
      hasFailed = true
      pauses.wait()
    }
  }
  const pauses = useGrowingPauses(prepare, () => store.hasContact)

  // Questions may already be in the store when this is set up, so the first look is immediate.
  watch(() => store.competitionStatus.questions[paperKey(store.competitionStatus)], prepare, {
    immediate: true,
  })
}
