import type { ServerResponse } from 'node:http'
import { cutOff, send, type Reply } from '../web/http'
import type { Control } from './control'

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
  /**
   * The `status` comes from a gateway that has given up first: so many milliseconds later the server does
   * what it was asked.
   */
  actsAfter?: number
  /** Envelope in place of an answer. */
  envelope?: unknown
  /**
   * The connection breaks, before the call is handled or when its answer is ready. Or it stays, and no
   * answer ever comes, though the server has done what it was asked.
   */
  drop?: 'before' | 'after' | 'silently'
}

function take(faults: Fault[], path: string): Fault | undefined {
  const fault = faults.find((one) => path.startsWith(one.path))
  if (fault?.isInTurn) faults.push(...faults.splice(faults.indexOf(fault), 1))
  if (fault?.times === undefined) return fault
  fault.times -= 1
  if (fault.times <= 0) faults.splice(faults.indexOf(fault), 1)
  return fault
}

/** Answers a call as `answer` says, or as the next fault for its path does. */
export async function respond(
  response: ServerResponse,
  { faults, wait }: Control,
  path: string,
  answer: () => Promise<Reply>,
) {
  const { delay, status, body, actsAfter, envelope, drop } = take(faults, path) ?? {}
  if (delay) await wait(delay)
  if (drop === 'before') return cutOff(response)
  if (status !== undefined) {
    send(response, { status, body })
    if (actsAfter === undefined) return
    await wait(actsAfter)
    return void (await answer())
  }
  if (envelope !== undefined) return send(response, { status: 200, body: envelope })

  const reply = await answer()
  if (drop === 'after') cutOff(response)
  else if (!drop) send(response, reply)
}
