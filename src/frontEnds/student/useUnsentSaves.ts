import { useDocumentVisibility, useOnline } from '@vueuse/core'
import { computed, watch } from 'vue'
import { useStudentStore } from '@/store/student'
import { useGrowingPauses } from '@/utils/growingPauses'

/**
 * Sends, beside whatever screen shows, what a student has played and the server has not taken yet. A tab
 * that nobody sees leaves it to the other. No exercise is disturbed: the server might answer that the
 * sign-in has expired, and the run would be lost.
 */
export function useUnsentSaves() {
  const store = useStudentStore()
  const isOnline = useOnline()
  const sight = useDocumentVisibility()
  const isFree = computed(() => sight.value === 'visible' && !store.isPlaying)
  const pauses = useGrowingPauses(send, () => isOnline.value && isFree.value)

  /** Each sign-in, and each start, asks once more for what was refused. */
  let withRefused = true

  async function send() {
    if (isFree.value) {
      const saves = store.sendWaitingSaves(withRefused)
      withRefused = false
      await saves
    }
    if (store.unsentCount > 0) pauses.wait()
    else pauses.stop()
  }

  watch(
    () => store.user,
    () => {
      withRefused = true
      pauses.stop()
      pauses.wait()
    },
    { immediate: true },
  )
  // Whoever saves sends it, too. Only what is left after that goes from here.
  watch(
    () => store.unsentCount,
    (count) => count > 0 && pauses.wait(),
  )
}
