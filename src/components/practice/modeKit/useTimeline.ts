import { effectScope, getCurrentScope, onScopeDispose } from 'vue'
import { useAppStore } from '@/utils/host'
import { afterShowing, flash, type Frame } from './frames'

/**
 * Everything that takes time. It ends with the scope that it was made in: what is under way stops,
 * and what waits for it never goes on.
 */
export interface Timeline {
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

export function useTimeline(): Timeline {
  const scope = getCurrentScope()
  if (!scope) throw new Error('A timeline needs a scope that ends it')
  const { AC } = useAppStore()

  /** `begin` starts something that takes time, and returns how to stop it. */
  const during = <Result>(begin: (done: (result: Result) => void) => () => void) =>
    new Promise<Result>((resolve) => {
      if (!scope.active) return
      const stop = begin((result) => {
        if (scope.active) resolve(result)
      })
      scope.run(() => onScopeDispose(stop))
    })

  return {
    wait: (seconds) =>
      during<void>((done) => {
        const timer = setTimeout(done, seconds * 1000)
        return () => clearTimeout(timer)
      }),

    showFor: (seconds, first) => during<Frame>((done) => afterShowing(seconds, done, first)),

    flash: (seconds, element) =>
      during<void>((done) => (element ? flash(seconds, element, done) : () => {})),

    play(name) {
      if (!scope.active) return
      AC.sound(name).catch((error: unknown) => {
        console.error(`The sound ${name} cannot be played:`, String(error))
      })
    },

    speak: (text, speed) =>
      during((done) => {
        let isSpeaking = true
        const end = (heard: boolean) => {
          isSpeaking = false
          done(heard)
        }
        AC.sound([...text], speed).then(end, (error: unknown) => {
          console.error('A question cannot be read aloud:', String(error))
          end(false)
        })
        return () => {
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
