import { getCurrentScope, reactive } from 'vue'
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

/** Whose first password is to be set. */
export type Newcomer = Pick<InitialPasswordForm, 'id' | 'committeeId' | 'phone'>

/**
 * Looks up the contest accounts of a person and opens the picker. While none of them has a
 * password of its own yet, `onNewcomer` takes the first one instead.
 */
export function useAccountLookup(onNewcomer: (newcomer: Newcomer) => void) {
  const { t } = useI18n()
  const store = useCompetitionStore()
  const router = useRouter()
  const { remember } = useRememberedAccounts()
  const screen = getCurrentScope()
  const formData = reactive({ loginName: '', password: '' })

  async function lookUp({ loginName, password }: typeof formData) {
    // The picker signs in with it.
    store.SET_PASSWORD(crypto.encrypt(password, crypto.key))

    const { body } = await api.login({ loginName, password: encryptECB(password) })
    // The late reply to a second tap must not take a player who has gone on back here.
    if (!screen?.active) return
    if (body.length === 0) return toast('error', t('sys_err'))
    store.SET_COMPETITION_LIST(body)
    remember(loginName, password)

    if (body.some((account) => !account.changeInitialPassword)) {
      return router.push('/competition/index')
    }
    const [{ id, committeeId }] = body
    onNewcomer({ id, committeeId, phone: loginName })
  }

  const submit = joinTaps((form: typeof formData) =>
    lookUp(form).catch((error: unknown) => tellFailure(error)),
  )
  return { formData, lookUp: () => submit(formData) }
}
