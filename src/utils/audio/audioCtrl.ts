import type { AudioIndexDBCtrl as Database } from '../audiosIndexDB'
import type { BuiltInSound } from './catalogue'

/** The place of a sound in a contest, which goes on while nobody sees its page. */
export interface Turn {
  /** The moment of the clock at which the sound is due. Once it has ended, that of its end. */
  due: number
  /** It sounds, or would if the device could be heard. */
  onStart?(): void
}

export interface Player {
  readonly files: readonly string[]
  /** From 0 to 1. */
  volume: number
  /** Counts from the next start on. */
  loop: boolean
  readonly isPlaying: boolean
  /** Its files have turned out to hold no sound. */
  readonly isBroken: boolean
  /**
   * Plays from the beginning, `rate` times as fast. Settles when it sounds, or cannot. What is over
   * of its turn when the page is seen again is left out.
   */
  start(rate?: number, turn?: Turn): Promise<void>
  /** Goes on after a pause; after the end or a stop it begins again. */
  play(): Promise<void>
  pause(): void
  /** Whoever waits for the end waits for ever. */
  stop(): void
  /** Calls at the next end, once, and says whether all was heard up to it. */
  onceEnded(call: (heard: boolean) => void): void
}

/** A question as the contest server has it recorded. */
export interface SpeechCacheItem {
  /** The spoken words, ":" and the speed. */
  name: string
  /** Key in the object storage. */
  src: string
}

/** All sounds that can be played, each with one player. */
export interface SoundLibrary {
  /** The players by key: a built-in sound's name, or the speech key of a recording. */
  readonly audioMap: ReadonlyMap<string, Player>
  /** Loads built-in sounds one after another; does not wait for a single one. */
  importAudioRes(sounds: readonly BuiltInSound[] | BuiltInSound): Promise<void>
  setAudio(sound: BuiltInSound, database?: Database): Promise<void>
  /** Gives a key the player of a data URL or of a file's address. */
  setAudioMap(key: string, source: string): void
  /** Finds a built-in sound by its name, a recording by its words and speed. */
  getCache(name: string): Promise<Player | undefined>
  /** The same; a built-in sound that has not been loaded yet is loaded now. */
  getWord(name: string): Promise<Player | undefined>
  /** The key of a recording: each contest area has its own voice. */
  handleKey(name: string): string
  setCosAudio(item: SpeechCacheItem, database?: Database): Promise<void>
  /** Downloads recordings and keeps them on the device. Fails when one is still missing. */
  importCosAudioRes(
    items: readonly SpeechCacheItem[] | SpeechCacheItem,
    report: (done: number, total: number) => void,
    signal?: AbortSignal,
  ): Promise<void>
}

/** The player of all sound: one current sound, and music beside it. */
export interface AudioCtrl extends SoundLibrary {
  getAudioSwitch(): boolean
  /** Off silences the current sound, which plays on unheard. */
  soundSwitch(on: boolean): void
  /** Plays a sound by its name. Resolves when it sounds. */
  sound(name: string, soundSpeed?: number): Promise<void>
  /**
   * Speaks a question made of tokens or, with `remote` off, plays the sounds of these names one
   * after another. Resolves at the end: true when all was heard, false when something was missing or
   * silent. Once stopped, it never resolves. In a contest it keeps to its `turn`.
   */
  sound(
    tokens: readonly string[],
    soundSpeed?: number,
    remote?: boolean,
    turn?: Turn,
  ): Promise<boolean>
  /** Resolves when the question made of tokens can be spoken at once; fails when it can't be had. */
  prepare(tokens: readonly string[]): Promise<void>
  stopSound(): void
  pauseSound(): void
  playSound(): void
  /** Plays a sound as music, or the same music again. */
  playMusic(music?: { name?: string; loop?: boolean }): void
  pauseMusic(): void
  pauseBgMusic(): void
  playBgMusic(): void
  stopMusic(): void
  /** While the app is in the background. */
  pause(): void
  /** Goes on with what `pause` has interrupted. A number that was heard is not said again. */
  resume(): void
  /** Calls `fn` until it throws no more, n − 1 times at most. */
  redoN<Result>(fn: () => Result, n: number): Result
}
