/*
 * Runs the audio controller against a fake player, a fake store on the device and a fake download,
 * so that what would be heard can be compared as text. The data URLs carry a label in Base64
 * instead of a sound; the fake player decodes it and logs it with its rate in `played`. Tests put
 * recordings into `stored` under their full key, then read the log. Both are shared by the tests
 * and emptied before each one.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { catalogue } from './audio/catalogue'
import type { Player } from './audio/audioCtrl'
import { createAudioCtrl } from './audios'
import { inIndexDB } from './audiosIndexDB'
import type { ReadingOptions } from './host'
import { hostWith } from '@/testing/hostWith'

vi.mock('./audiosIndexDB')
// The content of a download is its own URL, which the fake player cuts down to the bare file name,
// without folders and extension.
vi.mock('./media', () => ({
  getAudioBase64: (url: string) => ({ contentType: 'audio/x-mp3', base64Str: btoa(url) }),
}))

/** What has been played: the content of the files, and the rate. */
const played: string[] = []

vi.mock('./audio/player', () => ({
  createPlayer: (...files: string[]): Partial<Player> => {
    let ended: Parameters<Player['onceEnded']>[0] = () => {}
    const content = files.map((file) => atob(file.split(',')[1]).replace(/.*\/|\..*/g, ''))
    let isBroken = false
    return {
      files,
      volume: 1,
      get isBroken() {
        return isBroken
      },
      // Ends within the same call, so a listener must be set with `onceEnded` before `start`, or
      // the reading would never resolve.
      start: async (rate = 1) => {
        played.push(`${content.join(' ')} * ${rate}`)
        isBroken = content.includes('broken')
        ended(!isBroken)
      },
      stop: vi.fn(),
      onceEnded: (call) => {
        ended = call
      },
    }
  },
}))

const stored = new Map<string, string>()
const database = {
  putData: vi.fn(async () => {}),
  delData: vi.fn(),
  readData: async (key: string) => stored.get(key) ?? Promise.reject(new Error(key)),
}
const voice = { soundPlatform: 'p', soundRole: 'r' }

function use(readingOptions: ReadingOptions = {}, traits = {}) {
  hostWith({ areaConfig: voice, readingOptions }, traits)
  return createAudioCtrl()
}

beforeEach(() => {
  played.length = 0
  stored.clear()
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(console, 'info').mockReturnValue()
  vi.mocked(inIndexDB).mockResolvedValue(database)
})

// Recordings go up to speed 4: speed 5 looks up the name ending in 4 and plays it at 1.1, the
// sixth entry of the rates.
it.each([
  [0.333, '0.333', 1],
  [1.5, '1.5', 1],
  [4.5, '4', 1],
  [5, '4', 1.1],
  [6, '4', 1.2],
])('speaks at speed %d the recording of speed %s, %d times as fast', async (speed, name, rate) => {
  stored.set(`soundPlatform:p,soundRole:r,加一百零五:${name}`, `data:,${btoa('105')}`)
  const AC = use()
  expect(await AC.sound([...'+1百05'], speed)).toBe(true)
  expect(played).toEqual([`105 * ${rate}`])
})

// At speed 2 the words play at 0.625 * 2 * 1 = 1.25. The broken recording is started once, and
// only its failure brings in the words.
it('says with the built-in words what has no recording, or a broken one', async () => {
  stored.set('soundPlatform:p,soundRole:r,减七:1', `data:,${btoa('broken')}`)
  const AC = use()
  expect(await AC.sound([...'+1十2x30点5'], 2)).toBe(true)
  expect(await AC.sound([...'-7'])).toBe(true)
  expect(played).toEqual(['jia 1 10 2 chengyi 3 0 dian 5 * 1.25', 'broken * 1', 'jian 7 * 1'])
})

it('plays a plus only where pluses are read', async () => {
  const plus = catalogue.filter(({ name }) => name === '+')
  // An option left undefined counts as reading pluses, so two of the three rounds are heard.
  for (const readPlus of [0, 1, undefined]) {
    const AC = use({ readPlus })
    await AC.importAudioRes(plus)
    await AC.sound('+')
  }
  expect(played).toEqual(['jia * 1', 'jia * 1'])
})

it('says questions with the built-in words where none are recorded', async () => {
  stored.set('soundPlatform:p,soundRole:r,七:1', `data:,${btoa('recorded')}`)
  const AC = use({}, { downloadsSpeech: false })
  await AC.importAudioRes(catalogue.filter(({ name }) => name === '7'))
  await AC.sound(['7'])
  expect(played).toEqual([expect.not.stringContaining('recorded')])
})

it('plays what a full disk cannot keep', async () => {
  database.putData.mockRejectedValue(new DOMException('full', 'QuotaExceededError'))
  const AC = use()
  await AC.importAudioRes(catalogue.slice(0, 2))
  expect([...AC.audioMap.keys()]).toEqual(['test', 'timekeepend'])
})

it('says nothing more that was stopped while it was looked up', async () => {
  stored.set('soundPlatform:p,soundRole:r,七:1', `data:,${btoa('7')}`)
  const AC = use()
  const resolved = vi.fn()
  await AC.importAudioRes(catalogue.slice(0, 1))
  void AC.sound('test')
  void AC.sound(['7']).then(resolved)
  AC.stopSound()
  // A timer runs after the pending promises, so both lookups have had their chance to play by
  // then.
  await new Promise((resolve) => setTimeout(resolve))
  expect(played).toEqual([])
  expect(resolved).not.toHaveBeenCalled()
})

// With 3 the function runs at n = 3 and n = 2; at n = 1 the error is thrown before another call.
it('tries an operation one time less than it is told', () => {
  const fails = vi.fn(() => {
    throw new Error('failed')
  })
  expect(() => use().redoN(fails, 3)).toThrow('已超过重试次数')
  expect(fails).toHaveBeenCalledTimes(2)
})
