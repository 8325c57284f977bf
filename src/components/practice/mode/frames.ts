/*
 * Time on screen, counted in the display's own frames. A timer fires somewhere between two frames,
 * and the slower the device, the later; a frame's timestamp is the moment at which it is shown.
 */

/** The frame that is being made: what changes now is painted in it. */
let current: number | undefined

/** Milliseconds between two frames: the shortest time so far. */
let period = 1000 / 60

/** Shorter times come from a display that catches up. */
const SHORTEST_PERIOD = 4

/** Calls back in the next frame, before it is painted. Returns how to call it off. */
export function onNextFrame(call: (time: number) => void): () => void {
  const id = requestAnimationFrame((time) => {
    if (current !== time) {
      current = time
      // A task of its own runs once the frame has been painted.
      setTimeout(() => {
        current = undefined
      })
    }
    call(time)
  })
  return () => cancelAnimationFrame(id)
}

/** The frame that first paints something. Its time is known once it has come. */
export interface FirstFrame {
  time?: number
}

/**
 * Calls back in the frame that takes away what is being put on the screen now, the one nearest to
 * `seconds` after the frame that first paints it. Who counts several times from one `first` frame
 * adds up no errors. Returns how to call it off.
 */
export function afterShowing(
  seconds: number,
  takeAway: () => void,
  first: FirstFrame = {},
): () => void {
  first.time ??= current
  let before = current
  let cancel = onNextFrame(step)

  function step(time: number) {
    const gap = time - (before ?? -Infinity)
    if (gap >= SHORTEST_PERIOD) period = Math.min(period, gap)
    before = time

    const isDue = first.time !== undefined && time - first.time >= seconds * 1000 - period / 2
    first.time ??= time
    if (isDue) takeAway()
    else cancel = onNextFrame(step)
  }

  return () => cancel()
}
