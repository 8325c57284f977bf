/** After so many milliseconds without an outcome a tap is a new wish: the call may be lost. */
const PATIENCE = 5000

/**
 * Two quick taps are one wish: while an operation runs, a call with the same arguments gets the
 * outcome of the first.
 */
export function joinTaps<Args extends unknown[], Result>(
  operation: (...args: Args) => Promise<Result>,
): (...args: Args) => Promise<Result> {
  const running = new Map<string, { outcome: Promise<Result>; since: number }>()

  return (...args) => {
    const wish = JSON.stringify(args)
    const now = performance.now()
    const first = running.get(wish)
    if (first && now - first.since < PATIENCE) return first.outcome

    const outcome = operation(...args).finally(() => {
      if (running.get(wish)?.outcome === outcome) running.delete(wish)
    })
    running.set(wish, { outcome, since: now })
    return outcome
  }
}
