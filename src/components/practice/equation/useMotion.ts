import { tryOnScopeDispose } from '@vueuse/core'

/**
 * One motion of an element, run by the browser itself and so untouched by a busy page. It ends
 * with the component that started it.
 */
export function useMotion(onEnd: () => void) {
  let motion: Animation | undefined

  function cancel() {
    motion?.cancel()
    motion = undefined
  }

  function start(element: HTMLElement, transform: string[], timing: KeyframeAnimationOptions) {
    cancel()
    motion = element.animate({ transform }, { fill: 'both', ...timing })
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
