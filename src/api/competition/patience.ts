import { isLate, isOutage } from '@/utils/serverFailure'

/** Milliseconds. A server that answers sooner is well. */
const QUICK = 10_000
const LONGEST = 60_000

/** What calls get by now, by their paths. */
const times = new Map<string, number>()
/** What the last reply has taught, for a call that has not been made yet. */
let latest = 0
let repliedAt = -Infinity

/** Whether the server has needed long for its last reply. */
export const isSlow = () => latest > 0

const timeFor = (needed: number) => (needed < QUICK ? 0 : Math.min(needed * 2, LONGEST))

/**
 * Makes a call with its usual time, or with twice the time that the server has needed last: where that is
 * slow, what is given up too early is asked for again and again. More time only helps while the server
 * answers at all. A silent one teaches a GET alone, which holds up no other: an answer has to leave as soon
 * as the server is back.
 */
export async function patiently<Reply>(
  method: 'get' | 'post',
  path: string,
  usual: number,
  send: (timeout: number) => Promise<Reply>,
): Promise<Reply> {
  const timeout = Math.max(usual, times.get(path) ?? latest)
  const start = performance.now()
  function learn() {
    repliedAt = performance.now()
    latest = timeFor(repliedAt - start)
    times.set(path, latest)
  }
  try {
    const reply = await send(timeout)
    learn()
    return reply
  } catch (error) {
    if (!isLate(error)) {
      if (!isOutage(error)) learn()
    } else if (method === 'get' || repliedAt > start) times.set(path, timeFor(timeout))
    throw error
  }
}
