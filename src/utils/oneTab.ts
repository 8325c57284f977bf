import { delay } from 'es-toolkit'

/** Milliseconds after which a tab surely knows what another one has saved. */
const SETTLED = 200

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
  const first = await locks.request(
    name,
    { ifAvailable: true },
    async (lock) => lock && { result: await work(false) },
  )
  if (first) return first.result
  return locks.request(name, async () => {
    await delay(SETTLED)
    return work(true)
  })
}
