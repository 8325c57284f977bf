import { useDebounceFn } from '@vueuse/core'
import { onMounted } from 'vue'
import { eventBusKey } from '@/config/eventBusKey'
import type { FrontEnd } from '@/config/frontEndTable'
import { bus } from '@/utils/event'
import { useAppStore } from '@/utils/host'
import { pageScale, windowScale } from '@/utils/pageScale'
import { usePageEvents } from './usePageEvents'

/**
 * Sets the scale of every design length and the two main text colours. The contest, student and
 * teacher apps measure the window once; the others follow it.
 */
export function usePageScale(frontEnd: FrontEnd | undefined) {
  const store = useAppStore()
  const { resizeEvent } = eventBusKey.student.INCIDENT
  let isCalcScale = false

  function updateWindowReszie() {
    if (!frontEnd || isCalcScale) return
    const { innerWidth, innerHeight } = window
    isCalcScale = frontEnd.scale === 'once'
    const scale = String(isCalcScale ? pageScale(innerWidth, innerHeight) : windowScale(innerWidth))
    store.setScaleNum(scale)

    const { style } = document.body
    style.setProperty('--base-val', scale)
    style.setProperty('--base-main-color', store.isMainZoom ? '#FFFFFF' : '#5A2420')
    style.setProperty('--base-main1-color', store.isMainZoom ? '#FFFFFF' : '#5A2320')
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
