import { isOutage, ServerFailure } from '@/utils/serverFailure'
import type { Refusable } from './refusals'

/** Milliseconds. Nobody stands longer before a server that does not answer; what is slower goes on. */
export const PATIENCE = 10_000

/** Calls that may be under way at once: browsers allow six to a server, and the polls need theirs. */
export const AT_ONCE = 3

/** Something that the server has to take. */
export interface Delivery extends Refusable {
  what: string
  /** Another way may have been faster, or the organisers may have begun anew. */
  isWaiting(): boolean
  send(): Promise<unknown>
  /** It may arrive beside those before it. */
  isFree?: boolean
}

/**
 * Sends one after another, and tells of each that was tried whether the server has taken it, but not of
 * what it refuses once more. Free ones overlap once a first one has got through. One that fails holds
 * nobody up, but when the server is out of reach the rest stay too. `signIn` names the sign-in: nothing
 * goes out under the next one.
 */
export async function deliver(deliveries: Iterable<Delivery>, signIn: () => string) {
  const outcomes: boolean[] = []
  const underWay = new Set<Promise<void>>()
  const sender = signIn()
  let isOut = false

  async function attempt({ what, send, refusals }: Delivery) {
    try {
      await send()
      outcomes.push(true)
    } catch (error) {
      console.error(`The server did not take ${what}:`, String(error))
      if (!refusals) outcomes.push(false)
      isOut ||= isOutage(error)
    }
  }

  for (const delivery of deliveries) {
    const room = delivery.isFree && outcomes.includes(true) ? AT_ONCE : 1
    while (underWay.size >= room) await Promise.race(underWay)
    if (isOut || !sender || signIn() !== sender) break
    if (!delivery.isWaiting()) continue
    const outcome = attempt(delivery).finally(() => underWay.delete(outcome))
    underWay.add(outcome)
    if (!delivery.isFree) await outcome
  }
  await Promise.all(underWay)
  return outcomes
}

/**
 * For all but the last of several calls that belong together: a call is signed with whoever is in when it
 * is made, so none follows once another user is. `signIn` names the sign-in.
 */
export async function underOneUser<Reply>(signIn: () => string, call: Promise<Reply>) {
  const sender = signIn()
  const reply = await call
  if (signIn() !== sender) throw userHasLeft()
  return reply
}

export const userHasLeft = () =>
  new ServerFailure('The user has left', { isLost: true, told: true })

/** Whoever sends a thing that is under way already gets the reply to that. */
export function joinSends<Thing, Reply, Details extends unknown[] = []>(
  submit: (thing: Thing, ...details: Details) => Promise<Reply>,
) {
  const underWay = new Map<Thing, Promise<Reply>>()

  function send(thing: Thing, ...details: Details): Promise<Reply> {
    const reply =
      underWay.get(thing) ?? submit(thing, ...details).finally(() => underWay.delete(thing))
    underWay.set(thing, reply)
    return reply
  }

  return { underWay: underWay as ReadonlyMap<Thing, Promise<Reply>>, send }
}
