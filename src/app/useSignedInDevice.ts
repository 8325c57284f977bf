import { watch } from 'vue'
import { startDeviceBridge } from '@/utils/deviceBridge'
import { useAppStore } from '@/utils/host'

/** Whoever has signed in has accepted the terms: from then on, and at later starts, the bridge runs. */
export function useSignedInDevice() {
  const store = useAppStore()
  watch(
    () => store.token !== '',
    (isSignedIn) => isSignedIn && startDeviceBridge(),
    { immediate: true },
  )
  return {}
}
