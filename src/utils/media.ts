import type { AxiosRequestConfig } from 'axios'
import { fromBase64, toBase64 } from './base64'
import { cos } from './cos'
import { download } from './download'
import { fetchFile, isRemote } from './files'
import { host } from './host'

/** A sound as data. Both texts are empty when the server has no such sound. */
export interface SoundData {
  contentType: string
  base64Str: string
}

const soundData = (bytes: ArrayBuffer): SoundData => ({
  contentType: 'audio/x-mp3',
  base64Str: toBase64(new Uint8Array(bytes)),
})

/** The message stays empty: only the caller knows what to tell the user. */
const failure = (cause: unknown) => new Error('', { cause })

/** Gets a file; nothing when the server answers with another status than 200. */
async function getFile<Data>(url: string, options: AxiosRequestConfig): Promise<Data | undefined> {
  try {
    const { status, data } = await download<Data>(url, { ...options, validateStatus: null })
    return status === 200 ? data : undefined
  } catch (cause) {
    throw failure(cause)
  }
}

/** The bytes of a sound. */
export const getSound = (url: string, headers?: AxiosRequestConfig['headers']) =>
  getFile<ArrayBuffer>(url, { responseType: 'arraybuffer', headers })

export async function getAudioBase64(url: string): Promise<SoundData> {
  const token = host().store.token.replace('Bearer ', '')
  const sound = await getSound(url, { Authorization: `Bearer ${token}` })
  return sound ? soundData(sound) : { contentType: '', base64Str: '' }
}

/** Gets a recording from the object storage. */
export async function getCosAudioBase64(key: string): Promise<SoundData> {
  const { cosCredentials } = host().store
  if (!cosCredentials) throw new Error('The bucket of the recordings is not known yet')
  const { bucket, region } = cosCredentials
  const sound = await cos.getObject({ bucket, region, key })
  if (sound.byteLength === 0) throw new Error(`The recording ${key} is empty`)
  return soundData(sound)
}

/** A page-local address of a picture, fetched afresh; the caller releases it. Empty: no picture. */
export async function getImageBlob(url: string): Promise<string> {
  const picture = await getFile<Blob>(`${url}?v=${Math.random()}`, { responseType: 'blob' })
  return picture ? URL.createObjectURL(picture) : ''
}

const showImg = (url: string) =>
  new Promise<HTMLImageElement>((resolve, reject) => {
    const image = new Image()
    image.crossOrigin = 'anonymous'
    image.onload = () => resolve(image)
    image.onerror = () => reject(failure(`The picture ${url} cannot be loaded`))
    image.src = url
  })

/** Loads a picture so that a canvas it is drawn on can still be read. */
export async function loadImg(url: string): Promise<HTMLImageElement> {
  if (!isRemote(url)) return showImg(url)
  const picture = await fetchFile(url).catch((cause: unknown) => {
    throw failure(cause)
  })
  const address = URL.createObjectURL(picture)
  return showImg(address).finally(() => URL.revokeObjectURL(address))
}

/** The data of a data URL. Throws when its payload is no Base64. */
export function convertBase64ToBlob(base64: string): Blob {
  const [head, payload] = base64.split(',')
  if (payload === undefined) return new Blob([])
  return new Blob([fromBase64(payload)], { type: /:(.*?);/.exec(head)?.[1] })
}
