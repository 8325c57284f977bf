/*
 * Measures the finished sound files and prints two tables. The first takes every file by itself,
 * the second joins words as a question does. The join is tested by decoding the joined bytes in
 * one go and cutting the result by frame counts.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { decoded, framesOf, frameSamples } from './files'
import { loudness } from './loudness'
import { bounds, toDecibels, peak, rate, type Samples } from './samples'
import { fileAtSpeed, fileInApp, otherWords, phrases, questionWords, speeds } from './words'

const rounded = (value: number) => Number(value.toFixed(1))
const milliseconds = (samples: number) => Math.round((samples / rate) * 1000)

function measure(sound: Samples) {
  const [start, end] = bounds(sound, 0.01)
  return {
    ms: milliseconds(sound.length),
    loudness: rounded(loudness(sound)),
    peak: rounded(toDecibels(peak(sound))),
    'silent before': milliseconds(start),
    'silent after': milliseconds(sound.length - end),
  }
}

/** Measures words as they are heard in a question: files joined and played as one. */
function measureJoined(files: string[]) {
  const words = files.map((file) => readFileSync(file))
  const joined = decoded(Buffer.concat(words))
  let end = 0
  // A frame decodes to frameSamples samples, so a word of 10 frames takes 5760. The start is read
  // before the second argument moves end on, which makes each part begin where the last one
  // stopped.
  const parts = words.map((word) =>
    joined.slice(end, (end += framesOf(word).length * frameSamples)),
  )
  // If the decoder gave more or fewer samples than the frames promise, the cuts above would be in
  // the wrong places and the measures worthless.
  if (end !== joined.length) throw new Error(`${files[0]} and its like don't join`)

  const measures = parts.map(measure)
  const range = (key: keyof (typeof measures)[0]) => {
    const values = measures.map((each) => each[key])
    return [Math.min(...values), Math.max(...values)] as const
  }
  const [quietest, loudest] = range('loudness')
  if (loudest - quietest > 1) throw new Error(`${files[0]} and its like differ in loudness`)

  // The first 4 ms of each part, where a click from a bad joint would show as a high peak.
  const aroundStart = 0.004 * rate
  return {
    KB: rounded(Buffer.concat(words).length / 1024),
    ms: range('ms').join(' to '),
    loudness: range('loudness').join(' to '),
    peak: range('peak').join(' to '),
    'silent before': range('silent before').join(' to '),
    'silent after': range('silent after').join(' to '),
    'peak at joints': rounded(
      toDecibels(Math.max(...parts.map((part) => peak(part.subarray(0, aroundStart))))),
    ),
  }
}

/** Prints what the files measure; fails when words don't join or differ in loudness. */
export function check() {
  // Takes whatever lies in the folders, so each entry there has to be a sound that ffmpeg can
  // decode.
  const files = ['src/scenes/sound', 'src/scenes/gamesound'].flatMap((folder) =>
    readdirSync(folder).map((name) => join(folder, name)),
  )
  // Printed before the joins are tested, so these numbers are there even when measureJoined
  // throws.
  console.table(
    Object.fromEntries(files.map((file) => [file, measure(decoded(readFileSync(file)))])),
  )

  const names = (list: [string, string, string, ...unknown[]][]) => list.map(([, , name]) => name)
  const inApp = names([...questionWords, ...otherWords, ...phrases]).map(fileInApp)
  const atSpeeds = Object.keys(speeds).map((speed) => [
    `speed ${speed}`,
    measureJoined(names(questionWords).map((name) => fileAtSpeed(speed, name))),
  ])
  console.table({ 'in the app': measureJoined(inApp), ...Object.fromEntries(atSpeeds) })
}
