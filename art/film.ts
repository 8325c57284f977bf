/*
 * Renders the night train frame by frame and pipes raw pixels into ffmpeg, which writes a looping
 * film. Frames go in strictly one after another, as raw video has no marks between them.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdir, stat } from 'node:fs/promises'
import { dirname } from 'node:path'
import sharp from 'sharp'
import { nightTrain } from './drawings/train'
import { toSvg } from './hand/drawing'

const file = 'src/scenes/competition/download.mp4'
const [width, height] = [1600, 1000]
const rate = 25
/** So many that the hills move by whole pixels. */
const frames = 8 * rate

await mkdir(dirname(file), { recursive: true })
/**
 * Arguments are split at spaces, so the file's path must not contain one.
 */
const encoder = spawn(
  'ffmpeg',
  [
    '-y -loglevel error',
    `-f rawvideo -pix_fmt rgb24 -s ${width}x${height} -r ${rate} -i -`,
    '-vf scale=out_color_matrix=bt709:out_range=tv',
    '-colorspace bt709 -color_primaries bt709 -color_trc bt709 -color_range tv',
    '-c:v libx264 -profile:v baseline -pix_fmt yuv420p -preset veryslow -tune animation -refs 5 -level 4.0',
    `-crf 27 -g ${frames} -movflags +faststart`,
    file,
  ].flatMap((part) => part.split(' ')),
  { stdio: ['pipe', 'inherit', 'inherit'] },
)
/**
 * Listens before the first frame is written, so that the end cannot be missed.
 */
const done = once(encoder, 'close')
// `passed` stops at 199/200, since 1 would show the first frame twice.
for (let frame = 0; frame < frames; frame += 1) {
  const picture = Buffer.from(toSvg(nightTrain(frame / frames), width))
  // Three bytes per pixel, as rgb24 expects: 4,800,000 a frame.
  const pixels = await sharp(picture).removeAlpha().raw().toBuffer()
  // Waits when the pipe is full, or frames would pile up in memory.
  if (!encoder.stdin.write(pixels)) await once(encoder.stdin, 'drain')
}
encoder.stdin.end()
const [code] = await done
if (code !== 0) throw new Error(`ffmpeg ended with ${code}`)
console.log(`${((await stat(file)).size / 1024).toFixed(1)} KB  ${file}`)
