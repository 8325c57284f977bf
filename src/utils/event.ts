import mitt from 'mitt'

/** What travels on the app-wide event bus; the keys are those of `eventBusKey`. */
export type BusEvents = {
  resizeEvent: UIEvent
  keyDownEvent: KeyboardEvent
}

export const bus = mitt<BusEvents>()

export function bindEvent(
  target: Partial<EventTarget> | null | undefined,
  name: string,
  handler: (event: never) => void,
  capture = false,
) {
  target?.addEventListener?.(name, handler as EventListener, capture)
}

export function removeEvent(
  target: Partial<EventTarget> | null | undefined,
  name: string,
  handler: (event: never) => void,
  capture = false,
) {
  target?.removeEventListener?.(name, handler as EventListener, capture)
}
