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

/** The fingers on all keys, in the order in which they came down. */
const touches = new Map<number, { since: number; lift(): void }>()

/**
 * Presses a key when a finger is lifted from it, unless the finger has left it. Two quick thumbs
 * count in the order in which they come down, whichever is up first: 1 and 2 make 12, and no digit
 * falls behind the confirm key into the next answer.
 */
export function useKeyTouch({ press, longPress }: KeyActions) {
  const fingers = shallowReactive(new Map<number, Finger>())

  function forget({ pointerId }: Pick<PointerEvent, 'pointerId'>) {
    if (!fingers.has(pointerId)) return
    window.clearTimeout(fingers.get(pointerId)?.hold)
    fingers.delete(pointerId)
    touches.delete(pointerId)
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
    const lift = () => {
      forget(event)
      press()
    }
    touches.set(event.pointerId, { since: event.timeStamp, lift })
  }

  function pointermove(event: PointerEvent) {
    const finger = fingers.get(event.pointerId)
    if (finger && Math.hypot(event.clientX - finger.x, event.clientY - finger.y) > TREMBLE) {
      forget(event)
    }
  }

  function pointerup({ pointerId, timeStamp }: PointerEvent) {
    if (!fingers.has(pointerId)) return
    for (const [finger, { since, lift }] of touches) {
      // One that only rests on its key does not count yet.
      if (finger === pointerId || timeStamp - since < HOLD) lift()
      if (finger === pointerId) return
    }
  }

  tryOnScopeDispose(() => fingers.forEach((_, pointerId) => forget({ pointerId })))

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
