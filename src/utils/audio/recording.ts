import { withTimeout } from 'es-toolkit'
import { fromBase64 } from '../base64'
import { getSound } from '../media'
import { stretched } from './stretch'

/** Milliseconds that a file may take which is still to be fetched. A question waits for it. */
const PATIENCE = 3000

/** The bytes of a file: a data URL, or an address. */
export async function load(file: string): Promise<ArrayBuffer> {
  if (file.startsWith('data:')) return fromBase64(file.slice(file.indexOf(',') + 1)).buffer
  const sound = await withTimeout(() => getSound(file), PATIENCE)
  if (!sound) throw new Error(`There is no ${file}`)
  return sound
}

function joined(parts: AudioBuffer[]) {
  const sound = new Float32Array(parts.reduce((length, part) => length + part.length, 0))
  let end = 0
  for (const part of parts) {
    sound.set(part.getChannelData(0), end)
    end += part.length
  }
  return sound
}

/** Decodes files, data URLs or addresses, to one sound without a gap, at `rate` times its speed. */
export async function decode(
  files: readonly string[],
  rate: number,
  output: AudioContext,
): Promise<AudioBuffer> {
  const parts = await Promise.all(
    files.map(async (file) => output.decodeAudioData(await load(file))),
  )
  if (parts.length === 1 && rate === 1) return parts[0]

  const { sampleRate } = output
  const sound = stretched(joined(parts), rate, sampleRate)
  const buffer = new AudioBuffer({ length: sound.length, sampleRate })
  buffer.copyToChannel(sound, 0)
  return buffer
}
