import { vi } from 'vitest'

/** Frames that are due once the page is seen again. */
let held: FrameRequestCallback[] | undefined

/** A hidden page draws no frame. Call it before anything asks for one. */
export function holdFrames() {
  const { requestAnimationFrame: request } = window
  window.requestAnimationFrame = (call) => request((time) => (held ? held.push(call) : call(time)))
}

function show(state: DocumentVisibilityState) {
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
  document.dispatchEvent(new Event('visibilitychange'))
}

/**
 * The home key hides the page for some seconds, in a test with fake timers. The page runs on unseen,
 * or the device sleeps, and nothing but the time of day goes on.
 */
export async function leave(seconds: number, isAsleep = false) {
  held = []
  show('hidden')
  if (isAsleep) vi.setSystemTime(Date.now() + seconds * 1000)
  else await vi.advanceTimersByTimeAsync(seconds * 1000)
  const calls = held
  held = undefined
  show('visible')
  for (const call of calls) window.requestAnimationFrame(call)
}
