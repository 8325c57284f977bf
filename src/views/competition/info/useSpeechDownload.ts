import { useTimeoutFn } from '@vueuse/core'
import { uniqBy, withTimeout } from 'es-toolkit'
import { onScopeDispose, ref } from 'vue'
import { getAudiosInfo, getCosCredentials, soundDownloaded } from '@/api/competition'
import type { Id, TtsItem } from '@/api/competition/types'
import { isHeard } from '@/components/practice/modeKit/speech'
import { useCompetitionStore } from '@/store/competition'
import { joinTaps } from '@/utils/joinTaps'
import type { Pages } from './usePages'

/** How long the full bar stays. */
const DONE_SHOWN = 3000
/** How long the server may take to tell what there is to download. */
const PATIENCE = 60_000
/** The contest waits for a download as long as one recording follows another in this time. */
const HEADWAY = 10_000
/** After so many failures only a tap tries again, and the contest waits no more. */
const TRIES = 2

const toCacheItem = ({ text, options, key }: TtsItem) => ({
  name: `${text}:${options?.speed}`,
  src: key,
})

/** Brings the recorded questions of the day to the device before they are needed. */
export function useSpeechDownload({ page, leavePage }: Pages) {
  const store = useCompetitionStore()
  const downloading = ref(false)
  /** Speech is missing, and the player has not said yet what to do about it. */
  const downloadfail = ref(false)
  const downloaded = ref(false)
  const progress = ref(0)
  const nodownloadCount = ref(0)
  let failures = 0
  const backToMain = useTimeoutFn(() => leavePage('downloading'), DONE_SHOWN, { immediate: false })
  const headway = useTimeoutFn(() => {}, HEADWAY, { immediate: false })
  /** A download beside a paper would cost it frames. */
  const leaving = new AbortController()
  onScopeDispose(() => leaving.abort())

  async function findStorage() {
    const { body } = await withTimeout(getCosCredentials, PATIENCE)
    if (!body) throw new Error('The server does not tell where the recordings lie')
    store.SET_COSCREDENTIALS(body)
  }
  const storage = findStorage()
  storage.catch((error: unknown) => console.error('No storage credentials:', String(error)))

  function report(done: number, total: number) {
    progress.value = Math.ceil((done * 100) / total)
    nodownloadCount.value = total - done
    if (headway.isPending.value) headway.start()
  }

  /** Whether the questions of the current paper are heard, and their recordings are coming in. */
  const isAwaited = () =>
    headway.isPending.value && store.paperRows().some(({ metadata }) => isHeard(metadata?.data))

  async function download(scheduleIds: Id[]) {
    const { body } = await withTimeout(() => getAudiosInfo(scheduleIds), PATIENCE)
    // What follows would be noted and reported for the next one.
    if (leaving.signal.aborted) throw new Error('The player has left')
    const items = body.events.flatMap(({ ttsList }) => ttsList ?? []).map(toCacheItem)
    if (items.length > 0) {
      if (page.value === 'main') page.value = 'downloading'
      report(0, items.length)
      await storage.catch(findStorage)
      await store.AC.importCosAudioRes(items, report, leaving.signal)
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
    if (failures < TRIES) headway.start()
    try {
      await download(scheduleIds)
      failures = 0
      downloadfail.value = false
      void reportDownload()
    } catch (error) {
      if (leaving.signal.aborted) return
      console.error('The speech is not complete:', String(error))
      failures += 1
      downloadfail.value = failures >= TRIES
      leavePage('downloading')
    }
    headway.stop()
    downloading.value = false
  }

  /** The speech of all of today's schedules that the device does not have yet. */
  async function fetchMissing() {
    if (downloading.value) return
    const cached = new Set(store.cacheAudioScheduleIds.map(String))
    const missing = (store.recycleInfo?.scheduleIds ?? []).filter((id) => !cached.has(String(id)))
    if (missing.length > 0) await cacheSpeech(missing)
    else if (!downloaded.value) await reportDownload()
  }

  /** Runs with every poll record. */
  async function cacheCosAudios() {
    if (failures < TRIES) await fetchMissing()
  }

  return {
    downloading,
    downloadfail,
    progress,
    nodownloadCount,
    isAwaited,
    cacheSpeech,
    fetchMissing,
    cacheCosAudios,
  }
}

export type SpeechDownload = ReturnType<typeof useSpeechDownload>
