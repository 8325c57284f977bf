import { tryOnScopeDispose } from '@vueuse/core'
import { untilCalm } from '../modeKit/frames'

const SECOND = 1000

/**
 * Calls back once a second, but not while a flashed number comes or goes. A tick that comes late
 * doesn't delay the ones after it. Seconds in which the device slept are not made up for: its user
 * could not answer either.
 */
export function useTicks(onTick: () => void) {
  let timer: number | undefined
  let due = 0

  function schedule() {
    const now = performance.now()
    due = Math.max(due + SECOND, now)
    timer = window.setTimeout(tick, due - now)
  }

  function tick() {
    const wait = untilCalm()
    if (wait > 0) {
      timer = window.setTimeout(tick, wait)
      return
    }
    schedule()
    onTick()
  }

  function stop() {
    window.clearTimeout(timer)
  }

  function start() {
    stop()
    due = performance.now()
    schedule()
  }

  tryOnScopeDispose(stop)
  return { start, stop }
}
