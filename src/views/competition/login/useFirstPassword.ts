/*
 * Takes a new password from the form through the request into the store and on to the next screen.
 * submit compares the two entries as typed and runs changePassword inside refresh only when they
 * match. The store is written after the server call has resolved, so a rejected request leaves it
 * as it was.
 */
import { getCurrentScope, reactive } from 'vue'
import { useI18n } from 'vue-i18n'
import { useRouter } from 'vue-router'
import * as api from '@/api/competition'
import type { InitialPasswordForm } from '@/api/competition/types'
import { useServerAction } from '@/components/page/useServerAction'
import { useCompetitionStore } from '@/store/competition'
import { crypto } from '@/utils/crypto'
import { encryptECB } from '@/utils/sm4'
import { toast } from '@/utils/toast'
import type { Newcomer } from './useAccountLookup'

/** Replaces the initial password of a newcomer's accounts, confirmed by an SMS code. */
export function useFirstPassword(newcomer: Newcomer) {
  const { t } = useI18n()
  const store = useCompetitionStore()
  const router = useRouter()
  const { refresh } = useServerAction()
  const screen = getCurrentScope()
  const formData2 = reactive<InitialPasswordForm>({
    ...newcomer,
    password: '',
    newPassword: '',
    smsCode: '',
  })

  async function changePassword() {
    // Read before the request, so edits made while it runs do not change what is stored
    // afterwards.
    const { phone, password } = formData2
    const enciphered = encryptECB(password)
    // The spread comes first so that the enciphered values replace both plain entries; one value
    // serves for both, as submit has found them equal.
    await api.changeInitialPassword({
      ...formData2,
      password: enciphered,
      newPassword: enciphered,
    })
    const sealed = crypto.encrypt(password, crypto.key)
    store.SET_ACCOUNTPASSWORD({ account: crypto.encrypt(phone, crypto.key), password: sealed })
    // Whoever has stepped back meanwhile has left the device to the next one.
    if (!screen?.active) return
    store.SET_PASSWORD(sealed)
    await router.push('/competition/index')
  }

  async function submit() {
    if (formData2.password === formData2.newPassword) await refresh(changePassword)
    else toast('error', t('login.pwd_byz'))
  }

  return { formData2, changePassword: submit }
}
