import { onScopeDispose, watch } from 'vue'
import { useAppStore } from '@/utils/host'
import { noteLeaving } from '@/utils/leavings'
import { toast } from '@/utils/toast'

/**
 * Why the user waits. What `saves` goes on wherever they are. What `asks` for something, or `refreshes`
 * their screen, is dropped once they have left; and what refreshes it lets them use it after ten seconds.
 */
export type Purpose = 'saves' | 'asks' | 'refreshes'

interface Options {
  purpose?: Purpose
  /** Shows the overlay. */
  isSeen?: boolean
  /** The user can do something else before the work has ended. */
  free?: () => void
}

interface Wait extends Options {
  /** Aborted when nobody waits any more. */
  leaving: AbortController
}

export const STILL_WAITING = '网络有点慢，还在等服务器回答'

/** Drop what was asked for, all over the page. */
const asks = new Set<() => void>()

/** The user goes elsewhere, be it on the same screen. */
export function dropAsks() {
  for (const drop of asks) drop()
}

/**
 * Shows the app's busy overlay while work is under way, though no longer than the screen that waits
 * for it: a contest may call a player away meanwhile.
 */
export function useBusyOverlay() {
  const store = useAppStore()
  const waits = new Set<Wait>()

  function uncover(wait: Wait) {
    if (wait.isSeen) store.SET_ISLOADING(false)
    wait.isSeen = false
  }

  function release(wait: Wait) {
    uncover(wait)
    wait.free?.()
  }

  function drop(wait: Wait) {
    wait.leaving.abort()
    noteLeaving()
    release(wait)
  }

  /** A screen that is only being refreshed has been covered for long enough. */
  function letGo() {
    const refreshes = [...waits].filter((wait) => wait.isSeen && wait.purpose === 'refreshes')
    if (refreshes.length > 0) toast('info', STILL_WAITING)
    refreshes.forEach(release)
  }
  watch(
    () => store.isSlow,
    (isSlow) => isSlow && letGo(),
    { flush: 'sync' },
  )

  let isGone = false
  onScopeDispose(() => {
    isGone = true
    for (const wait of waits) (wait.purpose === 'saves' ? uncover : drop)(wait)
  })

  return async function whileBusy<Result>(
    work: (leaving: AbortSignal) => Promise<Result>,
    { purpose = 'saves', isSeen = true, free }: Options = {},
  ): Promise<Result> {
    // A second press, while the screen fades away.
    if (isGone && purpose !== 'saves') {
      free?.()
      await new Promise(() => {})
    }
    const leaving = new AbortController()
    const wait: Wait = { purpose, isSeen: isSeen && !isGone, free, leaving }
    const leave = () => drop(wait)
    waits.add(wait)
    if (purpose === 'asks') asks.add(leave)
    if (wait.isSeen) store.SET_ISLOADING(true)
    // What came before may have taken long.
    if (store.isSlow) letGo()
    try {
      return await work(leaving.signal)
    } finally {
      waits.delete(wait)
      asks.delete(leave)
      uncover(wait)
      // What was to follow does not.
      if (leaving.signal.aborted) await new Promise(() => {})
    }
  }
}
