/*
 * Counts taps in variables that live as long as the screen's gesture. The first tap only starts
 * the timer, the next three raise count to 3, and the fifth opens the box. Once the box is closed
 * the gesture begins anew, and a code that exists is copied.
 */
import { useTimeoutFn } from '@vueuse/core'
import { useI18n } from 'vue-i18n'
import { useCompetitionStore } from '@/store/competition'
import { copyText } from '@/utils/clipboard'
import { showAlert } from '@/utils/dialogs'
import { tellFailure } from '@/utils/tellFailure'
import { toast } from '@/utils/toast'

const GESTURE_TIME = 500
const TAPS = 3

/** Quick taps on the title show the device code, for those who set up the hall. */
export function useDeviceCode() {
  const { t } = useI18n()
  const store = useCompetitionStore()

  let started = false
  let count = 0
  // Clears count but leaves started true, and later taps do not start the timer again: after the
  // timeout, four taps at any pace open the box.
  const timer = useTimeoutFn(() => (count = 0), GESTURE_TIME, { immediate: false })

  async function showDeviceCode() {
    const code = store.deviceInfo.device_code
    await showAlert(code ?? '暂无设备编码', {
      title: t('login.device_code'),
      confirmButtonText: t('login.copy'),
    })
    timer.stop()
    started = false
    count = 0
    if (!code) return
    try {
      await copyText(code)
      toast('success', t('login.copied'))
    } catch (error) {
      tellFailure(error)
    }
  }

  function dbclickHandle() {
    if (!started) {
      started = true
      timer.start()
    } else if (count < TAPS) count += 1
    else void showDeviceCode()
  }

  return { dbclickHandle }
}
