import { withTimeout } from 'es-toolkit'

/** Milliseconds that the device gets to open its output. Without a touch it may never do so. */
const PATIENCE = 500

let output: AudioContext | undefined

export const canPlay = () => 'AudioContext' in window

export const getOutput = () => (output ??= new AudioContext())

/** Resolves with whether the page can be heard. Web views silence one that nobody has touched. */
export async function openOutput(): Promise<boolean> {
  const opened = getOutput()
  if (opened.state === 'running') return true
  return withTimeout(() => opened.resume(), PATIENCE).then(
    () => true,
    () => false,
  )
}

/** Opens the output with a touch, also after the device took it away, for a call perhaps. */
export function openOutputOnTouch() {
  const open = () => void openOutput()
  for (const touch of ['touchend', 'click', 'keydown']) {
    window.addEventListener(touch, open, { capture: true, passive: true })
  }

  // Else the mute switch of an iPad silences the page.
  const { audioSession } = navigator as { audioSession?: { type: string } }
  if (audioSession) audioSession.type = 'playback'
}
