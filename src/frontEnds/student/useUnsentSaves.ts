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

  async function send() {
    if (isFree.value) await store.sendWaitingSaves()
    if (store.unsentCount > 0) pauses.wait()
    else pauses.stop()
  }

  // Whoever saves sends it, too. Only what is left after that goes from here.
  watch(
    [() => store.user, () => store.unsentCount],
    () => {
      pauses.stop()
      pauses.wait()
    },
    { immediate: true },
  )
}
