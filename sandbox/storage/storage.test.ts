// @vitest-environment node
import { AwsClient } from 'aws4fetch'
import { afterEach, beforeEach, expect, it } from 'vitest'
import type { CosCredentials, TtsItem } from '../../src/api/competition/types'
import { startSandbox } from '../service'
import { signInAs } from '../testPlayer'

let service: Awaited<ReturnType<typeof startSandbox>>

beforeEach(async () => {
  // Port 0 lets tests run beside other services. Each start makes its own world and control, so
  // keys, faults and speech of one test do not reach the next.
  service = await startSandbox({ port: 0 })
})
afterEach(() => service.stop())

const control = (path: string, body: unknown) =>
  fetch(`${service.url}/sandbox${path}`, { method: 'POST', body: JSON.stringify(body) })

/** Asks for speech and the keys to it as this player. */
async function player(loginName: string) {
  const call = await signInAs(service.url, loginName)
  return async <Body>(path: string) => (await call<Body>(`GET /competitionPlayer/tts/${path}`)).body
}

/**
 * The key names the speed's folder and then the text to speak. Its plus sign and Chinese
 * characters also put the encoding of paths to the test, since both sides must sign the same form.
 */
const KEY = 'speech/1.5/一百零五+三.mp3'

/**
 * Credentials together with what a test wants to vary about the request; whatever is left out
 * gives a valid one.
 */
interface Order extends CosCredentials {
  key?: string
  /** Seconds between the keys' start and the time in the signature. */
  delay?: number
  headers?: HeadersInit
  signQuery?: boolean
}

/** A request for a recording, signed with the keys in the order. */
function sign({ key = KEY, delay = 0, headers, signQuery, ...keys }: Order): Promise<Request> {
  const client = new AwsClient({
    accessKeyId: keys.secretId,
    secretAccessKey: keys.secretKey,
    sessionToken: keys.token,
    region: keys.region,
    service: 's3',
  })
  // Encodes part by part, because the slashes must stay separators; the plus sign becomes %2B.
  const path = key.split('/').map(encodeURIComponent).join('/')
  // Counts from the keys' own start, so the time is that of the service's clock. Dashes, colons
  // and fractions go: 2024-08-27T09:30:00.000Z becomes 20240827T093000Z.
  const datetime = new Date((keys.startTime + delay) * 1000)
    .toISOString()
    .replace(/[:-]|\.\d+/g, '')
  return client.sign(`${service.url}/storage/${keys.bucket}/${path}`, {
    headers,
    aws: { datetime, signQuery },
  })
}

const read = async (order: Order) => fetch(await sign(order))

it('lists the speech of schedules and of trainings, and reads it to whoever has keys', async () => {
  await control('/speech', { scheduleId: 7, texts: ['一十二', '加三'], speed: 0.333 })
  // `speechFor` caps the speed at 4, so this 6 comes back as 4 in the list below, while 0.333
  // stays as it is.
  await control('/speech', { scheduleId: 7, texts: ['第一题'], speed: 6 })
  await control('/speech', { scheduleId: 8, texts: ['八÷二'], speed: 1 })
  await control('/speech', { scheduleId: 'training', texts: ['九'], speed: 1 })
  const get = await player('HT1001')
  const { events } = await get<{ events: { ttsList: TtsItem[] }[] }>(
    'cacheForCurrentDate?scheduleIds=7,8',
  )
  const { ttsList } = await get<{ ttsList: TtsItem[] }>('training')
  // Schedule 7 was given speech twice and the expected list holds both, so the second call adds to
  // the first. The training's text comes last, as it has a list of its own.
  const items = [...events.flatMap((event) => event.ttsList), ...ttsList]
  expect(items.map(({ text, options }) => [text, options?.speed])).toEqual([
    ['一十二', 0.333],
    ['加三', 0.333],
    ['第一题', 4],
    ['八÷二', 1],
    ['九', 1],
  ])

  const keys = await get<CosCredentials>('credentials')
  for (const { key } of items) {
    // `claimOf` reads a signature from the headers or from the query, so each recording is fetched
    // both ways.
    for (const signQuery of [false, true]) {
      const reply = await read({ ...keys, key, signQuery })
      expect(reply.status).toBe(200)
      expect((await reply.arrayBuffer()).byteLength).toBeGreaterThan(0)
    }
  }
})

