import { useCompetitionStore } from '@/store/competition'

/** The voice of the recordings, which the organisers can change while a player is signed in. */
export function useArea() {
  const store = useCompetitionStore()
  const voice = () => `${store.areaConfig.soundPlatform} ${store.areaConfig.soundRole}`

  return async function refreshArea() {
    const before = voice()
    await store.getAreaConfig(store.areaConfig.id ?? '')
    // No schedule's speech is on the device in the new voice.
    if (voice() !== before) store.SET_CACHEAUDIOSCHEDULEIDS([])
  }
}
