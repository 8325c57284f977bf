import { computed, ref, shallowRef } from 'vue'
import { crypto } from '@/utils/crypto'
import type { SavedAccount } from '@/utils/host'
import { recordsOf } from '@/utils/recordsOf'
import type { Persistence } from './persistence'

/** As a sign-in names it; both texts enciphered. */
interface Account {
  account: string
  password: string
}

const nameOf = (entry: SavedAccount) => crypto.decrypt(entry.value, crypto.key)

/**
 * The accounts remembered on this device, the one signed in last at the end. Every encipherment
 * of a name differs, so entries are compared by their deciphered names; one that no longer
 * deciphers belongs to an older key and goes with the next save.
 */
export function useRememberedAccounts({ mutation }: Persistence) {
  const entries = shallowRef<SavedAccount[]>([])
  /** Whatever comes into the list, also from the device: an entry without a name stops no sign-in. */
  const accountList = computed({
    get: () => entries.value,
    set(list) {
      entries.value = recordsOf(list).filter(({ value }) => value)
    },
  })
  /** The name typed at the last sign-in, enciphered; empty after a sign-in without one. */
  const accountName = ref('')

  /** For a sign-in with a typed name. */
  const SET_ACCOUNTLIST = mutation(({ account, password }: Account) => {
    const name = crypto.decrypt(account, crypto.key)
    const others = accountList.value.filter((entry) => nameOf(entry) && nameOf(entry) !== name)
    accountList.value = [...others, { value: account, password }]
    accountName.value = account
  })

  /** For a changed password. An account that is not remembered stays so. */
  const SET_ACCOUNTPASSWORD = mutation(({ account, password }: Account) => {
    const name = crypto.decrypt(account, crypto.key)
    accountList.value = accountList.value.map((entry) =>
      name && nameOf(entry) === name ? { ...entry, password } : entry,
    )
  })

  /** The account in plain text; the password plays no part. */
  const DEL_ACCOUNT = mutation(({ account }: { account: string; password?: string }) => {
    accountList.value = accountList.value.filter((entry) => nameOf(entry) !== account)
  })

  return {
    accountList,
    accountName,
    SET_ACCOUNTLIST,
    SET_ACCOUNTPASSWORD,
    DEL_ACCOUNT,
    delAccount: DEL_ACCOUNT,
  }
}
