import { beforeEach, describe, expect, it, vi } from 'vitest'
import { changeUserInfo } from '@/api/competition'
import { runInApp } from '@/testing/mountApp'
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
