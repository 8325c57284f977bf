import { isOutage } from '@/utils/serverFailure'

/** Something that the server has to take. */
export interface Delivery {
  what: string
  /** Another way may have been faster, or the organisers may have begun anew. */
  isWaiting(): boolean
  send(): Promise<unknown>
}

/**
 * Sends one after another, and tells of each that was tried whether the server has taken it. One that
 * fails holds nobody up, but when the server is out of reach the rest stay too. `signIn` names the
 * sign-in: nothing goes out under the next one.
 */
export async function deliver(deliveries: readonly Delivery[], signIn: () => string) {
  const outcomes: boolean[] = []
  const sender = signIn()
  for (const { what, isWaiting, send } of deliveries) {
    if (!sender || signIn() !== sender) break
    if (!isWaiting()) continue
    try {
      await send()
      outcomes.push(true)
    } catch (error) {
      console.error(`The server did not take ${what}:`, String(error))
      outcomes.push(false)
      if (isOutage(error)) break
    }
  }
  return outcomes
}
