import { callAt, clock, hiddenSince, sleepTime, watchSight } from '@/utils/hiddenTime'

/*
 * Time on screen, counted in the display's own frames. A timer fires somewhere between two frames,
 * and the slower the device, the later.
 */

/** A frame, by the moment of the clock at which it shows. */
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
  const id = requestAnimationFrame((stamp) => {
    const time = stamp + sleepTime()
    if (current?.time !== time) {
      const frame = (current = { time })
      // A task of its own runs once the frame has been painted.
      setTimeout(() => {
        if (current === frame) current = undefined
        // One that takes longer than its time shows by whole frames later.
        frame.time += Math.floor((clock() - time - hiddenSince(time)) / period) * period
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
  const asked = clock()
  let before = current?.time
  let cancel = onNextFrame(step)

  function step(time: number) {
    const gap = time - (before ?? -Infinity)
    if (gap >= SHORTEST_PERIOD) period = Math.min(period, gap)
    before = time

    if (first && time - first.time >= seconds * 1000 - period / 2) return takeAway(first)
    // A contest does not wait for a frame that nobody can see.
    first ??= hiddenSince(asked) > 0 ? { time: asked } : current
    const left = (first?.time ?? time) + seconds * 1000 - time
    cancel = left > 3 * period ? afterRest(left - 2 * period) : onNextFrame(step)
  }

  /** The display waits for a page that asks for a frame, which can cost what flashes one. */
  const afterRest = (milliseconds: number) =>
    callAt(clock() + milliseconds, () => (cancel = onNextFrame(step)))

  return () => cancel()
}

/** When the element that flashes comes and goes. */
let turns: number[] = []

/**
 * Milliseconds for which the page should change nothing, since what flashes is about to come or go:
 * the display waits for a page that changes, which can cost it that very frame.
 */
export function untilCalm(): number {
  const now = performance.now()
  const turn = turns.find((time) => Math.abs(time - now) < 2 * period)
  return turn === undefined ? 0 : turn + 2 * period - now
}

/**
 * Shows an element for some seconds. The browser itself counts, brings it and takes it away, so that
 * a busy page neither shortens nor lengthens the time: the page has painted it before it shows.
 */
export function flash(seconds: number, element: Element, done: () => void): () => void {
  // Half a frame off, so that neither change falls on the edge between two frames.
  const lead = 1.5 * period
  const end = lead + seconds * 1000
  // The page has work to do when it ends, which must not fall on the frame that takes it away.
  const duration = end + 2 * period
  turns = [lead, end].map((time) => performance.now() + time)
  const flashing = element.animate(
    { opacity: [0, 1, 0, 0], offset: [0, lead / duration, end / duration, 1], easing: 'step-end' },
    { duration, fill: 'both' },
  )
  const forget = keepPace(flashing)
  flashing.onfinish = () => {
    forget()
    done()
  }
  return () => {
    forget()
    flashing.cancel()
  }
}

/** Brings a motion to where it would be, had the page been seen since its start. */
export const keepPace = (motion: Animation, start = clock()) =>
  watchSight((isHidden) => {
    if (!isHidden && motion.playState === 'running') motion.startTime = start - sleepTime()
  })
