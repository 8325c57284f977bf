import { Refusal } from '../web/http'
import type { Player } from '../world'

/** A REST call on its way to the function that answers it. */
export interface Call {
  /** The named parts of the path. */
  params: Record<string, string>
  query: Record<string, unknown>
  body: unknown
  token: string
  /** Gives the caller a token of this player, in the reply's header. */
  signIn(player: Player): void
}

type PlayerCall = Call & { player: Player }

/**
 * The calls of one area, each under its method and path. What a function returns becomes the
 * envelope's `body`; a `Refusal` that it throws becomes the whole envelope.
 */
export interface Area {
  /** Calls that anyone may make. */
  open?: Record<string, (call: Call) => unknown>
  /** Calls that need a player's token. */
  signedIn?: Record<string, (call: PlayerCall) => unknown>
}

/** The named fields of a record from outside, as texts; ids may have come as numbers. */
export function textsOf<Name extends string>(
  record: unknown,
  ...names: Name[]
): Record<Name, string> {
  const fields = new Map(Object.entries(record ?? {}))
  const texts = names.map((name) => {
    const value: unknown = fields.get(name)
    if (typeof value !== 'string' && typeof value !== 'number') {
      throw new Refusal('400', `请求缺少参数：${name}`, 400)
    }
    return [name, String(value)]
  })
  return Object.fromEntries(texts) as Record<Name, string>
}
