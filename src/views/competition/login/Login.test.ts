/*
 * Drives the mounted login screen through its inputs and buttons, while the competition API, the
 * device bridge and the toasts are mocked. The checks then read the route, the store and the
 * recorded calls. Passwords in the store are compared only after decryption. Several tests hold a
 * server reply back and change the screen in between, to show that a late reply changes nothing
 * for whoever stands there by then.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import * as api from '@/api/competition'
import { mountApp } from '@/testing/mountApp'
import { crypto } from '@/utils/crypto'
import { startDeviceBridge } from '@/utils/deviceBridge'
import { encryptECB } from '@/utils/sm4'
import { toast } from '@/utils/toast'
import Login from './Login.vue'

vi.mock('@/api/competition')
vi.mock('@/utils/deviceBridge')
vi.mock('@/utils/toast')

/**
 * While `changeInitialPassword` is true, the account still waits for its first password.
 * `account(1, true)` has committee 11, which the last test expects to be sent.
 */
const account = (id: number, changeInitialPassword: boolean) => ({
  id,
  committeeId: id + 10,
  loginName: `player-${id}`,
  changeInitialPassword,
})

function start({ agreed = true } = {}) {
  const app = mountApp(Login, { prepare: (store) => store.setFirstVisibleRules(agreed) })
  const { wrapper, store } = app
  // Texts go to the inputs by position, so each call must follow the field order of the form shown
  // at that moment.
  const fill = async (...texts: string[]) => {
    for (const [index, input] of wrapper.findAll('input').entries()) {
      await input.setValue(texts[index])
    }
  }
  // Searches the whole document, because a dialog may render outside the wrapper. The label must
  // match exactly once trimmed; without a match nothing is clicked and no error is raised.
  const press = async (label: string) => {
    const buttons = [...document.querySelectorAll('button')]
    buttons.find((button) => button.textContent.trim() === label)?.click()
    await flushPromises()
  }
  const password = () => crypto.decrypt(store.password, crypto.key)
  const path = () => app.router.currentRoute.value.path
  return { ...app, fill, press, password, path }
}

beforeEach(() => {
  vi.clearAllMocks()
  // The forms' validator also writes each message there.
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})

it('sends nothing and leaves the device alone before the terms are accepted', async () => {
  const { fill, press, store } = start({ agreed: false })
  await press('不同意')
  await fill('138', '123456')
  await press('登录')
  expect(toast).toHaveBeenCalledWith('warning', '请先同意用户协议以及隐私协议')
  expect(api.login).not.toHaveBeenCalled()
  expect(startDeviceBridge).not.toHaveBeenCalled()

  await press('同意')
  expect(startDeviceBridge).toHaveBeenCalledOnce()
  expect(store.firstVisibleRules).toBe(true)
})

