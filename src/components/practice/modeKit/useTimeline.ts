import { once } from 'es-toolkit'
import { effectScope, getCurrentScope, onScopeDispose, ref } from 'vue'
import { callAt, clock, hiddenSince } from '@/utils/hiddenTime'
import { useAppStore } from '@/utils/host'
import { afterShowing, flash, type Frame } from './frames'

/**
 * Everything that takes time. It ends with the scope that it was made in: what is under way stops,
 * and what waits for it never goes on.
 *
 * What should have been over before anybody came back to the page of a contest takes no time, and is
 * neither painted nor heard. The rest is where it would have been.
 */
export interface Timeline {
  /** The moment of the clock from which what comes next counts. */
  start(): number
  /** What comes next counts from now. For whoever has waited for something else. */
  restart(): void
  wait(seconds: number): Promise<void>
  /**
   * Waits for the frame that takes away what is shown from now on, or since the `first` frame, and
   * tells the one from which it has counted.
   */
  showFor(seconds: number, first?: Frame): Promise<Frame>
  /** Shows an element for its time alone. Resolves when it is gone. */
  flash(seconds: number, element: Element | null): Promise<void>
  /** Plays a built-in sound. Nothing waits for it, so that a slow one holds nothing up. */
  play(name: string): void
  /** Reads aloud what `convertSound` gives; resolves at the end, false when something was missing. */
  speak(text: string, speed?: number): Promise<boolean>
}

/** How much is being looked up that may be over already. Until that is known, nothing is shown. */
export const lookUps = ref(0)

function lookUp() {
  lookUps.value += 1
  return once(() => {
    lookUps.value -= 1
  })
}

export function useTimeline(since = clock()): Timeline {
  const scope = getCurrentScope()
  if (!scope) throw new Error('A timeline needs a scope that ends it')
  const { AC } = useAppStore()
  /** When what comes next was due. A slow device may be late, and then nothing is made up for. */
  let due = since

  const start = () => (hiddenSince(due) > 0 ? due : clock())

  /** `begin` starts something that takes time, and returns how to stop it. */
  const during = <Result>(begin: (done: (result: Result) => void) => () => void) =>
    new Promise<Result>((resolve) => {
      if (!scope.active) return
      const stop = begin((result) => {
        if (scope.active) resolve(result)
      })
      scope.run(() => onScopeDispose(stop))
    })

  /** The same for what ends at a known moment. */
  const until = <Result>(
    end: number,
    result: Result,
    begin: (done: (result: Result) => void) => () => void,
  ) =>
    during<Result>((done) => {
      const finish = (outcome: Result) => {
        due = Math.max(due, end)
        done(outcome)
      }
      if (hiddenSince(end) === 0) return begin(finish)
      finish(result)
      return () => {}
    })

  return {
    start,
    restart() {
      due = clock()
    },

    wait(seconds) {
      const end = start() + seconds * 1000
      return until<void>(end, undefined, (done) => callAt(end, done))
    },

    showFor(seconds, first) {
      const begin = first ?? { time: start() }
      const isLate = hiddenSince(begin.time) > 0
      return until<Frame>(begin.time + seconds * 1000, begin, (done) =>
        afterShowing(seconds, done, isLate ? begin : first),
      )
    },

    flash(seconds, element) {
      const end = start() + seconds * 1000
      return until<void>(end, undefined, (done) =>
        element ? flash((end - clock()) / 1000, element, done) : () => {},
      )
    },

    play(name) {
      if (!scope.active || hiddenSince(due) > 0) return
      AC.sound(name).catch((error: unknown) => {
        console.error(`The sound ${name} cannot be played:`, String(error))
      })
    },

    speak: (text, speed) =>
      during((done) => {
        const begin = start()
        const show = hiddenSince(begin) > 0 ? lookUp() : () => {}
        const turn = { due: begin, onStart: show }
        let isSpeaking = true
        const end = (heard: boolean) => {
          isSpeaking = false
          show()
          due = Math.max(due, turn.due)
          done(heard)
        }
        AC.sound([...text], speed, true, turn).then(end, (error: unknown) => {
          console.error('A question cannot be read aloud:', String(error))
          end(false)
        })
        return () => {
          show()
          if (isSpeaking) AC.stopSound()
        }
      }),
  }
}

/** Composes something that can end before the scope around it does. */
export function endable<Result>(compose: () => Result): [result: Result, end: () => void] {
  const scope = effectScope()
  return [scope.run(compose) as Result, () => scope.stop()]
}
