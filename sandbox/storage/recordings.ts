import { readdirSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { TtsItem } from '../../src/api/competition/types'
import { projectRoot } from '../settings'
import wordFiles from '../speech/words.json' with { type: 'json' }

const folder = join(projectRoot, 'sandbox/speech')
const speeds = new Set(readdirSync(folder))
const words = Object.entries(wordFiles)

/** Players speed up the recordings of this speed to speak faster. */
const TOP_SPEED = 4

/** The recordings that a question asks for which is read aloud at `speed`. */
export function speechFor(texts: string[], speed: number): TtsItem[] {
  const recorded = Math.min(speed, TOP_SPEED)
  return texts.map((text) => ({
    text,
    options: { speed: recorded },
    key: `speech/${recorded}/${text}.mp3`,
  }))
}

function filesFor(text: string): string[] | undefined {
  const files = []
  for (let rest = text; rest;) {
    const word = words.find(([spoken]) => rest.startsWith(spoken))
    if (!word) return undefined
    files.push(word[1])
    rest = rest.slice(word[0].length)
  }
  return files
}

/** Speaks the text that a key carries, word by word; nothing for words that were never recorded. */
export async function recordingAt(key: string): Promise<Buffer | undefined> {
  const [, speed, text] = /^speech\/([^/]+)\/(.+)\.mp3$/.exec(key) ?? []
  const files = speeds.has(speed) && filesFor(text)
  // The words are made so that their frames join end to end.
  return files
    ? Buffer.concat(await Promise.all(files.map((file) => readFile(join(folder, speed, file)))))
    : undefined
}
