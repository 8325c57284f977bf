/*
 * Turns browser and device events into store updates and one bus event. The window listeners and
 * the one for deviceready are handed to usePageEvents, which ties them to the mounted component.
 * The network and pause listeners come later: they are bound inside the deviceready handler, which
 * ends by passing the device's uuid to onReady.
 */
import { eventBusKey } from '@/config/eventBusKey'
import { bindEvent, bus } from '@/utils/event'
import { useAppStore } from '@/utils/host'
import { iOS } from '@/utils/platform'
import { usePageEvents } from './usePageEvents'

/** Passes the events of the keyboard and of the device bridge on to the store. */
export function useDevice(onReady: (deviceCode?: string) => void) {
  const store = useAppStore()
  const { keyDownEvent } = eventBusKey.classroom.INCIDENT

  function listenWindowKeydown(event: KeyboardEvent) {
    if (event.key === ' ') bus.emit(keyDownEvent, event)
  }
  const listenKeyboardShow = (event: Event & { keyboardHeight: number }) =>
    store.SET_KEYBOARDHEIGHT?.(event.keyboardHeight)
  const listenKeyboardHide = () => store.SET_KEYBOARDHEIGHT?.(0)

  const onPause = () => store.AC.pause()
  const onResume = () => store.AC.resume()
  const handleNetworkEvent = (online: boolean) => store.SET_HASNETWORK?.(online)

  function onDeviceReady() {
    const { device } = window
    // The spread comes last, so a device_code among the device's own fields would win over the
    // uuid.
    if (device) store.SET_DEVICE_INFO({ device_code: device.uuid, ...device })
    if (iOS()) {
      bindEvent(document, 'pause', onPause)
      bindEvent(document, 'resume', onResume)
    }
    bindEvent(document, 'offline', () => handleNetworkEvent(false))
    bindEvent(document, 'online', () => handleNetworkEvent(true))
    // Called even where window.device is missing, then with undefined.
    onReady(device?.uuid)
  }

  usePageEvents([
    [window, 'keydown', listenWindowKeydown],
    [window, 'native.keyboardshow', listenKeyboardShow],
    [window, 'native.keyboardhide', listenKeyboardHide],
    [document, 'deviceready', onDeviceReady],
  ])
}
