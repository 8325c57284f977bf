import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { load } from './audio/recording'
import { convertBase64ToBlob, getAudioBase64, getImageBlob, loadImg } from './media'
import { hostWith } from '@/testing/hostWith'

const reply = (status: number, bytes: number[]) => ({
  status,
  arrayBuffer: async () => Uint8Array.from(bytes).buffer,
  blob: async () => new Blob([Uint8Array.from(bytes)]),
})
const fetch = vi.fn()

beforeEach(() => {
  vi.stubGlobal('fetch', fetch.mockReset())
  hostWith({ token: 'Bearer abc' })
})

it.each([
  [200, { contentType: 'audio/x-mp3', base64Str: 'AP+A' }],
  [404, { contentType: '', base64Str: '' }],
])('gets a sound as data, status %i', async (status, sound) => {
  fetch.mockResolvedValue(reply(status, [0, 255, 128]))
  expect(await getAudioBase64('sound/1.mp3')).toEqual(sound)
  const headers = { Authorization: 'Bearer abc' }
  expect(fetch).toHaveBeenCalledWith('sound/1.mp3', expect.objectContaining({ headers }))
})

it.each([
  ['that is kept', getAudioBase64],
  ['for which a question waits three seconds', load],
])('ends a silent request for a sound %s after ten seconds', async (_, ask) => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  fetch.mockReturnValue(new Promise(() => {}))
  ask('1.mp3').catch(() => {})
  const { signal } = fetch.mock.calls[0][1] as { signal: AbortSignal }
  await vi.advanceTimersByTimeAsync(9999)
  expect(signal.aborted).toBe(false)
  await vi.advanceTimersByTimeAsync(1)
  expect(signal.aborted).toBe(true)
})

it('gets a picture afresh each time', async () => {
  vi.stubGlobal('URL', { createObjectURL: () => 'blob:1' })
  fetch.mockResolvedValueOnce(reply(200, [1])).mockResolvedValueOnce(reply(500, []))
  expect([await getImageBlob('a.png'), await getImageBlob('a.png')]).toEqual(['blob:1', ''])
  const [first, second] = fetch.mock.calls.map(([url]) => url)
  expect(first).toMatch(/^a\.png\?v=0\.\d/)
  expect(second).not.toBe(first)
})

it('fails without words for the user when the network is down', async () => {
  fetch.mockRejectedValue(new TypeError('Failed to fetch'))
  await expect(getAudioBase64('1.mp3')).rejects.toMatchObject({ message: '' })
})

it.each([['load'], ['error']])('waits for a picture: %s', async (outcome) => {
  const image = document.createElement('img')
  vi.stubGlobal('Image', function () {
    return image
  })
  const loading = loadImg('data:image/png,')
  expect(image.crossOrigin).toBe('anonymous')
  image.dispatchEvent(new Event(outcome))
  if (outcome === 'load') expect(await loading).toBe(image)
  else await expect(loading).rejects.toThrow()
})

it.each([
  ['data:image/png;base64,AAAA', 'image/png', 3],
  ['AAAA', '', 0],
])('reads the data of %s', (address, type, size) => {
  expect(convertBase64ToBlob(address)).toMatchObject({ type, size })
})
