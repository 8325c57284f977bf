import { clock } from '@/utils/hiddenTime'
import { ServerFailure } from '@/utils/serverFailure'

/** Milliseconds without a reply after which a sign-in may be lost. */
const PATIENCE = 30_000

const overtaken = () => new ServerFailure('Another sign-in has begun', { told: true })

/**
 * With a slow server the form can be used again before anybody is in. Who presses once more with the same
 * texts joins the sign-in that is under way, unless it may be lost; with others a new one takes its place.
 * The last press alone hears how it ends. What nobody waits for any more is ended with all its calls, or
 * they would take the connections from those that follow.
 */
export function joinSignIns<Texts extends object, Result>(
  signIn: (
    texts: Texts,
    /** Passes a reply on, unless another sign-in has begun by then. */
    whileCurrent: <Reply>(reply: Promise<Reply>) => Promise<Reply>,
    /** Ends its calls. */
    signal: AbortSignal,
  ) => Promise<Result>,
) {
  let current: { typed: string; heardAt: number; calls: AbortController } | undefined
  let outcome: Promise<Result>
  let presses = 0

  /** Also whether it has let somebody in, whose first page may take its time. */
  const isUnderWay = (texts: Texts) =>
    current?.typed === JSON.stringify(texts) && clock() - current.heardAt < PATIENCE

  /** Nobody is let in by what is under way. */
  function forget() {
    current?.calls.abort()
    current = undefined
  }

  function begin(texts: Texts) {
    forget()
    const calls = new AbortController()
    const own = { typed: JSON.stringify(texts), heardAt: clock(), calls }
    current = own
    const whileCurrent = <Reply>(reply: Promise<Reply>) =>
      reply.finally(() => {
        if (current !== own) throw overtaken()
        own.heardAt = clock()
      })
    outcome = signIn(texts, whileCurrent, calls.signal)
    outcome.then(
      () => (own.heardAt = Infinity),
      () => current === own && forget(),
    )
  }

  async function press(texts: Texts): Promise<Result> {
    const own = (presses += 1)
    if (!isUnderWay(texts)) begin(texts)
    return outcome.finally(() => {
      if (own !== presses) throw overtaken()
    })
  }

  return { isUnderWay, press, forget }
}
