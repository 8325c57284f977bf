import { delay, isEmptyObject, isNil, omitBy } from 'es-toolkit'
import { computed, shallowRef } from 'vue'
import type { AccountCalls, AccountRecord, CallOptions, SignInForm } from '@/api/accountCalls'
import { crypto } from '@/utils/crypto'
import type { PasswordChange } from '@/utils/host'
import { isDesktopShell } from '@/utils/platform'
import { ServerFailure, withReason } from '@/utils/serverFailure'
import { PATIENCE } from './deliveries'
import type { FrameState } from './frame'
import { joinSignIns } from './joinSignIns'
import type { Persistence } from './persistence'
import { useRememberedAccounts } from './rememberedAccounts'

/** In what the accounts of the front ends differ. */
export interface AccountRules<User extends AccountRecord> {
  api: AccountCalls<User>
  /** Where the data of the sign-in's reply holds the token. Else it is the header's. */
  tokenField?: string
  sendsDeviceCode?: boolean
  /** Fetches the user's institution. Where there is one, the user's record belongs to the sign-in. */
  getInstitution?: (options: CallOptions) => Promise<{ data: object | null }>
}

interface FieldChange {
  key: string
  value: unknown
}

/** The record with one field changed, if it is there. */
const withChange = <User extends AccountRecord>(
  record: Partial<User>,
  { key, value }: FieldChange,
): Partial<User> =>
  record.userInfo ? { ...record, userInfo: { ...record.userInfo, [key]: value } } : record

/** A part that the server has sent as null is missing. */
const wholeRecord = <User extends AccountRecord>(data: User | null) =>
  omitBy(data ?? {}, isNil) as Partial<User>

const encipher = (text: string) => crypto.encrypt(text, crypto.key)

/** An action whose failure always has words: the server's, else those given here. */
const action =
  <Args extends unknown[]>(text: string, act: (...args: Args) => Promise<void>) =>
  async (...args: Args) => {
    try {
      await act(...args)
      return true
    } catch (error) {
      throw withReason(error, text)
    }
  }

/**
 * The signed-in user of every front end but the contest's, with the accounts remembered on the device.
 * `savedFields` are for `persist`.
 */
