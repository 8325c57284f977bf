import { onScopeDispose, watch } from 'vue'
import type { Timeline } from '../mode/useTimeline'

/**
 * Moves, and rests between them, which can be paused. The browser itself runs a move, so that a
 * busy page does not disturb it. Each step begins when the one before was due to end, however late
 * the page hears of that.
 */
export function useMoves({ showFor }: Timeline, isStopped: () => boolean) {
  let current: Animation | undefined
  /** The end of the step before, on the clock of the frames. */
  let due: number | undefined

  watch(isStopped, (stopped) => {
    if (stopped) current?.pause()
    else if (current?.playState === 'paused') current.play()
  })
  onScopeDispose(() => current?.cancel())

  /** Resolves with the time at which the move was due to end. */
  const move = (element: Element, frames: PropertyIndexedKeyframes, seconds: number, delay = 0) =>
    new Promise<number>((resolve) => {
      const timing = { duration: seconds * 1000, delay: delay * 1000, fill: 'both' } as const
      const motion = (current = element.animate(frames, timing))
      if (due !== undefined) motion.startTime = due
      if (isStopped()) motion.pause()
      motion.onfinish = () => {
        due = Number(motion.startTime) + (delay + seconds) * 1000
        resolve(due)
      }
    })

  /** A rest begins again as often as it ends during a pause. */
  async function rest(seconds: number) {
    do {
      await showFor(seconds, { time: due })
      if (due !== undefined) due += seconds * 1000
    } while (isStopped())
  }

  return { move, rest }
}
