import { useTimeoutFn } from '@vueuse/core'
import { uniqBy } from 'es-toolkit'
import { ref } from 'vue'
import { getAudiosInfo, getCosCredentials, soundDownloaded } from '@/api/competition'
import type { Id, TtsItem } from '@/api/competition/types'
import { useCompetitionStore } from '@/store/competition'
import { joinTaps } from '@/utils/joinTaps'
import type { Pages } from './usePages'

/** How long the full bar stays. */
const DONE_SHOWN = 3000

const toCacheItem = ({ text, options, key }: TtsItem) => ({
  name: `${text}:${options.speed}`,
  src: key,
})

/** Brings the recorded questions of the day to the device before they are needed. */
export function useSpeechDownload({ page, leavePage }: Pages) {
  const store = useCompetitionStore()
  /** Stays set after a failure: without its speech the contest must not begin. */
  const downloading = ref(false)
  const downloadfail = ref(false)
  const downloaded = ref(false)
  const progress = ref(0)
  const nodownloadCount = ref(0)
  const backToMain = useTimeoutFn(() => leavePage('downloading'), DONE_SHOWN, { immediate: false })

  async function findStorage() {
    const { body } = await getCosCredentials()
    if (!body) throw new Error('The server does not tell where the recordings lie')
    store.SET_COSCREDENTIALS(body)
  }
  const storage = findStorage()
  storage.catch((error: unknown) => console.error('No storage credentials:', String(error)))

  function report(done: number, total: number) {
    progress.value = Math.ceil((done * 100) / total)
    nodownloadCount.value = total - done
  }

  async function download(scheduleIds: Id[]) {
    const { body } = await getAudiosInfo(scheduleIds)
    const items = body.events.flatMap(({ ttsList }) => ttsList).map(toCacheItem)
    if (items.length > 0) {
      page.value = 'downloading'
      report(0, items.length)
      await storage.catch(findStorage)
      await store.AC.importCosAudioRes(items, report)
      backToMain.start()
    }
    const cached = [...store.cacheAudioScheduleIds, ...scheduleIds]
    store.SET_CACHEAUDIOSCHEDULEIDS(uniqBy(cached, String))
  }

  const reportDownload = joinTaps(async () => {
    try {
      await soundDownloaded()
      downloaded.value = true
    } catch (error) {
      console.error('The server did not hear of the downloaded speech:', String(error))
    }
  })

  /** The speech of these schedules. What the device has already is not fetched again. */
  async function cacheSpeech(scheduleIds: Id[]) {
    // Before anything is awaited: the caller looks at it next.
    downloading.value = true
    try {
      await download(scheduleIds)
    } catch (error) {
      console.error('The speech is not complete:', String(error))
      downloadfail.value = true
      return
    }
    downloading.value = false
    void reportDownload()
  }

  /** The speech of all of today's schedules that the device does not have yet. */
  async function cacheCosAudios() {
    if (downloading.value) return
    const cached = new Set(store.cacheAudioScheduleIds.map(String))
    const missing = (store.recycleInfo?.scheduleIds ?? []).filter((id) => !cached.has(String(id)))
    if (missing.length > 0) await cacheSpeech(missing)
    else if (!downloaded.value) await reportDownload()
  }

  return {
    downloading,
    downloadfail,
    progress,
    nodownloadCount,
    cacheSpeech,
    cacheCosAudios,
  }
}

export type SpeechDownload = ReturnType<typeof useSpeechDownload>
