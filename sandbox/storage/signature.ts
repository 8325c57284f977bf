import { createHash, createHmac } from 'node:crypto'
import type { IncomingMessage } from 'node:http'
import type { CosCredentials } from '../../src/api/competition/types'

const ALGORITHM = 'AWS4-HMAC-SHA256'
const UNSIGNED = 'UNSIGNED-PAYLOAD'

/**
 * Seconds by which the time in a signature may differ from this service's clock, as S3 has it. By
 * default the keys live no longer, so a device with a wrong clock may sign with their `startTime`.
 */
const MAX_SKEW = 15 * 60

/** S3 refuses addresses that are signed for longer than a week. */
const MAX_LIFETIME = 7 * 24 * 3600

/** What a request says of its signature. */
export interface Claim {
  keyId: string
  token: string
  signedHeaders: string
  signature: string
  /** "20240827T093000Z" */
  date: string
  payloadHash: string
  /** Seconds from `date` on in which the signature counts. */
  lifetime: number
}

const sha256 = (text: string) => createHash('sha256').update(text).digest('hex')

const encode = (text: string) =>
  encodeURIComponent(text).replace(
    /[!'()*]/g,
    (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`,
  )

/** Finds the signature in the headers or, when an address was signed, in its query. */
export function claimOf({ headers }: IncomingMessage, { searchParams }: URL): Claim | undefined {
  const header = (name: string) => String(headers[name] ?? '')
  const field = (name: string) => searchParams.get(`X-Amz-${name}`) ?? ''

  const inHeader = /^(\S+) Credential=([^/]+)[^,]+, *SignedHeaders=([^,]+), *Signature=(\S+)$/.exec(
    header('authorization'),
  )
  if (inHeader?.[1] === ALGORITHM) {
    const [, , keyId, signedHeaders, signature] = inHeader
    return {
      keyId,
      signedHeaders,
      signature,
      token: header('x-amz-security-token'),
      date: header('x-amz-date'),
      payloadHash: header('x-amz-content-sha256'),
      lifetime: MAX_SKEW,
    }
  }
  if (field('Algorithm') !== ALGORITHM) return undefined
  return {
    keyId: field('Credential').split('/')[0],
    signedHeaders: field('SignedHeaders'),
    signature: field('Signature'),
    token: field('Security-Token'),
    date: field('Date'),
    payloadHash: UNSIGNED,
    lifetime: Number(field('Expires')),
  }
}

/** Whether the signature counts at this time. */
export function isTimely({ date, lifetime }: Claim): boolean {
  const iso = date.replace(/^(\d{4})(\d\d)(\d\d)T(\d\d)(\d\d)(\d\d)Z$/, '$1-$2-$3T$4:$5:$6Z')
  const age = (Date.now() - Date.parse(iso)) / 1000
  return age >= -MAX_SKEW && age <= lifetime && lifetime <= MAX_LIFETIME
}

/** Nothing but the hash of an empty text fits a GET. */
export const fitsEmptyBody = ({ payloadHash }: Claim) =>
  payloadHash === UNSIGNED || payloadHash === sha256('')

/** The signature that the holder of `keys` puts under this request (AWS Signature Version 4). */
export function signatureFor(
  { method, headers }: IncomingMessage,
  url: URL,
  { date, signedHeaders, payloadHash }: Claim,
  { region, secretKey }: CosCredentials,
): string {
  const query = new URLSearchParams(url.search)
  query.delete('X-Amz-Signature')
  query.sort()
  const canonicalRequest = [
    method,
    decodeURIComponent(url.pathname).split('/').map(encode).join('/'),
    [...query].map((field) => field.map(encode).join('=')).join('&'),
    ...signedHeaders.split(';').map((name) => `${name}:${String(headers[name] ?? '').trim()}`),
    '',
    signedHeaders,
    payloadHash,
  ].join('\n')

  const scope = [date.slice(0, 8), region, 's3', 'aws4_request']
  const signingKey = scope.reduce<string | Buffer>(
    (key, part) => createHmac('sha256', key).update(part).digest(),
    `AWS4${secretKey}`,
  )
  return createHmac('sha256', signingKey)
    .update([ALGORITHM, date, scope.join('/'), sha256(canonicalRequest)].join('\n'))
    .digest('hex')
}
