import { tryOnScopeDispose } from '@vueuse/core'
import { callAt, clock, hiddenSince } from '@/utils/hiddenTime'
import { untilCalm } from '../modeKit/frames'

const SECOND = 1000

/**
 * Calls back once a second, but not while a flashed number comes or goes. A tick that comes late
 * doesn't delay the ones after it. Seconds in which the device was stuck are not made up for: its
 * user could not answer either. Those in which nobody saw a contest come with the next tick.
 */
export function useTicks(onTick: (seconds: number) => void) {
  let cancel = () => {}
  let due = 0

  function schedule() {
    const next = due + SECOND
    due = Math.max(next, clock() - hiddenSince(next))
    cancel = callAt(due, tick)
  }

  function tick() {
    const wait = untilCalm()
    if (wait > 0) {
      cancel = callAt(clock() + Math.ceil(wait), tick)
      return
    }
    const hidden = Math.floor(hiddenSince(due) / SECOND)
    due += hidden * SECOND
    schedule()
    onTick(1 + hidden)
  }

  const stop = () => cancel()

  function start(since = clock()) {
    stop()
    due = since
    schedule()
  }

  tryOnScopeDispose(stop)
  return { start, stop }
}
