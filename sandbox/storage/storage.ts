import type { Control } from '../control/control'
import { respond } from '../control/faults'
import { Refusal, refusalFor, type Exchange, type Handler, type Reply } from '../web/http'
import type { World } from '../world'
import { checkAccess } from './access'
import { recordingAt } from './recordings'

/** What browsers ask leave for when they send a signed request. */
export const SIGNED_HEADERS = [
  'Authorization',
  'X-Amz-Content-Sha256',
  'X-Amz-Date',
  'X-Amz-Security-Token',
]

function errorReply(error: unknown): Reply {
  const { status, code, message } = refusalFor(error)
  const body = `<?xml version="1.0" encoding="UTF-8"?>
<Error><Code>${code}</Code><Message>${message}</Message></Error>`
  return { status, body, type: 'application/xml' }
}

/**
 * The S3-compatible object storage that holds the recordings. Faults and the list of arrivals know an
 * object as /storage/bucket/key, also when it was asked for at the bucket's own address.
 */
export function objectStorage(world: World, control: Control): Handler {
  async function read({ request, url, path }: Exchange): Promise<Reply> {
    try {
      if (request.method !== 'GET') {
        throw new Refusal('MethodNotAllowed', 'Objects can only be read', 405)
      }
      const [, bucket, key] = /^\/([^/]*)\/?(.*)$/.exec(decodeURIComponent(path)) ?? []
      checkAccess(world, request, url, bucket)
      const recording = await recordingAt(key)
      if (!recording) throw new Refusal('NoSuchKey', 'The specified key does not exist', 404)
      return { status: 200, body: recording, type: 'audio/mpeg' }
    } catch (error) {
      return errorReply(error)
    }
  }

  return async (exchange) => {
    const { request, response, url } = exchange
    const { method = 'GET' } = request
    const path = decodeURIComponent(`/storage${exchange.path}`)
    control.requests.push({ method, path, query: Object.fromEntries(url.searchParams) })
    await respond(response, control, path, () => read(exchange))
  }
}
