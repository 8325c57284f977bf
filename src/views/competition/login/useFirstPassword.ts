import { reactive } from 'vue'
import { useI18n } from 'vue-i18n'
import { useRouter } from 'vue-router'
import * as api from '@/api/competition'
import type { InitialPasswordForm } from '@/api/competition/types'
import { useRememberedAccounts } from '@/components/controls/account/useRememberedAccounts'
import { useCompetitionStore } from '@/store/competition'
import { crypto } from '@/utils/crypto'
import { joinTaps } from '@/utils/joinTaps'
import { encryptECB } from '@/utils/sm4'
import { tellFailure } from '@/utils/tellFailure'
import { toast } from '@/utils/toast'
import type { Newcomer } from './useAccountLookup'

/** Replaces the initial password of a newcomer's accounts, confirmed by an SMS code. */
export function useFirstPassword(newcomer: Newcomer) {
  const { t } = useI18n()
  const store = useCompetitionStore()
  const router = useRouter()
  const { remember } = useRememberedAccounts()
  const formData2 = reactive<InitialPasswordForm>({
    ...newcomer,
    password: '',
    newPassword: '',
    smsCode: '',
  })

  async function changePassword(form: InitialPasswordForm) {
    const { phone, password, newPassword } = form
    if (password !== newPassword) return toast('error', t('login.pwd_byz'))

    const enciphered = encryptECB(password)
    await api.changeInitialPassword({
      ...form,
      password: enciphered,
      newPassword: enciphered,
    })
    store.SET_PASSWORD(crypto.encrypt(password, crypto.key))
    remember(phone, password)
    await router.push('/competition/index')
  }

  const submit = joinTaps((form: InitialPasswordForm) =>
    changePassword(form).catch((error: unknown) => tellFailure(error)),
  )
  return { formData2, changePassword: () => submit(formData2) }
}
