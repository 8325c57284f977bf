import type { ServerResponse } from 'node:http'
import { setTimeout as sleep } from 'node:timers/promises'
import { cutOff, send, type Reply } from '../web/http'

/** One thing that goes wrong with the calls whose path begins with `path`. */
export interface Fault {
  path: string
  /** How many calls it strikes; without it, all of them. */
  times?: number
  /** Once it has struck, the other faults for its calls have their turn. */
  isInTurn?: boolean
  /** Milliseconds before the call is handled. */
  delay?: number
  /** HTTP status in place of an answer, with `body` as its content. */
  status?: number
  body?: unknown
  /** Envelope in place of an answer. */
  envelope?: unknown
  /** The connection breaks, before the call is handled or when its answer is ready. */
  drop?: 'before' | 'after'
}

function take(faults: Fault[], path: string): Fault | undefined {
  const fault = faults.find((one) => path.startsWith(one.path))
  if (fault?.isInTurn) faults.push(...faults.splice(faults.indexOf(fault), 1))
  if (fault?.times === undefined) return fault
  fault.times -= 1
  if (fault.times <= 0) faults.splice(faults.indexOf(fault), 1)
  return fault
}

/** The reply to a call, unless a fault is set for it. Without one the connection has to break. */
async function disturbed(
  faults: Fault[],
  path: string,
  answer: () => Promise<Reply>,
): Promise<Reply | undefined> {
  const fault = take(faults, path)
  if (fault?.delay) await sleep(fault.delay)
  if (fault?.drop === 'before') return undefined
  if (fault?.status !== undefined) return { status: fault.status, body: fault.body }
  if (fault?.envelope !== undefined) return { status: 200, body: fault.envelope }

  const reply = await answer()
  return fault?.drop === 'after' ? undefined : reply
}

/** Answers a call as `answer` says, or as the next fault for its path does. */
export async function respond(
  response: ServerResponse,
  faults: Fault[],
  path: string,
  answer: () => Promise<Reply>,
) {
  const reply = await disturbed(faults, path, answer)
  if (reply) send(response, reply)
  else cutOff(response)
}
