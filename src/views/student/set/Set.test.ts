/*
 * Mounts the settings page for a student who is signed in, and picks choices by the text of their
 * label. What a pick does is checked in three places: the marked input, the words spoken for a
 * number, and what is sent to the server. The last test follows the way out to the sign-in.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api/student'
import { useStudentStore } from '@/store/student'
import { mountApp } from '@/testing/mountApp'
import { ServerFailure } from '@/utils/serverFailure'
import { convertSound } from '@/utils/speechText'
import { convertNum2Word } from '@/utils/spokenWords'
import { toast } from '@/utils/toast'
import Set from './Set.vue'

vi.mock('@/api/student')
vi.mock('@/utils/toast')

const { getUserInfo, updateUserInfo, logout } = vi.mocked(api)
/**
 * With `read_ten` 1 the number 12 is spoken 一十二, with 0 it is 十二.
 */
const recordWith = (read_ten: number) => ({ userInfo: { name: '林小满', read_plus: 1, read_ten } })

beforeEach(() => {
  vi.mocked(api.getVersion).mockResolvedValue({ code: 0, data: null })
  vi.mocked(toast).mockReset()
  // Reset before each test, since the first one leaves a promise of its own behind as the answer.
  getUserInfo.mockReset().mockResolvedValue({ code: 0, data: recordWith(1) })
  updateUserInfo.mockReset().mockResolvedValue({ code: 0, data: null })
})

function start() {
  const app = mountApp(Set, {
    useStore: useStudentStore,
    prepare(store) {
      store.SET_TOKEN('token')
      store.SET_USERINFO(recordWith(1))
    },
  })
  const choice = (label: string) =>
    app.wrapper
      .findAll('label')
      .find((one) => one.text() === label)!
      .get('input')
  const isMarked = (label: string) => choice(label).element.checked
  return { ...app, choice, isMarked }
}

/**
 * Gets the number alone: which way it is spoken comes from the settings in force, not from an
 * argument.
 */
const spoken = (number: number) => convertNum2Word(convertSound(number))

it('speaks as picked, also when a record that was asked for before arrives later', async () => {
  // Replaced as soon as the promise below is built. Its callback runs at once, so the real one is
  // there before `start()` mounts the page.
  let answer = () => {}
  getUserInfo.mockReturnValue(
    new Promise((resolve) => {
      answer = () => resolve({ code: 0, data: recordWith(1) })
    }),
  )
  const { choice, isMarked } = start()
  expect(spoken(12)).toBe('一十二')
  await choice('读“十”').setValue()
  expect(spoken(12)).toBe('十二')
  // The record that arrives now still has `read_ten` 1 from before the pick; taking it over would
  // bring back 一十二.
  answer()
  await flushPromises()
  expect([isMarked('读“十”'), spoken(12)]).toEqual([true, '十二'])
  expect(updateUserInfo.mock.calls).toEqual([[{ read_ten: 0 }]])
})

it('keeps a pick that the server refuses, and tells why', async () => {
  updateUserInfo.mockRejectedValue(new ServerFailure('', { code: 2 }))
  const { choice, isMarked } = start()
  await choice('不读').setValue()
  await flushPromises()
  // The refusal does not turn the mark back to the choice in the record.
  expect(isMarked('不读')).toBe(true)
  expect(vi.mocked(toast).mock.calls).toEqual([['error', '更新用户数据失败', {}]])
})

it('leaves for the sign-in once, and shows nobody meanwhile', async () => {
  const { wrapper, showLogin } = start()
  const button = wrapper.findAll('button').find((one) => one.text() === '退出登录')!
  logout.mockResolvedValue({ code: 0, data: null })
  // Both clicks are dispatched before either is awaited, so the second falls into the sign-out
  // that is under way.
  await Promise.all([button.trigger('click'), button.trigger('click')])
  await flushPromises()
  expect(logout).toHaveBeenCalledOnce()
  expect(showLogin).toHaveBeenCalled()
  expect(wrapper.text()).not.toContain('你好')
})