// Each row spoils one thing in an otherwise valid order. The request is signed after the change,
// so a foreign bucket carries a matching signature and fails only at the last check of
// `checkAccess`. The delays of an hour lie beyond the 15 minutes allowed in either direction: a
// signature from the past has outlived its 900 seconds, one from the future is more than 900
// seconds ahead.
it.each<[code: string, status: number, wrong: Partial<Order>]>([
  ['InvalidAccessKeyId', 403, { secretId: 'somebody' }],
  ['InvalidAccessKeyId', 403, { token: 'stolen' }],
  ['SignatureDoesNotMatch', 403, { secretKey: 'guessed' }],
  ['SignatureDoesNotMatch', 403, { region: 'elsewhere' }],
  ['XAmzContentSHA256Mismatch', 400, { headers: { 'X-Amz-Content-Sha256': 'other' } }],
  ['AccessDenied', 403, { bucket: 'speech-22' }],
  ['NoSuchKey', 404, { key: 'speech/1.5/一百零五苹果.mp3' }],
  ['NoSuchKey', 404, { key: 'speech/9/一.mp3' }],
  ['RequestTimeTooSkewed', 403, { delay: -3600 }],
  ['RequestTimeTooSkewed', 403, { delay: 3600 }],
])('answers %s (%i) to %j', async (code, status, wrong) => {
  const keys = await (await player('HT1001'))<CosCredentials>('credentials')
  // The spread of `wrong` must come second to replace the valid values.
  const reply = await read({ ...keys, ...wrong })
  expect(reply.status).toBe(status)
  expect(await reply.text()).toContain(`<Code>${code}</Code>`)
})

it('refuses requests without a signature, and one signed for another object', async () => {
  const keys = await (await player('HT1001'))<CosCredentials>('credentials')
  const { url } = await sign({ ...keys, signQuery: true })
  // The second address keeps the signature made for speed 1.5 but asks for speed 1, so the path no
  // longer matches what was signed. The third loses its query, and with it the whole claim.
  const statuses = [url, url.replace('/1.5/', '/1/'), url.split('?')[0]].map(
    async (address) => (await fetch(address)).status,
  )
  expect(await Promise.all(statuses)).toEqual([200, 403, 403])
})

it('lets pages of other origins send what a signature needs', async () => {
  const keys = await (await player('HT1001'))<CosCredentials>('credentials')
  const { url, headers } = await sign(keys)
  // A preflight carries no signature; `forAllOrigins` answers it before the storage looks for one.
  const preflight = await fetch(url, { method: 'OPTIONS', headers: { Origin: 'http://hall.test' } })
  const allowed = preflight.headers.get('access-control-allow-headers')?.toLowerCase().split(', ')
  expect(allowed).toEqual(expect.arrayContaining([...headers.keys()]))
})

it('takes keys until they expire, also when there are newer ones', async () => {
  const get = await player('HT1001')
  const older = await get<CosCredentials>('credentials')
  // Affects keys granted from here on: `expireTime` is fixed at the grant, so the older keys keep
  // theirs.
  await control('/storageKeys', { lifetime: 0 })
  const expired = await read(await get<CosCredentials>('credentials'))
  expect(expired.status).toBe(403)
  expect(await expired.text()).toContain('<Code>ExpiredToken</Code>')
  expect((await read(older)).status).toBe(200)
})

it('fails for one recording as often as it is told', async () => {
  const keys = await (await player('HT1001'))<CosCredentials>('credentials')
  // The fault names the decoded path, as the storage decodes addresses before it looks for faults.
  await control('/faults', { path: `/storage/${keys.bucket}/${KEY}`, times: 1, status: 500 })
  // Another recording in the same bucket neither meets the fault nor uses it up; the next two
  // reads show it striking once.
  expect((await read({ ...keys, key: 'speech/1.5/三.mp3' })).status).toBe(200)
  expect((await read(keys)).status).toBe(500)
  expect((await read(keys)).status).toBe(200)
})
