import { delay } from 'es-toolkit'

/** Milliseconds after which the other tabs surely know what one has saved. */
const SETTLED = 500

/** The locks that all tabs of the app share. Old iPads, and pages of a plain-HTTP server, have none. */
async function sharedLocks() {
  const { locks }: Partial<Navigator> = navigator
  try {
    // A web view may have them, and refuse them to the device's own files.
    await locks?.query()
    return locks
  } catch {
    return undefined
  }
}

/**
 * Does work that no two tabs of the app may do at the same time, as far as the browser can tell.
 * `hasWaited` says that it was being done, and perhaps by another tab to its end.
 */
export async function inOneTab<Result>(
  name: string,
  work: (hasWaited: boolean) => Promise<Result>,
): Promise<Result> {
  const locks = await sharedLocks()
  if (!locks) return work(false)

  return new Promise((resolve, reject) => {
    /** The next tab gets its turn when it knows of this work; whoever asked for it goes on at once. */
    async function hold(hasWaited: boolean) {
      const outcome = work(hasWaited)
      resolve(outcome)
      await Promise.allSettled([outcome])
      await delay(SETTLED)
    }

    async function takeTurn() {
      const isDone = await locks!.request(name, { ifAvailable: true }, async (lock) => {
        if (lock) await hold(false)
        return Boolean(lock)
      })
      if (!isDone) await locks!.request(name, () => hold(true))
    }
    takeTurn().catch(reject)
  })
}
