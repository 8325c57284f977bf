import { reactive } from 'vue'
import { useI18n } from 'vue-i18n'
import { changeUserInfo } from '@/api/competition'
import type { SettingsForm } from '@/api/competition/types'
import { useCompetitionStore } from '@/store/competition'
import { crypto } from '@/utils/crypto'
import { joinTaps } from '@/utils/joinTaps'
import { encryptECB } from '@/utils/sm4'
import { tellFailure } from '@/utils/tellFailure'
import { toast } from '@/utils/toast'

const TOAST = { duration: 1000 }

/** The player's settings. Every save sends the whole form, a new password included. */
export function useSettingsForm() {
  const { t, locale } = useI18n()
  const store = useCompetitionStore()
  const { id = '', language, keyboardLayout } = store.userInfo
  const form: SettingsForm = reactive({
    id,
    password: '',
    newPassword: '',
    language: language ?? store.locale,
    keyboardLayout: keyboardLayout ?? 1,
  })

  const save = joinTaps(async (saved: SettingsForm) => {
    if (saved.password !== saved.newPassword) {
      toast('info', t('setting.pwd_byz'), TOAST)
      return
    }
    const { accountName: account, token } = store
    try {
      await changeUserInfo({
        ...saved,
        password: encryptECB(saved.password, ''),
        newPassword: encryptECB(saved.newPassword, ''),
      })
    } catch (error) {
      tellFailure(error)
      // The paper keeps the keypad that is stored.
      form.keyboardLayout = store.userInfo.keyboardLayout ?? 1
      return
    }
    toast('success', t('setting.have_set'), TOAST)
    const password = saved.password && crypto.encrypt(saved.password, crypto.key)
    if (password) store.SET_ACCOUNTPASSWORD({ account, password })
    // The player may have signed out meanwhile, and another one be here.
    if (store.token !== token) return
    // With it the player signs in to another contest account.
    if (password) store.SET_PASSWORD(password)
    const { language, keyboardLayout } = saved
    store.SET_USERINFO({ ...store.userInfo, language, keyboardLayout })
    form.password = ''
    form.newPassword = ''
  })
  const changeHandle = () => save({ ...form })

  function langHandle(lang: string) {
    form.language = lang
    store.SET_LOCALE(lang)
    locale.value = lang
    return changeHandle()
  }

  function keyboardHandle(type: number) {
    form.keyboardLayout = type
    return changeHandle()
  }

  return { form, changeHandle, langHandle, keyboardHandle }
}
