/*
 * Keeps one player per key and fills it from the device's database first, then from the network.
 * Built-in sounds and recordings both go through `provide`, which shares a load under way, and
 * `load`, which checks and stores what it gets. They differ on failure: a built-in sound falls
 * back to its address, while a recording throws, so that `downloadList` can try it again.
 */
import { inIndexDB, type AudioIndexDBCtrl as Database } from '../audiosIndexDB'
import { host } from '../host'
import { getAudioBase64, getCosAudioBase64, type SoundData } from '../media'
import type { Player, SoundLibrary, SpeechCacheItem } from './audioCtrl'
import { builtInSound, type BuiltInSound } from './catalogue'
import { downloadList } from './downloadList'
import { createPlayer } from './player'

type FetchSound = () => Promise<SoundData>

const isList = <Item>(items: readonly Item[] | Item): items is readonly Item[] =>
  Array.isArray(items)

/** Error pages and messages come in place of sounds, and so does nothing at all. */
const isSound = (base64: string) =>
  base64 !== '' && !/^(\xEF\xBB\xBF)?\s*[<{]/.test(atob(base64.slice(0, 64)))

/** Without a database all sounds play, but are fetched again after the next start. */
const openDatabase = () =>
  inIndexDB().catch((error: unknown) => {
    console.error('Sounds cannot be kept on this device:', String(error))
    return undefined
  })

export function createSoundLibrary(): SoundLibrary {
  const players = new Map<string, Player>()
  const loading = new Map<string, Promise<void>>()

  const setAudioMap = (key: string, source: string) => void players.set(key, createPlayer(source))

  const handleKey = (name: string) => {
    // Without an area's settings both parts read 'undefined', which still makes a stable key.
    const { soundPlatform, soundRole } = host().store.areaConfig ?? {}
    return `soundPlatform:${soundPlatform},soundRole:${soundRole},${name}`
  }

  async function load(key: string, fetchSound: FetchSound, database?: Database) {
    const kept = await database?.readData(key).catch(() => undefined)
    // What was kept is a data URL, so the check takes what follows the comma. A kept entry that is
    // no sound is fetched anew.
    if (kept && isSound(kept.slice(kept.indexOf(',') + 1))) return setAudioMap(key, kept)

    const { contentType, base64Str } = await fetchSound()
    if (!isSound(base64Str)) throw new Error('The server sent no sound')
    const sound = `data:${contentType};base64,${base64Str}`
    // A database that fails to write costs only the keeping: the sound still gets its player
    // below.
    try {
      await database?.putData(key, sound)
    } catch (error) {
      console.error(`The sound ${key} cannot be kept:`, String(error))
    }
    setAudioMap(key, sound)
  }

  /** Gives a key its player, unless it has one or is about to get it. */
  async function provide(key: string, fetchSound: FetchSound, database?: Database) {
    if (players.has(key)) return
    // A second caller for the same key waits for the first one's load. The entry goes when the
    // load settles, so a failed key can be tried again.
    const underWay =
      loading.get(key) ?? load(key, fetchSound, database).finally(() => loading.delete(key))
    loading.set(key, underWay)
    await underWay
  }

  async function setAudio({ name, src }: BuiltInSound, database?: Database) {
    try {
      await provide(name, () => getAudioBase64(src), database)
    } catch (error) {
      console.error(`The sound ${name} will be fetched when it plays:`, String(error))
      // The player gets the address instead of a data URL. As the key is now taken, `provide`
      // won't fetch this sound again.
      setAudioMap(name, src)
    }
  }

  async function setCosAudio(item: SpeechCacheItem, database?: Database) {
    const fetchSpeech = () => getCosAudioBase64(item.src)
    const fetchTwice = () =>
      fetchSpeech().catch((error: unknown) => {
        // This error goes straight up; any other gets one second request, whose own failure is
        // final here.
        if (String(error).includes('CORS blocked or network error')) throw error
        return fetchSpeech()
      })
    try {
      await provide(handleKey(item.name), fetchTwice, database)
    } catch (cause) {
      console.error(String(cause))
      throw new Error(`语音缓存失败： ${JSON.stringify(item)}`, { cause })
    }
  }

  async function getCache(name: string) {
    const key = builtInSound(name) ? name : handleKey(name)
    if (!players.has(key)) {
      try {
        const database = await inIndexDB()
        setAudioMap(key, await database.readData(key))
      } catch (error) {
        console.info('There is no such sound:', String(error))
      }
    }
    return players.get(key)
  }

  return {
    audioMap: players,
    setAudioMap,
    handleKey,
    setAudio,
    setCosAudio,
    getCache,

    async importAudioRes(sounds) {
      const database = await openDatabase()
      if (!isList(sounds)) return void setAudio(sounds, database)
      for (const sound of sounds) await setAudio(sound, database)
    },

    async importCosAudioRes(items, report, signal) {
      const database = await openDatabase()
      const loadItem = (item: SpeechCacheItem) => setCosAudio(item, database)
      // A single item loads in one go: no `report`, no `signal`, no further pass.
      await (isList(items) ? downloadList(items, loadItem, report, signal) : loadItem(items))
    },

    async getWord(name) {
      const sound = builtInSound(name)
      // `setAudio` catches a failed fetch, so a built-in sound has a player after this line. A
      // recording is only looked up, not downloaded here.
      if (sound && !players.has(name)) await setAudio(sound, await openDatabase())
      return getCache(name)
    },
  }
}
