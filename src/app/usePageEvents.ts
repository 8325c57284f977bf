import { onBeforeUnmount, onMounted } from 'vue'
import { bindEvent, removeEvent } from '@/utils/event'

type PageEvent = readonly [target: EventTarget, name: string, handler: (event: never) => void]

/** Listens to page events for as long as the component is shown. */
export function usePageEvents(events: readonly PageEvent[]) {
  onMounted(() => events.forEach((event) => bindEvent(...event)))
  onBeforeUnmount(() => events.forEach((event) => removeEvent(...event)))
}
