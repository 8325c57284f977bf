import { execFileSync } from 'node:child_process'
import { copyFileSync, cpSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { memoize } from 'es-toolkit'
import { fromWave } from './files'
import {
  average,
  bounds,
  faded,
  fromDecibels,
  peak,
  rate,
  toDecibels,
  type Samples,
} from './samples'

const run = (...options: string[]) =>
  execFileSync('espeak-ng', options, { maxBuffer: 2 ** 26, stdio: ['ignore', 'pipe', 'ignore'] })

/** espeak-ng finds a voice only among its own data, so it gets a copy of them with ours. */
const data = mkdtempSync(join(tmpdir(), 'voice-'))
process.on('exit', () => rmSync(data, { recursive: true }))
const [, installed] = /Data at: (.*)/.exec(run('--version').toString()) ?? []
cpSync(installed, join(data, 'espeak-ng-data'), { recursive: true })
copyFileSync(
  join(import.meta.dirname, 'teacher'),
  join(data, 'espeak-ng-data', 'voices', '!v', 'teacher'),
)

/**
 * The third tone stays low, as before another word: "五" must sound right inside "五百".
 * "yi" and "wu" begin with their vowel, else the voice slides up to it and blurs the tone.
 */
const phonemes = (pinyin: string) =>
  run('-v', 'cmn-latn-pinyin', '-q', '-x', pinyin)
    .toString()
    .trim()
    .replaceAll('214', '21')
    .replace(/j('?i)/g, '$1')
    .replace(/w('?u)/g, '$1')

const spoken = memoize((sounds: string) =>
  memoize((wordsPerMinute: number): Samples => {
    const voice = ['-v', 'cmn-latn-pinyin+teacher', '-a', '50', '-s', `${wordsPerMinute}`]
    const sound = fromWave(run(`--path=${data}`, ...voice, '--stdout', `[[${sounds}]]`))
    return sound.slice(...bounds(sound, 0.01))
  }),
)

/** Lifts the consonants, which tell "四" from "十" and which a hall swallows first. */
function articulated(sound: Samples): Samples {
  const power = average(
    sound.map((x) => x * x),
    0.02,
  )
  const loudest = peak(power)
  return sound.map((x, n) => {
    const below = -toDecibels(Math.sqrt(power[n] / loudest))
    return x * fromDecibels(Math.min(8, Math.max(0, below - 12)))
  })
}

/** Slower drags the vowels, faster swallows them. */
const paces = { slowest: 100, fastest: 425 }

/**
 * Speaks pinyin in the given time: by speaking faster or slower, not by stretching the sound. What
 * is left of a long time stays silent.
 */
export function speak(pinyin: string, seconds: number): Samples {
  const atPace = spoken(phonemes(pinyin))
  const word = new Float32Array(Math.round(seconds * rate))
  let { slowest: slow, fastest: fast } = paces
  while (slow < fast) {
    const pace = (slow + fast) >> 1
    if (atPace(pace).length > word.length) slow = pace + 1
    else fast = pace
  }
  const sound = articulated(atPace(fast)).subarray(0, word.length)
  word.set(faded(sound, 0.003, Math.min(0.08, seconds / 4)))
  return word
}