export function useAccount<User extends AccountRecord>(
  persistence: Persistence,
  { token, sealedToken, deviceInfo, institutions, SET_INSTITUTIONS }: FrameState,
  { api, tokenField, sendsDeviceCode, getInstitution }: AccountRules<User>,
) {
  const { mutation, setter } = persistence
  const accounts = useRememberedAccounts(persistence)
  const { accountList, accountName, SET_ACCOUNTLIST, SET_ACCOUNTPASSWORD } = accounts

  /** As the server sent it; empty while nobody is signed in. */
  const userInfo = shallowRef<Partial<User>>({})
  const typedName = computed(() => crypto.decrypt(accountName.value, crypto.key))
  /** The user's account; empty while nobody is signed in. The server may have left out the record. */
  const user = computed(() =>
    token.value ? (userInfo.value.userInfo?.account ?? typedName.value) : '',
  )

  const SET_USERINFO = setter(userInfo)
  /** Since the start. A record that was asked for before a change does not know it. */
  const changes: FieldChange[] = []
  const UPDATE_USERINFO = mutation((change: FieldChange) => {
    changes.push(change)
    userInfo.value = withChange(userInfo.value, change)
  })
  const LOGOUT = mutation(() => {
    signIns.forget()
    userInfo.value = {}
    institutions.value = {}
    token.value = ''
  })

  /** Tells later whether the same user is still signed in: a late reply must not reach the next. */
  function watchSignIn() {
    const before = token.value
    return () => !before || before === token.value
  }

  /** All at once: whatever stops a sign-in, it has let in nobody. */
  const enter = mutation((ownToken: string, record: Partial<User>) => {
    token.value = ownToken
    userInfo.value = record
    institutions.value = {}
  })

  /** Certificates bear its name. Nobody is kept from anything else for want of it. */
  const askForInstitution = (options: CallOptions) =>
    getInstitution?.(options).catch((error: unknown) => {
      console.error('The institution does not come:', String(error))
    })

  async function takeInstitution(reply: ReturnType<typeof askForInstitution>) {
    const isSameUser = watchSignIn()
    const { data } = (await reply) ?? {}
    if (data && isSameUser()) SET_INSTITUTIONS({ ...data })
  }

  /** The form that was used last. Its user may go on typing. */
  let pressed: SignInForm
  const signIns = joinSignIns(async ({ account, password }: SignInForm, whileCurrent, signal) => {
    /** On a shared tablet the next one may stand before the form by then. */
    const whileHere = <Reply>(reply: Promise<Reply>) =>
      whileCurrent(reply).finally(() => {
        if (pressed.account !== account) throw new ServerFailure('', { told: true })
      })

    const { device_code } = deviceInfo.value
    const form = { account, password, ...(sendsDeviceCode && { device_code }) }
    const reply = await whileHere(api.login(form, signal))
    const ownToken = String((tokenField ? reply.data?.[tokenField] : reply.token) ?? '')
    const options = { ownToken, signal, isQuiet: true }
    const institution = askForInstitution(options)
    let record = typedName.value === account ? userInfo.value : {}
    if (getInstitution) {
      record = wholeRecord((await whileHere(api.getUserInfo(options))).data)
    }
    SET_ACCOUNTLIST({ account: encipher(account), password: encipher(password) })
    enter(ownToken, record)
    void takeInstitution(institution)
  })
  const textsOf = ({ account, password }: SignInForm) => ({ account, password })

  const login = action('登录失败', async (form: SignInForm) => {
    pressed = form
    await signIns.press(textsOf(form))
  })

  const getUserInfo = action('获取用户数据失败', async () => {
    const isSameUser = watchSignIn()
    const known = changes.length
    const { data } = await api.getUserInfo()
    if (!isSameUser()) return
    SET_USERINFO(changes.slice(known).reduce(withChange<User>, wholeRecord(data)))
  })

  /** The last save of each field. */
  const saves = new Map<string, Promise<void>>()
  /** Saves of one field go out one after the other: of two quick picks the last one has to stay. */
  const updateUserInfo = action('更新用户数据失败', async (change: FieldChange) => {
    const isSameUser = watchSignIn()
    const { key, value } = change
    const before = saves.get(key)?.catch(() => {}) ?? Promise.resolve()
    const save: Promise<void> = before.then(async () => {
      if (!isSameUser()) return
      await api.updateUserInfo({ [key]: value })
      if (isSameUser() && saves.get(key) === save) UPDATE_USERINFO(change)
    })
    saves.set(key, save)
    await save
  })

  const setPwd = action('修改失败', async ({ oldPwd, newPwd, confirmPwd }: PasswordChange) => {
    const account = accountName.value
    await api.setPwd({ old_password: oldPwd, password: newPwd, repassword: confirmPwd })
    SET_ACCOUNTPASSWORD({ account, password: encipher(newPwd) })
  })

  /** For whoever opens a page that needs the user: asks for what is missing of their records. */
  async function completeSignIn() {
    const institution =
      isEmptyObject(institutions.value) &&
      askForInstitution({ ownToken: token.value, isQuiet: true })
    if (!userInfo.value.userInfo) await getUserInfo()
    if (institution) await Promise.race([takeInstitution(institution), delay(PATIENCE)])
  }

  /** Signs out here at once, whatever the server answers. Resolves when it has been told. */
  async function logout() {
    const told = token.value && api.logout()
    LOGOUT()
    try {
      await told
    } catch (error) {
      console.error('The server did not take the sign-out:', String(error))
    }
  }

  return {
    ...accounts,
    userInfo,
    typedName,
    user,
    SET_USERINFO,
    UPDATE_USERINFO,
    LOGOUT,
    /** Whether a press with this form only waits for a sign-in that has begun. */
    isSigningIn: (form: SignInForm) => signIns.isUnderWay(textsOf(form)),
    login,
    getUserInfo,
    completeSignIn,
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
