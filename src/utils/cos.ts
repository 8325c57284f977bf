import axios from 'axios'
import { withTimeout } from 'es-toolkit'
import { settings } from '@/config/settings'
import { download } from './download'
import { host } from './host'
import { presign, type StorageKeys } from './presign'

interface StoredObject {
  bucket: string
  region: string
  key: string
}

/** Milliseconds that the keys may take. */
const KEYS_PATIENCE = 30_000

/** Storages take no address that is valid for longer than a week. In seconds. */
const LONGEST = 7 * 24 * 3600

let keys: Promise<StorageKeys> | undefined

/** Some servers count milliseconds. */
const inSeconds = (time: number) => Math.floor(time > 1e11 ? time / 1000 : time)

async function askForKeys(): Promise<StorageKeys> {
  const reply = await withTimeout(async () => host().store.getCosCredentials?.(), KEYS_PATIENCE)
  if (!reply?.body) throw new Error('The server gives no keys to the object storage')
  const startTime = inSeconds(reply.body.startTime)
  const expireTime = Math.min(inSeconds(reply.body.expireTime), startTime + LONGEST)
  return { ...reply.body, startTime, expireTime }
}

function drop(held: Promise<StorageKeys>) {
  if (keys === held) keys = undefined
}

/** The keys are asked for when a request needs them, and serve all requests until they expire. */
function holdKeys(): Promise<StorageKeys> {
  if (keys) return keys
  const held = askForKeys()
  keys = held
  held.then(
    ({ startTime, expireTime }) => setTimeout(() => drop(held), (expireTime - startTime) * 1000),
    () => drop(held),
  )
  return held
}

/** Where the objects of a bucket are served. */
function addressOf(bucket: string): string {
  const { domain = settings.competitionDomain } = host().store
  const address = settings.cosDomain || `${domain}/storage/{bucket}`
  return address.replace('{bucket}', encodeURIComponent(bucket)).replace(/\/+$/, '')
}

/** The client of the object storage. */
export const cos = {
  /** Gets the bytes of an object. Always ends, with them or with an error. */
  async getObject({ bucket, region, key }: StoredObject): Promise<ArrayBuffer> {
    const held = holdKeys()
    const url = presign(addressOf(bucket), key, region, await held)
    try {
      const { data } = await download<ArrayBuffer>(url, {
        responseType: 'arraybuffer',
        onDownloadProgress: ({ loaded, total }) => console.debug(key, loaded, total),
      })
      return data
    } catch (error) {
      const status = axios.isAxiosError(error) ? error.response?.status : undefined
      // Keys may be refused before their time is up. Whoever asks again gets new ones.
      if (status !== 404) drop(held)
      // The caught error names the address, which opens the object to anybody.
      throw new Error(
        status ? `The object storage answers ${status}` : 'CORS blocked or network error',
      )
    }
  },
}
