import { crypto } from '@/utils/crypto'
import { useAppStore } from '@/utils/host'

/** A remembered account as the account field offers it. */
export interface AccountRow {
  /** The account name. */
  value: string
  /** Still enciphered. */
  password: string
}

export type FetchSuggestions = (text: string, deliver: (rows: AccountRow[]) => void) => void

const encipher = (text: string) => crypto.encrypt(text, crypto.key)
const decipher = (word: string) => crypto.decrypt(word, crypto.key)

/** The accounts remembered on this device, for the sign-in screens. */
export function useRememberedAccounts() {
  const store = useAppStore()

  const createFilter = (text: string) => {
    const start = text.toLowerCase()
    return ({ value }: AccountRow) => value.toLowerCase().startsWith(start)
  }

  const querySearch: FetchSuggestions = (text, deliver) => {
    const rows = store.accountList.map(({ value, password }) => ({
      value: decipher(value),
      password,
    }))
    // An entry that an older key enciphered has no name any more.
    deliver(rows.filter(({ value }) => value).filter(createFilter(text)))
  }

  const passwordOf = ({ password }: AccountRow) => decipher(password)

  const remember = (name: string, password: string) =>
    store.SET_ACCOUNTLIST({ account: encipher(name), password: encipher(password) })

  return { querySearch, passwordOf, remember }
}
