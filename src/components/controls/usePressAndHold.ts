import { tryOnScopeDispose } from '@vueuse/core'
import { nextTick } from 'vue'

const TAP = 200
const PERIOD = 150
/** From here on a held button speeds up. */
const FAST = 2000
const PACE = 333
/** A held finger trembles; from this way on, in pixels, it moves. */
const TREMBLE = 12

type Reaction = (event: PointerEvent) => void

/**
 * Repeats an action while a button is held, ever faster after two seconds. A tap acts when it ends.
 * The listeners belong on the button itself.
 */
export function usePressAndHold(action: () => void) {
  let repeat: number | undefined
  let burst: number | undefined
  let page = new AbortController()

  async function runTimes(count: number) {
    for (let run = 0; run < count; run += 1) {
      action()
      // The next run starts from what this one has changed.
      await nextTick()
    }
  }

  function tick(held: number) {
    action()
    if (held < FAST) return
    const pace = (held + PACE) / PACE
    burst = window.setTimeout(() => void runTimes(pace), PACE / pace)
  }

  const stopRepeating = () => window.clearInterval(repeat)

  function pointerdown(press: PointerEvent) {
    if (press.button !== 0) return
    end()
    const start = performance.now()
    const held = () => performance.now() - start
    repeat = window.setInterval(() => tick(held()), PERIOD)

    page = new AbortController()
    const listen = (name: 'pointerup' | 'pointermove' | 'pointercancel', react: Reaction) =>
      window.addEventListener(
        name,
        (event) => event.pointerId === press.pointerId && react(event),
        { signal: page.signal },
      )
    listen('pointerup', () => {
      end()
      if (held() < TAP) action()
    })
    listen('pointercancel', end)
    // What has moved still taps, but no longer repeats.
    const reach = press.pointerType === 'mouse' ? 0 : TREMBLE
    listen('pointermove', ({ clientX, clientY }) => {
      if (Math.hypot(clientX - press.clientX, clientY - press.clientY) > reach) stopRepeating()
    })
  }

  function end() {
    stopRepeating()
    page.abort()
  }

  tryOnScopeDispose(() => {
    end()
    window.clearTimeout(burst)
  })

  return {
    pointerdown,
    /** A held button neither opens a menu nor starts a gesture of its page. */
    contextmenu: (event: Event) => event.preventDefault(),
    touchstart: (event: Event) => event.stopPropagation(),
    /** From the keyboard: no pointer has pressed. */
    click: ({ detail }: MouseEvent) => detail === 0 && action(),
  }
}
