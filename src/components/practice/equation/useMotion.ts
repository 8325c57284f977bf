import { tryOnScopeDispose } from '@vueuse/core'
import { hiddenSince, sleepTime } from '@/utils/hiddenTime'
import { keepPace } from '../modeKit/frames'

/**
 * One motion of an element, run by the browser itself and so untouched by a busy page. It ends
 * with the component that started it.
 */
export function useMotion(onEnd: () => void) {
  let motion: Animation | undefined
  let forget = () => {}

  function cancel() {
    forget()
    motion?.cancel()
    motion = undefined
  }

  /** `due` is the moment of the clock at which it was to start. */
  function start(
    element: HTMLElement,
    transform: string[],
    timing: KeyframeAnimationOptions,
    due: number,
  ) {
    cancel()
    motion = element.animate({ transform }, { fill: 'both', ...timing })
    if (hiddenSince(due) > 0) motion.startTime = due - sleepTime()
    forget = keepPace(motion, due)
    motion.onfinish = onEnd
  }

  function play() {
    if (motion?.playState === 'paused') motion.play()
  }

  function pause() {
    if (motion?.playState === 'running') motion.pause()
  }

  tryOnScopeDispose(cancel)
  return { start, cancel, play, pause }
}
