import { union } from 'es-toolkit'
import { computed, shallowRef, watch } from 'vue'
import { useStudentStore } from '@/store/student'

/**
 * The student's saves that a record of the server may lack: those on their way when it was asked for,
 * and all that came since. They count until the next record is there, also when they have arrived.
 */
export function useLateSaves<Save>(unsent: () => readonly Save[]) {
  const store = useStudentStore()
  const late = shallowRef<readonly Save[]>([])
  watch(unsent, (saves) => (late.value = union(late.value, saves)), {
    immediate: true,
    flush: 'sync',
  })

  /** Loads the record anew. */
  async function whileLoading<Reply>(load: () => Promise<Reply>): Promise<Reply> {
    const [known, underWay] = [late.value, unsent()]
    const reply = await load()
    // The server answers again: nothing has to wait any longer.
    void store.sendWaitingSaves(true)
    late.value = late.value.filter((save) => !known.includes(save) || underWay.includes(save))
    return reply
  }

  return {
    late,
    /** Some have arrived that the record does not know. */
    isOutdated: computed(() => late.value.some((save) => !unsent().includes(save))),
    whileLoading,
  }
}
