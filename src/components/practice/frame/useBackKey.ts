import { onBeforeRouteLeave, onBeforeRouteUpdate } from 'vue-router'
import { useAppStore } from '@/utils/host'
import type { PracticeFrame } from './usePracticeFrame'

/**
 * The device's back key leaves a run as the run's own button does: it asks, and leads to the page from
 * which the run was started. The pages of its results answer for themselves. Whom the server has signed out is not asked. On a route that asks before
 * it is left, the run comes first: what was prepared there must not go with it.
 */
export function useBackKey(frame: PracticeFrame) {
  const store = useAppStore()
  function leaveRun() {
    if (frame.currentPageOrder !== 'calcModeView' || !store.token) return true
    void frame.crBackMain()
    return false
  }
  onBeforeRouteLeave(leaveRun)
  onBeforeRouteUpdate(leaveRun)
}
