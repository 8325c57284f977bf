import { ref } from 'vue'
import { crypto } from '@/utils/crypto'
import type { SavedAccount } from '@/utils/host'
import type { Persistence } from './persistence'

const nameOf = (entry: SavedAccount) => crypto.decrypt(entry.value, crypto.key)

/**
 * The accounts remembered on this device, the one signed in last at the end. Every encipherment
 * of a name differs, so entries are compared by their deciphered names; one that no longer
 * deciphers belongs to an older key and goes with the next save.
 */
export function useRememberedAccounts({ mutation }: Persistence) {
  const accountList = ref<SavedAccount[]>([])

  /** Both texts enciphered. */
  const SET_ACCOUNTLIST = mutation(
    ({ account, password }: { account: string; password: string }) => {
      const name = crypto.decrypt(account, crypto.key)
      const others = accountList.value.filter((entry) => nameOf(entry) && nameOf(entry) !== name)
      accountList.value = [...others, { value: account, password }]
    },
  )

  /** The account in plain text; the password plays no part. */
  const DEL_ACCOUNT = mutation(({ account }: { account: string; password?: string }) => {
    accountList.value = accountList.value.filter((entry) => nameOf(entry) !== account)
  })

  return { accountList, SET_ACCOUNTLIST, DEL_ACCOUNT, delAccount: DEL_ACCOUNT }
}
