/**
 * Folds bursts of calls: `fn` runs at most once per threshold, and once more a threshold after the
 * last call. Unlike the usual throttle it holds back the first call too, and that late run does
 * not count as a run. `fn` always gets the same receiver and argument.
 */
export function throttle<Receiver, Argument>(
  that: Receiver,
  fn: (this: Receiver, args: Argument) => void,
  threshhold: number | undefined,
  args: Argument,
): () => void {
  const wait = threshhold || 160
  const run = () => fn.call(that, args)
  let lastRun = performance.now()
  let timer: ReturnType<typeof setTimeout> | undefined

  return () => {
    clearTimeout(timer)
    const now = performance.now()
    if (now - lastRun >= wait) {
      lastRun = now
      run()
    } else {
      timer = setTimeout(run, wait)
    }
  }
}
