import { onScopeDispose } from 'vue'
import { useRouter } from 'vue-router'
import { useAppStore } from '@/utils/host'
import type { PracticeFrame } from './usePracticeFrame'

/**
 * The device's back key leaves a run as the run's own button does: it asks, and leads to the page from
 * which the run was started. Whom the server has signed out is not asked, and nobody twice.
 */
export function useBackKey(frame: PracticeFrame) {
  const store = useAppStore()
  const stop = useRouter().beforeEach((_, { meta }) => {
    const isPlaying = frame.currentPageOrder !== 'main'
    if (!isPlaying || !store.token || meta.beforeRedirectConfirm) return true
    void frame.crBackMain()
    return false
  })
  onScopeDispose(stop)
}
