import { computed, ref } from 'vue'
import type { CallOptions } from '@/api/accountCalls'
import { STILL_WAITING } from './useBusyOverlay'
import type { useServerAction } from './useServerAction'

/** Asks the server, and returns what shows its reply. */
type Ask = (call?: CallOptions) => Promise<() => void>

interface Options {
  /** What the user reads when the server gives no reason for a failure. */
  failText: string
  /** What stands in the place of the rows where there are none. */
  noneText?: string
  /** No row shows. */
  isEmpty: () => boolean
  action: ReturnType<typeof useServerAction>
  /** The user has asked for the list; else it only refreshes what the screen shows. */
  isAsked?: boolean
}

/**
 * Loads what a screen lists. An empty place would read as "there is none" when the rows could not be
 * had: then `missing` is the sentence for it, and `repeat` asks for the same once more. `ListMissing`
 * shows the one and does the other.
 */
export function useListLoad(options: Options) {
  const { failText, noneText = '', isEmpty, action, isAsked = false } = options
  const { lockUp } = action
  const hasCome = ref(false)
  const hasFailed = ref(false)
  const isAwaited = ref(false)
  /** A slow server has let go of the screen before its reply was there. */
  const isLate = computed(() => isAwaited.value && !lockUp.value)
  /** The user's last wish. Replies to earlier ones come too late. */
  let latest: { ask: Ask } | undefined
  /** Counts requests, for one that is repeated may be answered before the first. */
  let asked = 0
  let shown = 0

  async function fulfil(wish: { ask: Ask }, call?: CallOptions) {
    const own = (asked += 1)
    const show = await wish.ask(call)
    if (wish !== latest || own < shown) return
    shown = own
    show()
    hasCome.value = true
    isAwaited.value = hasFailed.value = false
  }

  /** Resolves with whether the reply shows. */
  async function load(ask: Ask): Promise<boolean> {
    if (lockUp.value) return false
    const wish = { ask }
    latest = wish
    isAwaited.value = true
    const act = isAsked ? action.ask : action.refresh
    const isFulfilled = await act(() => fulfil(wish), failText)
    if (wish !== latest) return false
    isAwaited.value = false
    hasFailed.value = !isFulfilled
    return isFulfilled
  }

  const reason = () => {
    if (hasFailed.value) return failText
    return isLate.value ? STILL_WAITING : ''
  }

  return {
    load,
    missing: computed(() => (isEmpty() ? reason() : '')),
    /** `noneText`, once it is known that there are no rows. */
    none: computed(() => {
      const isKnown = hasCome.value && !isAwaited.value && !hasFailed.value
      return isKnown && isEmpty() ? noneText : ''
    }),
    /** Nobody has asked for it by a tap, so nothing but the sentence tells of a failure. */
    repeat: async () => {
      if (latest && !lockUp.value) await fulfil(latest, { isQuiet: true }).catch(() => {})
    },
  }
}
