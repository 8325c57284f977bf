import { useTimeoutFn } from '@vueuse/core'
import { withTimeout } from 'es-toolkit'
import { computed, getCurrentScope, ref, type Ref } from 'vue'
import { isSending } from '@/store/teacher/drafts'
import { toast } from '@/utils/toast'
import { daysAhead, isOver, type WorkConfig } from './publishingDays'
import type { SentDays } from './useSentDays'

/**
 * Milliseconds for which a question waits for what the server knows. It may be asked twice, ten seconds
 * apart.
 */
const PATIENCE = 15_000

interface Options {
  workConfig: Ref<WorkConfig>
  sentDays: SentDays
  /** All days of the homework are out. */
  finish: () => void
  startAnew: () => void
}

/** Finds the form that an earlier visit has left unfinished, and perhaps half published. */
export function useLeftoverWork({ workConfig, sentDays, finish, startAnew }: Options) {
  const { draft, sent, days, left } = sentDays
  const screen = getCurrentScope()
  /** While it is still being published, or the server is asked how far it got, nobody begins anew. */
  const state = ref<'none' | 'awaited' | 'offered'>('none')
  const { start: lookLater } = useTimeoutFn(look, 1000, { immediate: false })

  function decide() {
    state.value = 'offered'
    if (left.value.length > 0) return
    finish()
    giveUp()
  }

  function giveUp() {
    startAnew()
    state.value = 'none'
  }

  async function look() {
    const others = draft.others()
    state.value = others.some(isSending) ? 'awaited' : 'none'
    if (state.value === 'awaited') return lookLater()
    const last = others.at(-1)
    if (!last) return

    draft.takeOver(last)
    const isPast = isOver(workConfig.value)
    Object.assign(workConfig.value, daysAhead(workConfig.value))
    if (sent.value.length === 0) {
      draft.drop()
      return toast('info', '已恢复上次没有布置完的作业，请核对后再布置')
    }
    if (isPast || days.value.length === 0) return startAnew()

    state.value = 'awaited'
    await withTimeout(sentDays.settle, PATIENCE).catch((error: unknown) =>
      console.error('The server does not say which days it has:', String(error)),
    )
    if (screen?.active) decide()
  }
  void look()

  return {
    state,
    /** How far the homework got. Days that are over don't count. */
    progress: computed(() => {
      if (days.value.length === 1) return '还没有发布完'
      const out = days.value.length - left.value.length
      return `${out > 0 ? `已发布${out}天，` : ''}还有${left.value.length}天未发布`
    }),
    giveUp,
    goOn() {
      state.value = 'none'
    },
  }
}
