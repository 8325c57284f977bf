import { computed, shallowRef } from 'vue'
import { toast } from '@/utils/toast'
import { answerOf, applyKey, EMPTY, entryText, isMalformed, type EntryKey } from './entry'

/** A thumb that bounces off the confirm key does so within this time. */
const BOUNCE = 300

/** Of any answer box: the next exercise has another one in the same place. */
let confirmedAt = -BOUNCE

/** The answer being typed; `confirmCallback` takes it once it is confirmed and well formed. */
export function useInputUnit(
  remType: () => number,
  digits: () => number,
  confirmCallback: (answer: string) => void,
) {
  const entry = shallowRef(EMPTY)

  function confirm() {
    if (isMalformed(entry.value)) {
      toast('warning', '当前输入格式有误，请重新输入!')
      return
    }
    const answer = answerOf(entry.value, remType())
    const now = performance.now()
    // An empty answer counts too: a bounce must not give one to the next question.
    if (!answer && now - confirmedAt < BOUNCE) return
    confirmedAt = now
    confirmCallback(answer)
  }

  return {
    tVal: computed(() => entryText(entry.value)),
    btnClick(key: EntryKey | 'confirm') {
      if (key === 'confirm') confirm()
      else entry.value = applyKey(entry.value, key, digits())
    },
    /** For the next question. */
    emptyVal() {
      entry.value = EMPTY
    },
  }
}
