/*
 * Notes an arriving call with its body and user, then lets respond answer it or apply a fault. The
 * note comes first, so calls that a fault cuts off are listed too.
 */
import { readBody, type Exchange, type Reply } from '../web/http'
import type { Control } from './control'
import { respond } from './faults'

export interface ArrivedCall {
  method: string
  path: string
  query: Record<string, string>
  body: unknown
  token: string
}

/** Notes a call of any server, and answers it, unless a fault is set for its path. */
export async function takeCall(
  control: Control,
  { request, response, url, path }: Exchange,
  answer: (call: ArrivedCall) => Promise<Reply> | Reply,
  userOf: (token: string) => unknown = () => undefined,
) {
  const { method = 'GET', headers } = request
  const token = headers.authorization?.replace(/^Bearer /, '') ?? ''
  const query = Object.fromEntries(url.searchParams)
  const body = await readBody(request)
  control.requests.push({ method, path: url.pathname, query, body, user: userOf(token) })
  // Faults match the full pathname, as noted above, while the handler gets the exchange's own
  // path.
  await respond(response, control, url.pathname, async () =>
    answer({ method, path, query, body, token }),
  )
}
