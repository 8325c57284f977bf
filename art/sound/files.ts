import { execFileSync } from 'node:child_process'
import { rate, type Samples } from './samples'

const ffmpeg = (input: Uint8Array, ...options: string[]) =>
  execFileSync('ffmpeg', ['-v', 'error', ...options, '-'], { input, maxBuffer: 2 ** 28 })

const raw = ['-f', 'f32le', '-ar', `${rate}`, '-ac', '1']

const bytesOf = ({ buffer, byteOffset, byteLength }: Samples) =>
  new Uint8Array(buffer, byteOffset, byteLength)

/** An encoder and a decoder together delay the sound by this many samples. */
const delay = 1105
export const frameSamples = 576
export const frameSeconds = frameSamples / rate
const bitRate = 48_000

/**
 * Frames that join: put behind each other they play each sound whole and for exactly their summed
 * time. So no frame borrows room from the one before it, no frame holds a table of contents, and
 * those without sound are cut off.
 */
export function toMp3(sound: Samples): Buffer {
  const lead = new Float32Array(2 * frameSamples - delay)
  const tail = new Float32Array(4 * frameSamples)
  const encoded = ffmpeg(
    Buffer.concat([lead, sound, tail].map(bytesOf)),
    ...[...raw, '-i', '-', '-c:a', 'libmp3lame', '-b:a', `${bitRate}`, '-reservoir', '0'],
    ...['-write_xing', '0', '-id3v2_version', '0', '-f', 'mp3'],
  )
  const frames = framesOf(encoded)
  return Buffer.concat(frames.slice(1, 2 + Math.ceil(sound.length / frameSamples)))
}

export function framesOf(mp3: Buffer): Buffer[] {
  const frames = []
  for (let at = 0; at < mp3.length;) {
    const padding = (mp3[at + 2] >> 1) & 1
    const length = Math.floor((72 * bitRate) / rate) + padding
    frames.push(mp3.subarray(at, at + length))
    at += length
  }
  return frames
}

/** Any sound file as samples. */
export function decoded(file: Uint8Array): Samples {
  const { buffer, byteOffset, byteLength } = ffmpeg(file, '-i', '-', ...raw)
  return new Float32Array(buffer.slice(byteOffset, byteOffset + byteLength) as ArrayBuffer)
}

const headerLength = 44

export function fromWave(file: Buffer): Samples {
  return Float32Array.from(
    { length: (file.length - headerLength) >> 1 },
    (_, i) => file.readInt16LE(headerLength + 2 * i) / 2 ** 15,
  )
}

export function toWave(sound: Samples): Buffer {
  const file = Buffer.alloc(headerLength + 2 * sound.length)
  file.write('RIFF', 0)
  file.writeUInt32LE(file.length - 8, 4)
  file.write('WAVEfmt ', 8)
  file.writeUInt32LE(16, 16)
  file.writeUInt16LE(1, 20) // PCM
  file.writeUInt16LE(1, 22) // one channel
  file.writeUInt32LE(rate, 24)
  file.writeUInt32LE(2 * rate, 28)
  file.writeUInt16LE(2, 32)
  file.writeUInt16LE(16, 34)
  file.write('data', 36)
  file.writeUInt32LE(2 * sound.length, 40)
  sound.forEach((x, i) => file.writeInt16LE(Math.round(x * (2 ** 15 - 1)), headerLength + 2 * i))
  return file
}
