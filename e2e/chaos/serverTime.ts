import type { Journal } from './journal'

/** Calls wait by the time of the tablets, which passes faster than that of the service. */
export function createServerTime(journals: readonly Journal[]) {
  const waiting = new Set<() => void>()

  return {
    /** Until so many milliseconds have passed for one of the tablets. */
    wait: (milliseconds: number) =>
      new Promise<void>((resolve) => {
        const since = journals.map(({ passed }) => passed)
        function look() {
          if (journals.every(({ passed }, index) => passed - since[index] < milliseconds)) return
          waiting.delete(look)
          resolve()
        }
        waiting.add(look)
      }),
    /** Time has passed. */
    turn: () => waiting.forEach((look) => look()),
  }
}
