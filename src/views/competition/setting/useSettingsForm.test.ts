import { beforeEach, describe, expect, it, vi } from 'vitest'
import { changeUserInfo, getFile, getUserInfo, loginByDeviceCode } from '@/api/competition'
import { runInApp } from '@/testing/mountApp'
import { crypto } from '@/utils/crypto'
import { ServerFailure } from '@/utils/serverFailure'
import { encryptECB } from '@/utils/sm4'
import { toast } from '@/utils/toast'
import { useSettingsForm } from './useSettingsForm'

vi.mock('@/api/competition')
vi.mock('@/utils/toast')

const open = () => {
  const { store, result } = runInApp(useSettingsForm, {
    prepare: (store) => store.SET_USERINFO({ id: 7, userName: '林小禾', keyboardLayout: 1 }),
  })
  return { store, ...result }
}

beforeEach(() => {
  vi.mocked(changeUserInfo).mockReset().mockResolvedValue({ code: '0', body: null })
  vi.mocked(toast).mockReset()
})

describe('saving the settings', () => {
  it('sends nothing while the passwords differ, whatever was tapped', async () => {
    const { store, form, keyboardHandle } = open()
    form.password = 'secret1'
    form.newPassword = 'secret2'
    await keyboardHandle(2)

    expect(changeUserInfo).not.toHaveBeenCalled()
    expect(toast).toHaveBeenCalledWith('info', '两次密码输入不一致', { duration: 1000 })
    expect(form).toMatchObject({ keyboardLayout: 2, password: 'secret1' })
    expect(store.userInfo.keyboardLayout).toBe(1)
  })

  it('sends the passwords enciphered, keeps the choices and empties the fields', async () => {
    const { store, form, keyboardHandle } = open()
    form.password = form.newPassword = 'secret1'
    await keyboardHandle(2)

    const password = encryptECB('secret1', '')
    expect(changeUserInfo).toHaveBeenCalledWith({
      id: 7,
      password,
      newPassword: password,
      language: 'zh_CN',
      keyboardLayout: 2,
    })
    expect(store.userInfo).toMatchObject({ id: 7, userName: '林小禾', keyboardLayout: 2 })
    expect(form).toMatchObject({ password: '', newPassword: '' })
    expect(toast).toHaveBeenCalledWith('success', '已设置', { duration: 1000 })
  })

  it.each([
    ['says why the server refused', new ServerFailure('密码太简单', { code: '1001' }), 1],
    ['repeats no HTTP error that the client has told', new ServerFailure('', { told: true }), 0],
  ])('%s, and changes nothing', async (_, failure, messages) => {
    vi.mocked(changeUserInfo).mockRejectedValue(failure)
    const { store, form, keyboardHandle } = open()
    form.password = form.newPassword = 'secret1'
    await keyboardHandle(2)

    expect(toast).toHaveBeenCalledTimes(messages)
    expect(form.password).toBe('secret1')
    expect(store.userInfo.keyboardLayout).toBe(1)
  })
})

describe('a new password', () => {
  const seal = (text: string) => crypto.encrypt(text, crypto.key)
  const unseal = (text: string) => crypto.decrypt(text, crypto.key)

  function openAfterSignIns() {
    const app = open()
    for (const account of ['13800000001', '13800000002']) {
      app.store.SET_ACCOUNTLIST({ account: seal(account), password: seal('old') })
    }
    app.store.SET_PASSWORD(seal('old'))
    const passwords = () => app.store.accountList.map(({ password }) => unseal(password))
    return { ...app, passwords }
  }

  it('is offered at the next sign-in, and serves the way to another contest', async () => {
    const { store, form, changeHandle, passwords } = openAfterSignIns()
    await changeHandle()
    expect(passwords()).toEqual(['old', 'old'])

    form.password = form.newPassword = 'new'
    await changeHandle()
    expect([passwords(), unseal(store.password)]).toEqual([['old', 'new'], 'new'])
  })

  it('reaches no other player: neither after a sign-in by device code, nor too late', async () => {
    const { store, form, changeHandle, passwords } = openAfterSignIns()
    form.password = form.newPassword = 'new'
    vi.mocked(changeUserInfo).mockImplementationOnce(async () => {
      store.SET_TOKEN('of the next')
      store.SET_ACCOUNTLIST({ account: seal('13800000003'), password: seal('next') })
      return { code: '0', body: null }
    })
    await changeHandle()
    expect([passwords(), unseal(store.password)]).toEqual([['old', 'new', 'next'], 'old'])

    vi.mocked(loginByDeviceCode).mockResolvedValue({ code: '0', body: { others: {} } })
    vi.mocked(getUserInfo).mockResolvedValue({ code: '0', body: { id: 8 } })
    vi.mocked(getFile).mockResolvedValue({ code: '0', body: [] })
    await store.loginByDeviceCode({ deviceCode: 'd1' })
    form.password = form.newPassword = 'newer'
    await changeHandle()
    expect(passwords()).toEqual(['old', 'new', 'next'])
  })
})
