import { onScopeDispose, watch } from 'vue'
import type { Frame } from '../modeKit/frames'
import type { Timeline } from '../modeKit/useTimeline'

/**
 * Moves, and rests between them, which can be paused. The browser itself runs a move, so that a
 * busy page does not disturb it. Each step begins in the frame in which the one before was due to
 * end, however late the page hears of that.
 */
export function useMoves({ showFor }: Timeline, isStopped: () => boolean) {
  let current: Animation | undefined
  let end: Frame | undefined

  watch(isStopped, (stopped) => {
    if (stopped) current?.pause()
    else if (current?.playState === 'paused') current.play()
  })
  onScopeDispose(() => current?.cancel())

  /** Resolves with the frame in which the move was due to end. */
  const move = (element: Element, frames: PropertyIndexedKeyframes, seconds: number, delay = 0) =>
    new Promise<Frame>((resolve) => {
      const timing = { duration: seconds * 1000, delay: delay * 1000, fill: 'both' } as const
      const motion = (current = element.animate(frames, timing))
      if (end) motion.startTime = end.time
      if (isStopped()) motion.pause()
      motion.onfinish = () => {
        end = { time: Number(motion.startTime) + (delay + seconds) * 1000 }
        resolve(end)
      }
    })

  /** A rest begins again as often as it ends during a pause. */
  async function rest(seconds: number) {
    do {
      const { time } = await showFor(seconds, end)
      end = { time: time + seconds * 1000 }
    } while (isStopped())
  }

  return { move, rest }
}
