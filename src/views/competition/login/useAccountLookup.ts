import { getCurrentScope, reactive } from 'vue'
import { useI18n } from 'vue-i18n'
import { useRouter } from 'vue-router'
import type { InitialPasswordForm } from '@/api/competition/types'
import { useRememberedAccounts } from '@/components/controls/account/useRememberedAccounts'
import { useServerAction } from '@/components/page/useServerAction'
import { useCompetitionStore } from '@/store/competition'
import { crypto } from '@/utils/crypto'
import { ServerFailure } from '@/utils/serverFailure'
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
  const { refresh } = useServerAction()
  const screen = getCurrentScope()
  const formData = reactive({ loginName: '', password: '' })

  async function lookUp() {
    const { loginName, password } = formData
    // The picker signs in with it.
    store.SET_PASSWORD(crypto.encrypt(password, crypto.key))

    const accounts = await store.findAccounts({ loginName, password }).finally(() => {
      // By then somebody else may stand before the form, or the player have gone on.
      const isAwaited = formData.loginName === loginName && formData.password === password
      if (!isAwaited || !screen?.active) throw new ServerFailure('', { told: true })
    })
    if (accounts.length === 0) return toast('error', t('sys_err'))
    store.SET_COMPETITION_LIST(accounts)
    remember(loginName, password)

    if (accounts.some((account) => !account.changeInitialPassword)) {
      return router.push('/competition/index')
    }
    const [{ id, committeeId }] = accounts
    onNewcomer({ id, committeeId, phone: loginName })
  }

  return { formData, lookUp: () => refresh(lookUp) }
}
