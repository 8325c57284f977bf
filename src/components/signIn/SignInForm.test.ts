/*
 * Drives the sign-in form through its real inputs and button, with a fake store in place of a
 * front end's own. `start` mounts the form, and its `submit` fills in the fields, presses twice
 * and returns what they then hold. The tests read the outcome from the toast calls, the store's
 * `login` and the route.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { mountApp } from '@/testing/mountApp'
import { toast } from '@/utils/toast'
import SignInForm from './SignInForm.vue'

vi.mock('@/utils/toast')

function start() {
  const store = {
    firstVisibleRules: true,
    setFirstVisibleRules: vi.fn(),
    // No sign-in is under way, so each attempt calls `logout` before `login`.
    isSigningIn: () => false,
    login: vi.fn().mockResolvedValue(true),
    logout: vi.fn().mockResolvedValue(undefined),
  }
  const getVersion = vi.fn().mockResolvedValue({ data: null })
  const { wrapper, router, store: app } = mountApp(SignInForm, { props: { store, getVersion } })
  const [account, password, consent] = wrapper.findAll('input')

  async function submit(name: string, word: string, isAgreed = true) {
    await account.setValue(name)
    await password.setValue(word)
    await consent.setValue(isAgreed)
    const button = wrapper.get('.submit')
    // Both clicks are sent before either is awaited, so the second arrives while the first sign-in
    // still runs.
    await Promise.all([button.trigger('click'), button.trigger('click')])
    await flushPromises()
    return [account, password].map((field) => (field.element as HTMLInputElement).value)
  }
  return { store, app, router, submit }
}

it.each([
  ['  ', '', false, '请输入账号'],
  ['s1001', ' ', false, '请输入密码'],
  ['s1001', '123456', false, '请先阅读并同意协议'],
])('asks for what is missing first: "%s", "%s", %s', async (name, word, isAgreed, reminder) => {
  const { store, submit } = start()
  await submit(name, word, isAgreed)
  // A reminder locks nothing, so both presses warn; the last call is enough to compare.
  expect(vi.mocked(toast).mock.lastCall).toEqual(['warning', reminder])
  expect(store.login).not.toHaveBeenCalled()
})

it('signs in once for two presses, and again after a failure', async () => {
  const { store, app, router, submit } = start()
  await router.push('/login')
  // Only the first call fails; later ones fall back to the resolved value set in `start`.
  store.login.mockRejectedValueOnce(new Error('获取用户数据失败'))

  expect(await submit(' s1001 ', '123456 ')).toEqual(['s1001', '123456'])
  expect(store.login.mock.calls).toEqual([[{ account: 's1001', password: '123456' }]])
  expect(toast).toHaveBeenLastCalledWith('error', '获取用户数据失败', {})
  expect([router.currentRoute.value.path, app.isLoading]).toEqual(['/login', false])

  await submit('s1001', '123456')
  expect(store.login).toHaveBeenCalledTimes(2)
  expect(router.currentRoute.value.path).toBe('/')
})
