import { useCountdown } from '@vueuse/core'
import { computed, getCurrentScope } from 'vue'
import { useI18n } from 'vue-i18n'
import * as api from '@/api/competition'
import { useServerAction } from '@/components/page/useServerAction'
import type { Newcomer } from './useAccountLookup'

/** Seconds until another code can be asked for. */
const PAUSE = 60

/** The button that has an SMS code sent: once it is on its way, the button counts the pause. */
export function useSmsCode({ committeeId, phone }: Newcomer) {
  const { t } = useI18n()
  const screen = getCurrentScope()
  const { refresh } = useServerAction()
  const { remaining: smsTime, isActive: smsDisabled, start } = useCountdown(PAUSE)

  const smsMsg = computed(() =>
    smsDisabled.value && smsTime.value < PAUSE ? String(smsTime.value) : t('login.get_sms_code'),
  )

  const smsBtnHandle = () =>
    refresh(async () => {
      await api.sendSms({ committeeId, phone })
      if (screen?.active) start()
    })

  return { smsMsg, smsDisabled, smsBtnHandle }
}
