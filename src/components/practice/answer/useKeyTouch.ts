import { tryOnScopeDispose } from '@vueuse/core'
import { computed, shallowReactive } from 'vue'

const HOLD = 500
/** A held finger trembles; from this way on, in pixels, it moves. */
const TREMBLE = 12

interface Finger {
  x: number
  y: number
  hold?: number
}

interface KeyActions {
  press(): void
  /** After a hold; the release then does nothing. A key with this action forgets moved fingers. */
  longPress?(): void
}

/**
 * Presses a key when a finger is lifted from it, unless the finger has left it. Every finger counts
 * by itself, so that two quick thumbs never swallow each other's digits.
 */
export function useKeyTouch({ press, longPress }: KeyActions) {
  const fingers = shallowReactive(new Map<number, Finger>())

  function forget({ pointerId }: Pick<PointerEvent, 'pointerId'>): boolean {
    window.clearTimeout(fingers.get(pointerId)?.hold)
    return fingers.delete(pointerId)
  }

  function pointerdown(event: PointerEvent) {
    if (event.button !== 0) return
    // A touch belongs to the element it began on, which then never hears that it has left.
    const key = event.currentTarget as Element
    if (key.hasPointerCapture(event.pointerId)) key.releasePointerCapture(event.pointerId)

    const finger: Finger = { x: event.clientX, y: event.clientY }
    if (longPress) {
      finger.hold = window.setTimeout(() => {
        forget(event)
        longPress()
      }, HOLD)
    }
    fingers.set(event.pointerId, finger)
  }

  function pointermove(event: PointerEvent) {
    const finger = fingers.get(event.pointerId)
    if (finger && Math.hypot(event.clientX - finger.x, event.clientY - finger.y) > TREMBLE) {
      forget(event)
    }
  }

  function pointerup(event: PointerEvent) {
    if (forget(event)) press()
  }

  tryOnScopeDispose(() => fingers.forEach(({ hold }) => window.clearTimeout(hold)))

  return {
    isPressed: computed(() => fingers.size > 0),
    listeners: {
      pointerdown,
      pointerup,
      pointerleave: forget,
      pointercancel: forget,
      ...(longPress && { pointermove }),
    },
  }
}
