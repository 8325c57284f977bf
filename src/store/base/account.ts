import { computed, shallowRef } from 'vue'
import type { AccountCalls, AccountRecord, SignInForm } from '@/api/accountCalls'
import { crypto } from '@/utils/crypto'
import type { PasswordChange, ReadingOptions } from '@/utils/host'
import { isDesktopShell } from '@/utils/platform'
import type { FrameState } from './frame'
import type { Persistence } from './persistence'
import { useRememberedAccounts } from './rememberedAccounts'

/** In what the accounts of the front ends differ. */
export interface AccountRules<User extends AccountRecord> {
  api: AccountCalls<User>
  /** Where the data of the sign-in's reply holds the token. Else the HTTP client takes the header's. */
  tokenField?: string
  sendsDeviceCode?: boolean
  /** Fetches the user's institution, which belongs to the sign-in. */
  getInstitution?: () => Promise<{ data: Record<string, unknown> | null }>
  /** The server that has the users' pictures, and the picture of those who have none. */
  pictures?: { server: string; standIn: string }
}

const encipher = (text: string) => crypto.encrypt(text, crypto.key)

/**
 * The signed-in user of every front end but the contest's, with the accounts remembered on the device.
 * The actions pass on every failure as it comes. `savedFields` are for `persist`.
 */
export function useAccount<User extends AccountRecord>(
  persistence: Persistence,
  { token, sealedToken, deviceInfo, institutions, SET_TOKEN, SET_INSTITUTIONS }: FrameState,
  { api, tokenField, sendsDeviceCode, getInstitution, pictures }: AccountRules<User>,
) {
  const { mutation, setter } = persistence
  const accounts = useRememberedAccounts(persistence)
  const { accountList, accountName, SET_ACCOUNTLIST, SET_ACCOUNTPASSWORD } = accounts

  /** As the server sent it; empty while nobody is signed in. */
  const userInfo = shallowRef<Partial<User>>({})

  const SET_USERINFO = setter(userInfo)
  const UPDATE_USERINFO = mutation(({ key, value }: { key: string; value: unknown }) => {
    const { userInfo: fields } = userInfo.value
    if (fields) userInfo.value = { ...userInfo.value, userInfo: { ...fields, [key]: value } }
  })
  const LOGOUT = mutation(() => {
    userInfo.value = {}
    token.value = ''
  })

  /** Tells later whether the same user is still signed in: a late reply must not reach the next. */
  function watchSignIn() {
    const before = token.value
    return () => !before || before === token.value
  }

  async function login({ account, password }: SignInForm) {
    const { device_code } = deviceInfo.value
    const { data } = await api.login({
      account,
      password,
      ...(sendsDeviceCode && { device_code }),
    })
    if (tokenField) SET_TOKEN(String(data?.[tokenField] ?? ''))
    SET_ACCOUNTLIST({ account: encipher(account), password: encipher(password) })
    if (getInstitution) SET_INSTITUTIONS((await getInstitution()).data ?? {})
    return true
  }

  async function getUserInfo() {
    const isSameUser = watchSignIn()
    const { data } = await api.getUserInfo()
    if (isSameUser()) SET_USERINFO(data ?? {})
    return true
  }

  async function updateUserInfo(change: { key: string; value: unknown }) {
    const isSameUser = watchSignIn()
    await api.updateUserInfo({ [change.key]: change.value })
    if (isSameUser()) UPDATE_USERINFO(change)
    return true
  }

  async function setPwd({ oldPwd, newPwd, confirmPwd }: PasswordChange) {
    const account = accountName.value
    await api.setPwd({ old_password: oldPwd, password: newPwd, repassword: confirmPwd })
    SET_ACCOUNTPASSWORD({ account, password: encipher(newPwd) })
    return true
  }

  async function logout() {
    const isSameUser = watchSignIn()
    await api.logout()
    if (isSameUser()) LOGOUT()
    return true
  }

  return {
    ...accounts,
    userInfo,
    /** The address of the user's picture. */
    avatar: computed(() => {
      const path = userInfo.value.userInfo?.avatar
      return pictures && (path ? pictures.server + path : pictures.standIn)
    }),
    readingOptions: computed((): ReadingOptions => {
      const { read_plus, read_ten } = userInfo.value.userInfo ?? {}
      return { readPlus: read_plus, readTen: read_ten }
    }),
    SET_USERINFO,
    UPDATE_USERINFO,
    LOGOUT,
    login,
    getUserInfo,
    updateUserInfo,
    setPwd,
    logout,

    /** In the desktop shell, which several people share, each start asks for a sign-in. */
    savedFields: {
      institutions,
      accountList,
      accountName,
      ...(!isDesktopShell() && { userInfo, token: sealedToken }),
    },
  }
}
