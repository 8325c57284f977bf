import { useDebounceFn } from '@vueuse/core'
import { onMounted } from 'vue'
import { eventBusKey } from '@/config/eventBusKey'
import type { FrontEnd } from './frontEnd'
import { bus } from '@/utils/event'
import { useAppStore } from '@/utils/host'
import { setMainColours } from '@/utils/mainColours'
import { pageScale, windowScale } from '@/utils/pageScale'
import { usePageEvents } from './usePageEvents'

/**
 * Sets the scale of every design length and the two main text colours. In the contest, student and
 * teacher apps an on-screen keyboard, which only lowers the window, leaves the scale as it is; the
 * others follow every change of the width.
 */
export function usePageScale(fit: FrontEnd['pageScale']) {
  const store = useAppStore()
  const { resizeEvent } = eventBusKey.student.INCIDENT
  let measured = { width: 0, height: 0 }

  function updateWindowReszie() {
    const { innerWidth: width, innerHeight: height } = window
    const isPage = fit === 'page'
    if (isPage && width === measured.width && height <= measured.height) return
    measured = { width, height }
    const scale = String(isPage ? pageScale(width, height) : windowScale(width))
    store.setScaleNum(scale)

    document.body.style.setProperty('--base-val', scale)
    setMainColours(store.isMainZoom)
  }

  // A stream of resize events yields an update every 300 ms.
  const scheduleUpdate = useDebounceFn(updateWindowReszie, 10, { maxWait: 300 })

  function listenWindowResize(event: UIEvent) {
    void scheduleUpdate()
    bus.emit(resizeEvent, event)
  }

  onMounted(scheduleUpdate)
  usePageEvents([[window, 'resize', listenWindowResize]])
}