describe('the account lookup', () => {
  // One account with its own password is enough to open the picker. If both still wait for one,
  // the first goes to the password form and the route stays at `/`.
  it.each([
    [
      'one account past its initial password',
      [account(1, true), account(2, false)],
      '/competition/index',
      false,
    ],
    ['only initial passwords', [account(1, true), account(2, true)], '/', true],
    ['no account', [], '/', false],
  ])('with %s', async (_, body, path, asksForPassword) => {
    vi.mocked(api.login).mockResolvedValue({ code: '0', body })
    const app = start()
    await app.fill('138', '123456')
    await app.press('登录')

    expect(app.path()).toBe(path)
    expect(app.wrapper.find('.phone-field').exists()).toBe(asksForPassword)
    expect(app.store.competitionList).toEqual(body)
    // What is remembered is the typed login, not the accounts found: two accounts still make one
    // entry.
    expect(app.store.accountList).toHaveLength(body.length ? 1 : 0)
    if (!body.length) expect(toast).toHaveBeenCalledWith('error', '系统错误')
  })

  it('holds the typed password before the server has answered', async () => {
    vi.mocked(api.login).mockRejectedValue(new Error('账号或密码错误'))
    const { fill, press, password, store } = start()
    await press('登录')
    expect(api.login).not.toHaveBeenCalled()

    await fill('138', '123456')
    await press('登录')
    // The request carries the password under another cipher than the store does, hence
    // `encryptECB` here and `password()` below.
    const person = { loginName: '138', password: encryptECB('123456') }
    expect(api.login).toHaveBeenCalledWith(person, expect.anything())
    expect(password()).toBe('123456')
    // An account is remembered only after a successful lookup, whereas the password is stored
    // before the request.
    expect(store.accountList).toEqual([])
    expect(toast).toHaveBeenCalledWith('error', '账号或密码错误', {})
  })

  it('leaves a player alone who has gone on before it was answered', async () => {
    const { fill, press, path, wrapper } = start()
    // Unmounting inside the call ends the screen's scope before the reply arrives. The form is
    // unchanged, so only the scope check stops the push to the picker that this account would
    // cause.
    vi.mocked(api.login).mockImplementation(async () => {
      wrapper.unmount()
      return { code: '0', body: [account(1, false)] }
    })
    await fill('138', '123456')
    await press('登录')
    expect(api.login).toHaveBeenCalled()
    expect(path()).toBe('/')
  })

  it('opens nobody’s accounts to the next one at the form', async () => {
    const { fill, press, path, store } = start()
    // The promise stays pending until `answer()` runs, so the login name can change from 138 to
    // 139 while the request is under way.
    let answer = () => {}
    vi.mocked(api.login).mockReturnValue(
      new Promise((resolve) => {
        answer = () => resolve({ code: '0', body: [account(1, false)] })
      }),
    )
    await fill('138', '123456')
    await press('登录')
    await fill('139', '123456')
    answer()
    await flushPromises()
    expect([path(), store.competitionList]).toEqual(['/', []])
  })
})

describe('the first password', () => {
  async function startAsNewcomer() {
    vi.mocked(api.login).mockResolvedValue({ code: '0', body: [account(1, true)] })
    const app = start()
    await app.fill('138', '123456')
    await app.press('登录')
    return app
  }

  // The third row has a valid six-digit code, so only the differing passwords can stop it.
  it.each([
    ['a short code', ['new', 'new', '12345']],
    ['a long code', ['new', 'new', '1234567']],
    ['two different passwords', ['new', 'old', '123456']],
  ])('is not sent with %s', async (_, texts) => {
    const { fill, press } = await startAsNewcomer()
    await fill(...texts)
    await press('提交')
    expect(api.changeInitialPassword).not.toHaveBeenCalled()
  })

  it('is no trap for the next person', async () => {
    const { wrapper, store } = await startAsNewcomer()
    await wrapper.get('[aria-label="返回"]').trigger('click')
    // Two inputs, not three, also prove that the login form is back.
    expect(wrapper.findAll('input').map(({ element }) => element.value)).toEqual(['', ''])
    expect([store.password, store.competitionList]).toEqual(['', []])
  })

  it('opens nothing to the next person when it is taken late', async () => {
    const { fill, press, wrapper, path, password } = await startAsNewcomer()
    let answer = () => {}
    vi.mocked(api.changeInitialPassword).mockReturnValueOnce(
      new Promise((resolve) => (answer = () => resolve({ code: '0', body: undefined }))),
    )
    await fill('new', 'new', '123456')
    await press('提交')
    await wrapper.get('[aria-label="返回"]').trigger('click')
    answer()
    await flushPromises()
    expect([path(), password()]).toEqual(['/', ''])
  })

  it('serves the sign-in that follows', async () => {
    const { fill, press, password, path, store } = await startAsNewcomer()
    await fill('new', 'new', '123456')
    await press('提交')
    const enciphered = encryptECB('new')
    expect(api.changeInitialPassword).toHaveBeenCalledWith({
      id: 1,
      committeeId: 11,
      phone: '138',
      password: enciphered,
      newPassword: enciphered,
      smsCode: '123456',
    })
    expect(password()).toBe('new')
    // The lookup had already remembered 138 with the typed `123456`. A single entry holding `new`
    // shows that it was replaced, not joined by a second.
    expect(store.accountList.map((entry) => crypto.decrypt(entry.password, crypto.key))).toEqual([
      'new',
    ])
    expect(path()).toBe('/competition/index')
  })
})
