import { onMounted, ref } from 'vue'
import { useCompetitionStore } from '@/store/competition'
import { startDeviceBridge } from '@/utils/deviceBridge'
import { toast } from '@/utils/toast'

/** Nothing of the device is touched, and nothing sent, before the terms are accepted. */
export function useConsent() {
  const store = useCompetitionStore()
  const visibleRulesDialog = ref(false)

  function handleAgree() {
    store.setFirstVisibleRules(true)
    startDeviceBridge()
  }

  /** Whether the terms are accepted; if not, they show again. */
  function checkConsent() {
    if (store.firstVisibleRules) return true
    visibleRulesDialog.value = true
    toast('warning', '请先同意用户协议以及隐私协议')
    return false
  }

  onMounted(() => {
    if (store.firstVisibleRules) startDeviceBridge()
    else visibleRulesDialog.value = true
  })

  return { visibleRulesDialog, handleAgree, checkConsent }
}
