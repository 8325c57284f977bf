/*
 * Mounts the login page with the API and the toasts mocked, and drives it through its inputs and
 * its button. Some cases leave the form incomplete and expect a reminder without a request. The
 * last one follows a sign-in through a double press, a failure and a second try.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import * as api from '@/api/student'
import { useStudentStore } from '@/store/student'
import { mountApp } from '@/testing/mountApp'
import { ServerFailure } from '@/utils/serverFailure'
import { toast } from '@/utils/toast'
import Login from './Login.vue'

vi.mock('@/api/student')
vi.mock('@/utils/toast')

const { login, getUserInfo } = vi.mocked(api)

function start() {
  const app = mountApp(Login, { useStore: useStudentStore })
  // The inputs are told apart by their order in the page alone, so a new one before them would
  // shift all three.
  const [account, password, consent] = app.wrapper.findAll('input')
  const fill = async (name: string, word: string, isAgreed = true) => {
    await account.setValue(name)
    await password.setValue(word)
    await consent.setValue(isAgreed)
  }
  const press = () => app.wrapper.get('.submit').trigger('click')
  return { ...app, fill, press }
}

// Several things may be missing at once, but only the first is named: account, then password, then
// consent. Blanks alone count as missing, because submit trims first.
it.each([
  ['  ', '', false, '请输入账号'],
  ['s1001', ' ', false, '请输入密码'],
  ['s1001', '123456', false, '请先阅读并同意协议'],
])('asks for what is missing: "%s", "%s", %s', async (name, word, isAgreed, reminder) => {
  const { fill, press } = start()
  await fill(name, word, isAgreed)
  await press()
  expect(vi.mocked(toast).mock.lastCall).toEqual(['warning', reminder])
  expect(login).not.toHaveBeenCalled()
})

it('signs in once for two presses, and again after a failure', async () => {
  const reply = { code: 0, data: { 'Student-Token': 'token' } }
  login.mockResolvedValue(reply)
  vi.mocked(api.getPersonal).mockResolvedValue({ code: 0, data: null })
  // The login itself succeeds here; it is the request for the user after it that fails, and only
  // once.
  getUserInfo.mockRejectedValueOnce(new ServerFailure('', { code: 500 }))
  const { router, store, fill, press } = start()
  await router.push('/login')
  await fill(' s1001 ', '123456 ')

  // Neither press waits for the other, yet one login call may result, with the blanks around both
  // fields gone.
  await Promise.all([press(), press()])
  await flushPromises()
  expect(login.mock.calls).toEqual([[{ account: 's1001', password: '123456' }]])
  expect(toast).toHaveBeenLastCalledWith('error', '获取用户数据失败', {})
  expect([router.currentRoute.value.path, store.isLoading]).toEqual(['/login', false])

  getUserInfo.mockResolvedValue({ code: 0, data: { userInfo: { name: '林小满' } } })
  await press()
  await flushPromises()
  expect(router.currentRoute.value.path).toBe('/')
})
