/*
 * Checks what the student and teacher stores keep on the device. In each test a store is changed,
 * and then a second one is made on a fresh Pinia. Within one Pinia the same store would come back,
 * so only the second one shows what localStorage really holds.
 */
import { createPinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api/student'
import { useStudentStore } from '../student'
import { useTeacherStore } from '../teacher'

vi.mock('@/api/student')
vi.mock('@/utils/platform')

/** A store as a start of the page makes it. */
const student = () => useStudentStore(createPinia())
const teacher = () => useTeacherStore(createPinia())

beforeEach(() => localStorage.clear())

it('hands out the reading options, and the picture whose path it keeps', async () => {
  // One number comes as text and one as a number, and toOption turns both into numbers: '0'
  // becomes 0, and 1 stays 1.
  vi.mocked(api.getUserInfo).mockResolvedValue({
    code: 0,
    data: { userInfo: { avatar: '/files/1.png', read_plus: '0', read_ten: 1 } },
  })
  const store = student()
  // No user is loaded yet, so the bundled picture stands in.
  expect(store.avatar).toContain('head_portrait_boy')
  await store.getUserInfo()
  expect(store.readingOptions).toEqual({ readPlus: 0, readTen: 1 })
  expect(store.avatar).toBe('/school/files/1.png')
  await store.updateUserInfo({ key: 'avatar', value: '/files/2.png' })
  expect(student().avatar).toBe('/school/files/2.png')
  // The prefix is added when the address is computed and must not reach the storage.
  expect(localStorage.getItem('korvani-student')).not.toContain('/school')
})

it('keeps what a sign-out leaves, and forgets the rest', () => {
  const store = student()
  store.SET_YXLLK_TIME({ key: '2', value: 31_500 })
  store.SET_FORMULA_TYPE('old')
  store.setFirstVisibleRules(false)
  store.setAbacusStyle('green')
  store.LOGOUT()
  expect(student()).toMatchObject({
    yxllkTime: { '1': 0, '2': 31_500, '3': 0, '4': 0 },
    formulaType: 'old',
    firstVisibleRules: false,
    abacusStyle: 'blue',
  })
})

it('shows nobody the best times or the institution of the student before', async () => {
  const signIn = (store: ReturnType<typeof student>, account: string) => {
    store.SET_TOKEN(account)
    store.SET_USERINFO({ userInfo: { account } })
  }
  // As an older version has stored them.
  const older = { token: 's1001', userInfo: { userInfo: { account: 's1001' } } }
  // These times lie at the top level without an owner. The account stored beside them says whose
  // they are.
  const yxllkTime = { '1': 900, '2': 0, '3': 0, '4': 0 }
  localStorage.setItem('korvani-student', JSON.stringify({ ...older, yxllkTime }))
  const store = student()
  store.SET_INSTITUTIONS({ name: '晨光' })
  expect(store.yxllkTime['1']).toBe(900)

  store.LOGOUT()
  signIn(store, 's1002')
  expect([store.yxllkTime['1'], store.institutions]).toEqual([0, {}])
  store.SET_YXLLK_TIME({ key: '1', value: 1200 })
  store.LOGOUT()
  const again = student()
  // The 1200 of s1002 must not replace the 900 of s1001.
  signIn(again, 's1001')
  expect(again.yxllkTime['1']).toBe(900)
})

it('keeps the last hundred parts of a teacher’s homework, newest first', () => {
  const store = teacher()
  const rows = (name: string, count: number) =>
    Array.from({ length: count }, (_, index) => `${name}${index}`)
  // 90 and 30 rows make 120. The cap of 100 keeps the 30 new ones and old0 to old69.
  store.APPEND_RECORDHOMEWORKS(rows('old', 90))
  store.APPEND_RECORDHOMEWORKS(rows('new', 30))
  store.DEL_ONE_RECORDHOMEWORK(0)
  // After the first removal 99 rows are left, so index 99 is past the end and nothing more goes.
  store.DEL_ONE_RECORDHOMEWORK(99)
  expect(teacher().recordHomeworks).toEqual([...rows('new', 30).slice(1), ...rows('old', 70)])
})
