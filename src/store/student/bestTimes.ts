import { computed, ref, type Ref } from 'vue'
import { ownEntry } from '@/utils/ownEntry'
import type { Persistence } from '../base/persistence'

/** By number of digits; 0 without one. */
const none = { '1': 0, '2': 0, '3': 0, '4': 0 }
type Times = typeof none

interface SignIn {
  user: Ref<string>
  typedName: Ref<string>
}

/** Best times of the picture-matching game in milliseconds. Each student of the device has their own. */
export function useBestTimes({ mutation }: Persistence, { user, typedName }: SignIn) {
  const bestTimes = ref<Record<string, Times>>({})
  const yxllkTime = computed({
    get: () => ownEntry(bestTimes.value, user.value) ?? none,
    // Older versions stored no others. They were played by whoever was here last.
    set(times) {
      bestTimes.value = { [user.value || typedName.value]: times, ...bestTimes.value }
    },
  })

  return {
    yxllkTime,
    savedTimes: { bestTimes, yxllkTime },
    SET_YXLLK_TIME: mutation(({ key, value }: { key: keyof Times; value: number }) => {
      const times = { ...yxllkTime.value, [key]: value }
      bestTimes.value = { ...bestTimes.value, [user.value]: times }
    }),
  }
}
