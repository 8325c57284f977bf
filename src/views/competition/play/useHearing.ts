import { onScopeDispose, reactive, ref } from 'vue'
import { isHeard } from '@/components/practice/modeKit/speech'
import { canPlay, openOutput } from '@/utils/audio/output'
import type { CalcOptions } from '@/questions/types/calcOptions'

/**
 * A restarted tablet plays on by itself, but web views silence a page that nobody has touched. What
 * is read aloud waits for that touch.
 */
export function useHearing() {
  const needsTap = ref(false)
  let isTapped = false
  let goOn = () => {}
  onScopeDispose(() => {
    goOn = () => {}
  })

  /** Resolves when these exercises can begin. */
  async function awaitHearing(exercises: readonly CalcOptions[]) {
    if (isTapped || !canPlay() || !exercises.some(({ data }) => isHeard(data))) return
    if (await openOutput()) return
    needsTap.value = true
    await new Promise<void>((resolve) => {
      goOn = resolve
    })
    needsTap.value = false
  }

  /** Goes on even if the device stays silent: a second tap would not help. */
  async function tap() {
    isTapped = true
    await openOutput()
    goOn()
  }

  return reactive({ needsTap, awaitHearing, tap })
}

export type Hearing = ReturnType<typeof useHearing>
