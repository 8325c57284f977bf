/*
 * Checks how sounds and pictures are fetched and turned into data, with axios.get replaced so that
 * no request leaves the test. The shared setup puts a fresh spy into `get` and a token into the
 * host before each case. Each test then decides what the request answers, and looks at the result
 * or at the options axios was given.
 */
import axios, { AxiosError, type AxiosProgressEvent } from 'axios'
import { beforeEach, expect, it, onTestFinished, vi, type MockInstance } from 'vitest'
import { load } from './audio/recording'
import { convertBase64ToBlob, getAudioBase64, getImageBlob, loadImg } from './media'
import { hostWith } from '@/testing/hostWith'

let get: MockInstance<typeof axios.get>
const reply = (status: number, bytes: number[]) => ({ status, data: Uint8Array.from(bytes) })

beforeEach(() => {
  get = vi.spyOn(axios, 'get')
  hostWith({ token: 'Bearer abc' })
})

it.each([
  [200, { contentType: 'audio/x-mp3', base64Str: 'AP+A' }],
  [404, { contentType: '', base64Str: '' }],
])('gets a sound as data, status %i', async (status, sound) => {
  // Both statuses carry the same bytes, so the 404 row proves that the body is dropped. For 200,
  // the bytes 0, 255, 128 are the bits 000000 001111 111110 000000, in Base64 "AP+A".
  get.mockResolvedValue(reply(status, [0, 255, 128]))
  expect(await getAudioBase64('sound/1.mp3')).toEqual(sound)
  const headers = { Authorization: 'Bearer abc' }
  expect(get).toHaveBeenCalledWith('sound/1.mp3', expect.objectContaining({ headers }))
})

it.each([
  ['that is kept', getAudioBase64],
  ['for which a question waits three seconds', load],
])('ends a request for a sound %s ten seconds after the last byte', async (_, ask) => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  // The request never settles, so only its signal can end it. The empty catch below keeps a late
  // rejection from failing the run as unhandled.
  get.mockReturnValue(new Promise(() => {}))
  ask('1.mp3').catch(() => {})
  const { signal, onDownloadProgress } = get.mock.calls[0][1]!
  await vi.advanceTimersByTimeAsync(9000)
  // Progress starts the ten seconds anew: 9000 + 9999 ms after the start the request still lives,
  // and one millisecond later it is aborted.
  onDownloadProgress!({ loaded: 1 } as AxiosProgressEvent)
  await vi.advanceTimersByTimeAsync(9999)
  expect(signal!.aborted).toBe(false)
  await vi.advanceTimersByTimeAsync(1)
  expect(signal!.aborted).toBe(true)
})

it('gets a picture afresh each time', async () => {
  vi.stubGlobal('URL', { createObjectURL: () => 'blob:1' })
  get.mockResolvedValueOnce(reply(200, [1])).mockResolvedValueOnce(reply(500, []))
  expect([await getImageBlob('a.png'), await getImageBlob('a.png')]).toEqual(['blob:1', ''])
  const [first, second] = get.mock.calls.map(([url]) => url)
  expect(first).toMatch(/^a\.png\?v=0\.\d/)
  expect(second).not.toBe(first)
})

it('fails without words for the user when the network is down', async () => {
  get.mockRejectedValue(new AxiosError('Network Error'))
  await expect(getAudioBase64('1.mp3')).rejects.toMatchObject({ message: '' })
})

it.each([['load'], ['error']])('waits for a picture: %s', async (outcome) => {
  const image = document.createElement('img')
  vi.stubGlobal('Image', function () {
    return image
  })
  const loading = loadImg('data:image/png,')
  expect(image.crossOrigin).toBe('anonymous')
  // This works only because loadImg sets its handlers before it first gives up control; a later
  // handler would miss the event.
  image.dispatchEvent(new Event(outcome))
  if (outcome === 'load') expect(await loading).toBe(image)
  else await expect(loading).rejects.toThrow()
})

// Four Base64 characters make three bytes. Without a comma there is no payload, which gives an
// empty blob without a type.
it.each([
  ['data:image/png;base64,AAAA', 'image/png', 3],
  ['AAAA', '', 0],
])('reads the data of %s', (address, type, size) => {
  expect(convertBase64ToBlob(address)).toMatchObject({ type, size })
})
