import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import { tune } from './bars'
import { effects, type Effect } from './effects'
import { frameSeconds, toMp3, toWave } from './files'
import { levelled } from './loudness'
import { mixed, type Samples } from './samples'
import { speak } from './voice'
import * as words from './words'

const voiceLoudness = -14
const phraseFrames = 13

function write(file: string, sound: Samples) {
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, file.endsWith('.wav') ? toWave(sound) : toMp3(sound))
}

/** A file has one frame more than its sound; with it, joined words follow each other on the beat. */
function say(pinyin: string, syllableFrames: number): Samples {
  const syllables = pinyin.match(/\d/g)?.length ?? 0
  return levelled(speak(pinyin, (syllables * syllableFrames - 1) * frameSeconds), voiceLoudness)
}

function play({ material, notes, below, words }: Effect): Samples {
  const parts = [{ at: 0, sound: levelled(tune(material, notes), voiceLoudness - below) }]
  if (words) parts.push({ at: words.at, sound: say(words.pinyin, phraseFrames) })
  return mixed(parts)
}

/** What the local contest service needs to turn a question's text into files. */
function wordTable() {
  const files = new Map(words.questionWords.map(([text, , name]) => [text, `${name}.mp3`]))
  const signs = Object.entries(words.signs).map(([sign, text]) => [sign, files.get(text)])
  return Object.fromEntries([...files, ...signs])
}

/** Writes every sound of the app, and the words of the local contest service. */
export function render() {
  for (const [, pinyin, name] of [...words.questionWords, ...words.otherWords])
    write(words.fileInApp(name), say(pinyin, words.speeds[1]))
  for (const [, pinyin, name, frames] of words.phrases)
    write(words.fileInApp(name), say(pinyin, frames))
  for (const effect of effects) write(effect.file, play(effect))

  for (const [speed, frames] of Object.entries(words.speeds))
    for (const [, pinyin, name] of words.questionWords)
      write(words.fileAtSpeed(speed, name), say(pinyin, frames))
  writeFileSync('sandbox/speech/words.json', JSON.stringify(wordTable(), null, 2) + '\n')
}
