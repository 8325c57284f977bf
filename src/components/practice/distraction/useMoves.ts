import { onScopeDispose, watch } from 'vue'
import { hiddenSince, sleepTime } from '@/utils/hiddenTime'
import { keepPace, type Frame } from '../modeKit/frames'
import type { Timeline } from '../modeKit/useTimeline'

/**
 * Moves, and rests between them, which can be paused. The browser itself runs a move, so that a
 * busy page does not disturb it. Each step begins in the frame in which the one before was due to
 * end, however late the page hears of that.
 */
export function useMoves({ showFor, start }: Timeline, isStopped: () => boolean) {
  let current: Animation | undefined
  let end: Frame | undefined
  let forget = () => {}

  watch(isStopped, (stopped) => {
    if (stopped) current?.pause()
    else if (current?.playState === 'paused') current.play()
  })
  onScopeDispose(() => {
    forget()
    current?.cancel()
  })

  /** Resolves with the frame in which the move was due to end. */
  const move = (element: Element, frames: PropertyIndexedKeyframes, seconds: number, delay = 0) =>
    new Promise<Frame>((resolve) => {
      const timing = { duration: seconds * 1000, delay: delay * 1000, fill: 'both' } as const
      const motion = (current = element.animate(frames, timing))
      const begin = end?.time ?? start()
      if (end || hiddenSince(begin) > 0) motion.startTime = begin - sleepTime()
      if (isStopped()) motion.pause()
      forget = keepPace(motion, begin)

      function arrive() {
        forget()
        end = { time: Number(motion.startTime) + sleepTime() + (delay + seconds) * 1000 }
        resolve(end)
      }
      if (hiddenSince(begin + (delay + seconds) * 1000) > 0) arrive()
      else motion.onfinish = arrive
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
