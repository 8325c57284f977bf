import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/** Temporary keys to an object storage. Times are seconds since 1970, by the server's clock. */
export interface StorageKeys {
  secretId: string
  secretKey: string
  /** Empty where the storage needs none. */
  token: string
  startTime: number
  expireTime: number
}

const ALGORITHM = 'AWS4-HMAC-SHA256'

const sign = (key: Uint8Array, text: string) => hmac(sha256, key, utf8ToBytes(text))

const encode = (text: string) =>
  encodeURIComponent(text).replace(
    /[!'()*]/g,
    (mark) => `%${mark.charCodeAt(0).toString(16).toUpperCase()}`,
  )

/**
 * Makes an address of an object from which anybody can get it as long as the keys are valid (AWS
 * Signature Version 4). A device with a wrong clock signs as well as any other. The libraries for
 * this need Web Crypto, which pages from a hall's server lack: it speaks plain HTTP.
 */
export function presign(endpoint: string, path: string, region: string, keys: StorageKeys): string {
  const url = new URL(`${endpoint}/${path.split('/').map(encode).join('/')}`, location.href)
  const time = new Date(keys.startTime * 1000).toISOString().replace(/[:-]|\.\d+/g, '')
  const scope = [time.slice(0, 8), region, 's3', 'aws4_request']
  const query = Object.entries({
    'X-Amz-Algorithm': ALGORITHM,
    'X-Amz-Credential': [keys.secretId, ...scope].join('/'),
    'X-Amz-Date': time,
    'X-Amz-Expires': String(keys.expireTime - keys.startTime),
    ...(keys.token && { 'X-Amz-Security-Token': keys.token }),
    'X-Amz-SignedHeaders': 'host',
  })
    .map(([name, value]) => `${name}=${encode(value)}`)
    .join('&')

  const request = ['GET', url.pathname, query, `host:${url.host}`, '', 'host', 'UNSIGNED-PAYLOAD']
  const digest = bytesToHex(sha256(utf8ToBytes(request.join('\n'))))
  const key = scope.reduce(sign, utf8ToBytes(`AWS4${keys.secretKey}`))
  const signature = sign(key, [ALGORITHM, time, scope.join('/'), digest].join('\n'))
  return `${url.origin}${url.pathname}?${query}&X-Amz-Signature=${bytesToHex(signature)}`
}
