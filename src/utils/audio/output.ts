import { withTimeout } from 'es-toolkit'

/** Milliseconds that the device gets to open its output. Without a touch it may never do so. */
const PATIENCE = 500

let output: AudioContext | undefined

export const canPlay = () => 'AudioContext' in window

/** The sound output, running. Fails while the web view silences a page that nobody has touched. */
export async function openOutput(): Promise<AudioContext> {
  const opened = (output ??= new AudioContext())
  if (opened.state === 'running') return opened
  try {
    await withTimeout(() => opened.resume(), PATIENCE)
    return opened
  } catch (cause) {
    throw new Error('The page needs a touch before it can be heard', { cause })
  }
}

/** Opens the output with a touch, also after the device took it away, for a call perhaps. */
export function openOutputOnTouch() {
  const open = () => void openOutput().catch(() => {})
  for (const touch of ['touchend', 'click', 'keydown']) {
    window.addEventListener(touch, open, { capture: true, passive: true })
  }

  // Else the mute switch of an iPad silences the page.
  const { audioSession } = navigator as { audioSession?: { type: string } }
  if (audioSession) audioSession.type = 'playback'
}
