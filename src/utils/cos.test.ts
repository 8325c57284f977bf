// @vitest-environment node
import axios from 'axios'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import type { CosCredentials } from '@/api/competition/types'
import { settings } from '@/config/settings'
import { startSandbox } from '../../sandbox/service'
import { signInAs } from '../../sandbox/testPlayer'
import { cos } from './cos'
import { provideHost, type Host } from './host'

let service: Awaited<ReturnType<typeof startSandbox>>
let credentials: CosCredentials

// The server and the keys are fetched once and shared; the tests below only vary where the storage
// is and how long the keys last.
beforeAll(async () => {
  service = await startSandbox({ port: 0 })
  const call = await signInAs(service.url, 'HT1001')
  const getCosCredentials = () => call<CosCredentials>('GET /competitionPlayer/tts/credentials')
  credentials = (await getCosCredentials()).body
  provideHost({ store: { domain: service.url, getCosCredentials } } as unknown as Host)
  // Browsers know every name below localhost as this machine; Node has to be told.
  Object.assign(axios.defaults, { lookup: async () => '127.0.0.1' })
})
afterAll(() => service.stop())
beforeEach(() => {
  vi.stubGlobal('location', { href: service.url })
  vi.spyOn(console, 'debug').mockImplementation(() => {})
})

// Without an address the storage is looked for below the server's own domain; the others name the
// bucket in the path or in the host, with and without a closing slash.
it.each([
  '',
  'http://localhost:PORT/storage/{bucket}/',
  'http://{bucket}.localhost:PORT',
  'http://speech-21.localhost:PORT/',
])('gets a recording from a storage at "%s"', async (address) => {
  // The port is known only once the server runs, so it is filled in here.
  settings.cosDomain = address.replace('PORT', String(service.port))
  const { bucket, region } = credentials
  const recording = await cos.getObject({ bucket, region, key: 'speech/1.5/一百零五+三.mp3' })
  expect(recording.byteLength).toBeGreaterThan(1000)
})

// Times above 1e11 are divided by 1000. A month is cut to a week: as a timer, 2,592,000,000
// milliseconds would exceed the 32-bit limit of 2,147,483,647 and run out at once, dropping the
// keys before the second request.
it.each([
  ['count milliseconds', 900, 1000],
  ['last for a month', 30 * 24 * 3600, 1],
])('asks once for keys that %s', async (_, lifetime, second) => {
  settings.cosDomain = ''
  const { bucket, region, startTime } = credentials
  const key = 'speech/1/七.mp3'
  // Those at hand are refused here, and dropped.
  await expect(cos.getObject({ bucket: 'another', region, key })).rejects.toThrow('403')

  const times = { startTime: startTime * second, expireTime: (startTime + lifetime) * second }
  const getCosCredentials = vi.fn(async () => ({ body: { ...credentials, ...times } }))
  provideHost({ store: { domain: service.url, getCosCredentials } } as unknown as Host)
  // One after the other, so the second request must find the keys that the first one left.
  for (let time = 0; time < 2; time++) await cos.getObject({ bucket, region, key })
  expect(getCosCredentials).toHaveBeenCalledTimes(1)
})
