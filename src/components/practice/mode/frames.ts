/*
 * Time on screen, counted in the display's own frames. A timer fires somewhere between two frames,
 * and the slower the device, the later.
 */

/** A frame, by the time at which it shows. */
export interface Frame {
  time: number
}

/** The frame that is being made: what changes now is painted in it. */
let current: Frame | undefined

/** Milliseconds between two frames: the shortest time so far. */
let period = 1000 / 60

/** Shorter times come from a display that catches up. */
const SHORTEST_PERIOD = 4

/** Calls back in the next frame, before it is painted. Returns how to call it off. */
function onNextFrame(call: (time: number) => void): () => void {
  const id = requestAnimationFrame((time) => {
    if (current?.time !== time) {
      const frame = (current = { time })
      // A task of its own runs once the frame has been painted.
      setTimeout(() => {
        if (current === frame) current = undefined
        // One that takes longer than its time shows by whole frames later.
        frame.time += Math.floor((performance.now() - time) / period) * period
      })
    }
    call(time)
  })
  return () => cancelAnimationFrame(id)
}

/**
 * Calls back in the frame that takes away what is being put on the screen now, the one nearest to
 * `seconds` after the frame that first paints it, and tells that frame. Who counts from it again,
 * for what follows, adds up no errors. Returns how to call it off.
 */
export function afterShowing(
  seconds: number,
  takeAway: (first: Frame) => void,
  first = current,
): () => void {
  let before = current?.time
  let cancel = onNextFrame(step)

  function step(time: number) {
    const gap = time - (before ?? -Infinity)
    if (gap >= SHORTEST_PERIOD) period = Math.min(period, gap)
    before = time

    if (first && time - first.time >= seconds * 1000 - period / 2) return takeAway(first)
    first ??= current
    cancel = onNextFrame(step)
  }

  return () => cancel()
}

/**
 * Hides an element in the frame nearest to `seconds` after the one that first paints it. The browser
 * itself counts and acts, so that a busy page neither shortens nor lengthens the time.
 */
export function hideAfter(seconds: number, element: Element, done: () => void): () => void {
  const timing = { duration: seconds * 1000 - period / 2, easing: 'steps(1, end)' }
  const hiding = element.animate({ opacity: [1, 0] }, { ...timing, fill: 'forwards' })
  hiding.onfinish = done
  return () => hiding.cancel()
}
