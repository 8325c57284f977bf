/**
 * Runs in the page, before the app. Sounds last their time by the tablet's clock, which the test
 * drives. As in the web view, nothing is heard before somebody has touched the page.
 */
export function installSpeaker() {
  const speaker = {
    /** Sounds that were heard. */
    sounds: 0,
  }
  Object.assign(window, { speaker })

  let isTouched = false
  let isOpen = false
  const waiting: (() => void)[] = []

  function open() {
    isOpen = true
    for (const go of waiting.splice(0)) go()
  }
  for (const touch of ['pointerdown', 'click']) {
    addEventListener(touch, () => (isTouched = true), { capture: true })
  }

  const ends = new WeakMap<AudioScheduledSourceNode, number>()
  Object.defineProperties(BaseAudioContext.prototype, {
    state: { get: () => (isOpen ? 'running' : 'suspended') },
    currentTime: { get: () => performance.now() / 1000 },
  })
  AudioContext.prototype.resume = () =>
    new Promise<void>((resolve) => {
      waiting.push(resolve)
      if (isTouched) open()
    })
  AudioBufferSourceNode.prototype.start = function (_when, offset = 0) {
    speaker.sounds += 1
    if (this.loop) return
    const seconds = (this.buffer?.duration ?? 0) - offset
    const end = () => this.dispatchEvent(new Event('ended'))
    ends.set(this, window.setTimeout(end, Math.round(seconds * 1000)))
  }
  AudioBufferSourceNode.prototype.stop = function () {
    clearTimeout(ends.get(this))
  }
}
