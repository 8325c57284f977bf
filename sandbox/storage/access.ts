/*
 * Issues temporary storage keys for one organiser's bucket and checks signed requests against
 * them. Both halves meet in `world.storageKeys`: a grant files its keys there under their id, and
 * a check finds them by the id that the request claims. Each failed check throws a `Refusal`, so a
 * request is let through when `checkAccess` returns at all.
 */
import { randomBytes } from 'node:crypto'
import type { IncomingMessage } from 'node:http'
import type { CosCredentials, Id } from '../../src/api/competition/types'
import { Refusal } from '../web/http'
import type { World } from '../world'
import { claimOf, fitsEmptyBody, isTimely, signatureFor } from './signature'

const REGION = 'sandbox'

const now = () => Math.floor(Date.now() / 1000)
const secret = () => randomBytes(24).toString('base64url')

/** Hands out new keys to the recordings of one organiser. Older ones stay valid until they expire. */
export function grantAccess(world: World, committeeId: Id): CosCredentials {
  const startTime = now()
  const keys = {
    bucket: `speech-${committeeId}`,
    region: REGION,
    secretId: secret(),
    secretKey: secret(),
    token: secret(),
    startTime,
    expireTime: startTime + world.storageKeyLifetime,
  }
  world.storageKeys.set(keys.secretId, keys)
  return keys
}

const refused = (code: string, message: string) => new Refusal(code, message, 403)

/** Lets a request through that is signed with valid keys to `bucket`. */
export function checkAccess(world: World, request: IncomingMessage, url: URL, bucket: string) {
  const claim = claimOf(request, url)
  if (!claim) throw refused('AccessDenied', 'The request is not signed')

  const keys = world.storageKeys.get(claim.keyId)
  // An unknown id leaves `keys` undefined, which equals no token, so one comparison covers both
  // cases and the steps below can rely on `keys`.
  if (keys?.token !== claim.token) {
    throw refused('InvalidAccessKeyId', 'The access key id and its security token are not known')
  }
  // The signature covers whatever hash the request names, so a wrong hash can still be signed
  // correctly and needs this check of its own.
  if (!fitsEmptyBody(claim)) {
    throw new Refusal('XAmzContentSHA256Mismatch', 'The payload hash is not that of the body', 400)
  }
  if (claim.signature !== signatureFor(request, url, claim, keys)) {
    throw refused('SignatureDoesNotMatch', 'The signature is not that of this request')
  }
  // With a lifetime of 0 both times are equal at the start, and `>=` refuses the keys at once.
  if (now() >= keys.expireTime) throw refused('ExpiredToken', 'The security token has expired')
  if (!isTimely(claim)) {
    throw refused('RequestTimeTooSkewed', 'The signature is not valid at this time')
  }
  if (bucket !== keys.bucket) throw refused('AccessDenied', 'The keys belong to another bucket')
}
