import { reactive } from 'vue'
import { useI18n } from 'vue-i18n'
import { changeUserInfo } from '@/api/competition'
import type { SettingsForm } from '@/api/competition/types'
import { useCompetitionStore } from '@/store/competition'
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

  async function changeHandle() {
    if (form.password !== form.newPassword) {
      toast('info', t('setting.pwd_byz'), TOAST)
      return
    }
    try {
      await changeUserInfo({
        ...form,
        password: encryptECB(form.password, ''),
        newPassword: encryptECB(form.newPassword, ''),
      })
    } catch (error) {
      tellFailure(error)
      return
    }
    toast('success', t('setting.have_set'), TOAST)
    const { language, keyboardLayout } = form
    store.SET_USERINFO({ ...store.userInfo, language, keyboardLayout })
    form.password = ''
    form.newPassword = ''
  }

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
