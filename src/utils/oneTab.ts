import { delay } from 'es-toolkit'

/** Milliseconds after which a tab surely knows what another one has saved. */
const SETTLED = 200

/**
 * Does work that no two tabs of the app may do at the same time. One that has waited for another tab
 * finds what that has changed. Old iPads, and pages of a plain-HTTP server, have no such locks: there
 * it is done at once.
 */
export async function inOneTab<Result>(name: string, work: () => Promise<Result>): Promise<Result> {
  const { locks }: Partial<Navigator> = navigator
  if (!locks) return work()
  const free = { ifAvailable: true }
  const first = await locks.request(name, free, async (lock) => lock && { result: await work() })
  if (first) return first.result
  return locks.request(name, async () => {
    await delay(SETTLED)
    return work()
  })
}
