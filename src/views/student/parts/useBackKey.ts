import { onScopeDispose } from 'vue'
import { useRouter } from 'vue-router'
import type { PracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import { useStudentStore } from '@/store/student'

/**
 * The device's back key leaves a run as the run's own button does: it asks, and leads to the page from
 * which the run was started. Whom the server has signed out is not asked.
 */
export function useBackKey(frame: PracticeFrame) {
  const store = useStudentStore()
  const stop = useRouter().beforeEach(() => {
    if (frame.currentPageOrder === 'main' || !store.token) return true
    void frame.crBackMain()
    return false
  })
  onScopeDispose(stop)
}
