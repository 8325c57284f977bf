/*
 * Builds the handler for the REST calls. The areas' tables of open and signed-in calls are
 * flattened into one list of routes, and a request is tried against it in order until an address
 * fits. Signed-in calls are wrapped so that `world.tokens` first turns the token into a player.
 * Results and failures alike leave as an envelope of code, body and message.
 */
import { randomBytes } from 'node:crypto'
import type { MergeRequest } from '../../src/api/competition/types'
import type { Control } from '../control/control'
import { takeCall } from '../control/takeCall'
import { Refusal, replyTo, type Handler, type Reply } from '../web/http'
import type { World } from '../world'
import { appCalls } from './app'
import { textsOf, type Area, type Call } from './call'
import { contestCalls } from './contest'
import { fileCalls } from './files'
import { paperCalls } from './paper'
import { playerCalls } from './player'
import { previewCalls } from './preview'
import { signInCalls } from './signIn'
import { speechCalls } from './speech'
import { trainingCalls } from './training'

const MERGE_LIMIT = 100

/** The named parts of `path`, when the method and the path are those of `address`. */
function match(address: string, method: string, path: string): Call['params'] | undefined {
  const names = address.split(/[ /]+/)
  // The leading slash makes an empty first piece, which `slice(1)` drops. `/user/getInfo` with
  // `GET` thus gives `GET`, `user`, `getInfo`, in step with the address split at its space and
  // slashes.
  const parts = [method, ...path.split('/').slice(1)]
  if (names.length !== parts.length) return undefined
  const params: Call['params'] = {}
  for (const [index, name] of names.entries()) {
    if (name.startsWith(':')) params[name.slice(1)] = decodeURIComponent(parts[index])
    else if (name !== parts[index]) return undefined
  }
  return params
}

/** The REST calls of the contest server. */
export function restApi(world: World, control: Control): Handler {
  const areas: Area[] = [
    signInCalls(world),
    playerCalls(world),
    contestCalls(world),
    paperCalls(world),
    trainingCalls(world),
    previewCalls(world),
    speechCalls(world),
    fileCalls(world),
    appCalls(),
    { open: { 'POST /common/merge/open': merge } },
  ]

  const routes = areas.flatMap(({ open = {}, signedIn = {} }) => [
    ...Object.entries(open),
    ...Object.entries(signedIn).map(([address, answer]) => {
      const checked = (call: Call) => {
        // Looked up on each call, so a token deleted at logout stops working with the next
        // request.
        const player = world.tokens.get(call.token)
        if (!player) throw new Refusal('401', '登录已失效，请重新登录', 401)
        return answer({ ...call, player })
      }
      return [address, checked] as const
    }),
  ])

  async function answer(method: string, path: string, call: Omit<Call, 'params'>): Promise<Reply> {
    try {
      for (const [address, answerCall] of routes) {
        const params = match(address, method, path)
        if (!params) continue
        // Functions that return nothing answer with an explicit null, since JSON would drop an
        // undefined `body`.
        const body = (await answerCall({ ...call, params })) ?? null
        return { status: 200, body: { code: '0', body, msg: '操作成功' } }
      }
      throw new Refusal('100404', '该接口尚未开放')
    } catch (error) {
      return replyTo(error)
    }
  }

  /** Several GET calls in one exchange; each has its envelope under its key. */
  async function merge(call: Call) {
    if (!Array.isArray(call.body) || call.body.length > MERGE_LIMIT) {
      throw new Refusal('400', '请求的内容有误', 400)
    }
    // `answer` turns what a call throws into an envelope, so one refused call leaves the others
    // intact. A request without `url` or `key` throws outside it and fails the whole merge. As the
    // method is fixed to GET, a merge can't contain another merge.
    const envelopes = call.body.map(async (request: Partial<MergeRequest>) => {
      const { url, key } = textsOf(request, 'url', 'key')
      const query = request.params ?? {}
      return [key, (await answer('GET', url, { ...call, query, body: undefined })).body] as const
    })
    // If two requests share a key, the later one's envelope stays.
    return Object.fromEntries(await Promise.all(envelopes))
  }

  return (exchange) => {
    const signIn: Call['signIn'] = (player) => {
      const newToken = randomBytes(24).toString('base64url')
      world.tokens.set(newToken, player)
      exchange.response.setHeader('Authorization', `Bearer ${newToken}`)
    }
    return takeCall(
      control,
      exchange,
      ({ method, path, ...call }) => answer(method, path, { ...call, signIn }),
      (token) => world.tokens.get(token)?.id,
    )
  }
}
