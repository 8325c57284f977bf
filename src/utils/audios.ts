/*
 * Builds the app's audio controller, which plays sounds by name, reads questions aloud and keeps
 * music going beside them. A question is first searched for, as one recording or as built-in words
 * joined together, then played, and its promise tells whether all of it was heard. `current` holds
 * the sound or speech and `music` the track, so that one can be stopped without the other. Lookups
 * take time, so `stops` is compared before and after them to discard what was stopped meanwhile.
 */
import { takeWhile } from 'es-toolkit'
import type { AudioCtrl, Player, Turn } from './audio/audioCtrl'
import { catalogue } from './audio/catalogue'
import { createSoundLibrary } from './audio/library'
import { canPlay, openOutputOnTouch } from './audio/output'
import { createPlayer } from './audio/player'
import { load } from './audio/recording'
import { recordingName, recordingRate, wordRate, wordSounds } from './audio/speech'
import { host } from './host'
import { convertNum2Word, readsPlus } from './spokenWords'

/** What is about to be read aloud; `whole` when no part of it is missing. */
interface Reading {
  player: Player
  rate: number
  whole: boolean
}

export function createAudioCtrl(): AudioCtrl {
  const library = createSoundLibrary()
  let isOn = true
  let current: Player | undefined
  let music: Player | undefined
  // The players that `pause` found playing; `resume` continues those that are still held as
  // `music` or `current`.
  let interrupted: (Player | undefined)[] = []
  let stops = 0

  function start(player: Player, rate: number, turn?: Turn) {
    // It may have been silenced when it played last.
    player.volume ||= 1
    return player.start(rate, turn)
  }

  async function playByName(name: string, rate: number) {
    if (name === '+' && !readsPlus()) return
    const stopsBefore = stops
    const player = await library.getCache(name)
    if (stops > stopsBefore) return
    current = player
    if (!player || !isOn) return
    player.onceEnded(() => {
      // Another sound may have taken over by now, and the end of this one must not clear it.
      if (current === player) current = undefined
    })
    await start(player, rate)
  }

  /** The sounds up to the first that is missing, as one, so that no gap parts them. */
  async function findSounds(names: readonly string[], rate: number): Promise<Reading | undefined> {
    const players = await Promise.all(names.map(library.getWord))
    // If the second of three words is missing, only the first is played and `whole` is false, so
    // the reading resolves to false even when it is heard to its end.
    const found = takeWhile(players, (player) => player !== undefined)
    if (found.length === 0) return undefined
    const player = createPlayer(...found.flatMap((sound) => sound?.files ?? []))
    return { player, rate, whole: found.length === names.length }
  }

  /** A recording or, where there is none, the built-in words at its pace. */
  async function findSpeech(
    tokens: readonly string[],
    speed: number,
  ): Promise<Reading | undefined> {
    const words = convertNum2Word(tokens.join(''))
    const player = host().frontEnd.downloadsSpeech
      ? await library.getCache(recordingName(words, speed))
      : undefined
    // A player that has failed is passed over here, which is why a second search after a broken
    // recording arrives at the built-in words.
    if (player && !player.isBroken) return { player, rate: recordingRate(speed), whole: true }
    return findSounds(wordSounds(words), wordRate(speed))
  }

  async function read(search: Promise<Reading | undefined>, turn?: Turn): Promise<boolean> {
    const stopsBefore = stops
    const reading = await search
    // Stopped before it was found: it must neither sound nor resolve.
    if (stops > stopsBefore) return new Promise(() => {})

    // Unlike in `playByName`, this stays set after the end, because `sound` then asks it whether
    // it was broken.
    current = reading?.player
    if (!reading || !isOn) return false
    const { player, rate, whole } = reading
    return new Promise((resolve) => {
      // Set before the start, so that an end that comes at once is not missed.
      player.onceEnded((heard) => resolve(heard && whole))
      void start(player, rate, turn)
    })
  }

  function sound(name: string, soundSpeed?: number): Promise<void>
  function sound(
    tokens: readonly string[],
    speed?: number,
    remote?: boolean,
    turn?: Turn,
  ): Promise<boolean>
  // A name resolves to nothing, tokens to whether they were heard in full. With `remote` false no
  // recording is looked up.
  async function sound(what: string | readonly string[], speed = 1, remote = true, turn?: Turn) {
    if (typeof what === 'string') return isOn ? playByName(what, speed) : undefined
    if (!isOn) return false
    if (!remote) return read(findSounds(what, speed), turn)
    const heard = await read(findSpeech(what, speed), turn)
    // That a recording is broken shows when it plays.
    return heard || !current?.isBroken ? heard : read(findSpeech(what, speed), turn)
  }

  const controller: AudioCtrl = {
    ...library,
    sound,
    // Loads the files for speed 1 without playing them or touching `current`. One file that fails
    // to load rejects the whole call.
    async prepare(tokens) {
      const speech = isOn ? await findSpeech(tokens, 1) : undefined
      await Promise.all(speech?.player.files.map(load) ?? [])
    },
    getAudioSwitch: () => isOn,
    soundSwitch(on) {
      isOn = on
      // Muting instead of stopping lets the reading run to its end and resolve. `start` turns the
      // volume up again for a player that was left at 0.
      if (current) current.volume = on ? 1 : 0
    },
    stopSound() {
      stops += 1
      current?.stop()
      current = undefined
    },
    pauseSound: () => current?.pause(),
    playSound: () => void current?.play(),

    playMusic({ name, loop } = {}) {
      music?.stop()
      // Without a name, or with one that is not in the library, the last track starts over. After
      // `stopMusic` there is none, and nothing happens.
      music = (name && library.audioMap.get(name)) || music
      if (!music) return
      music.volume = 0.5
      if (loop !== undefined) music.loop = loop
      void music.start()
    },
    pauseMusic: () => music?.pause(),
    pauseBgMusic: () => controller.pauseMusic(),
    playBgMusic: () => void music?.play(),
    stopMusic() {
      music?.stop()
      music = undefined
    },

    pause() {
      // A sound that was already paused is not noted, so `resume` leaves it paused.
      interrupted = [music, current].filter((player) => player?.isPlaying)
      for (const player of interrupted) player?.pause()
    },
    resume() {
      // What has been stopped meanwhile stays silent.
      for (const player of [music, current]) {
        if (interrupted.includes(player)) void player?.play()
      }
      interrupted = []
    },
    // Counts down to 1 and throws there without calling, so n = 3 allows two tries. A function
    // that returns a rejecting promise is not tried again, since the promise is not awaited.
    redoN(fn, n) {
      if (n <= 1) throw new Error('已超过重试次数')
      try {
        return fn()
      } catch {
        return controller.redoN(fn, n - 1)
      }
    },
  }
  return controller
}

let instance: AudioCtrl | undefined

/** The one controller of the app. Its built-in sounds load in the background. */
export function getAC(): AudioCtrl {
  if (instance) return instance
  // Kept before the sounds are loaded, so callers during the loading get the same controller.
  instance = createAudioCtrl()
  if (canPlay()) {
    openOutputOnTouch()
    void instance.importAudioRes(catalogue)
  }
  return instance
}
