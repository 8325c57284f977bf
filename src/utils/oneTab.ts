import { delay } from 'es-toolkit'

/** Milliseconds after which all tabs surely know what one of them has saved. */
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
 * `hasWaited` says that another tab was at it, and may have done it.
 */
export async function inOneTab<Result>(
  name: string,
  work: (hasWaited: boolean) => Promise<Result>,
): Promise<Result> {
  const locks = await sharedLocks()
  if (!locks) return work(false)

  return new Promise((resolve, reject) => {
    /** Nobody waits for the others to hear of it, but them. */
    async function hold(hasWaited: boolean) {
      await work(hasWaited).then(resolve, reject)
      await delay(SETTLED)
      return true
    }
    locks
      .request(name, { ifAvailable: true }, (lock) => lock !== null && hold(false))
      .then((isDone) => isDone || locks.request(name, () => hold(true)))
      .catch(reject)
  })
}
