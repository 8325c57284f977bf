/*
 * Mounts the student's own page on a mocked server and checks what it shows, how it fails and what
 * an upload leaves behind. The page loads as soon as it is mounted, so a test that needs another
 * answer for that load sets it before `open()`. The lists are sized to spill over one page: 2
 * awards and 11 achievements make 13 certificates, 12 of them on the first page.
 */
import { flushPromises } from '@vue/test-utils'
import { range } from 'es-toolkit'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api/student'
import { drawCertificate } from '@/components/certificates/drawCertificate'
import LargeDiploma from '@/components/certificates/LargeDiploma.vue'
import UploadTemp from '@/components/controls/upload/UploadTemp.vue'
import { useStudentStore } from '@/store/student'
import { mountApp } from '@/testing/mountApp'
import { toast } from '@/utils/toast'
import Personal from './Personal.vue'

vi.mock('@/api/student')
vi.mock('@/utils/toast')
vi.mock('@/components/certificates/drawCertificate')

const server = vi.mocked(api)
const reply = <Data>(data: Data) => ({ code: 0, data })
const date = '2024-03-05'
const rewardList = range(1, 3).map((id) => ({
  id,
  title: `奖${id}`,
  description: '在春季班荣获',
  conclusion: '特颁此证',
  create_time: date,
}))
/**
 * `range` leaves out its end, so the ids run from 1 to 11, and the last is the one that is not
 * active. It stands alone on page 2.
 */
const awardList = range(1, 12).map((id) => ({
  id,
  name: `成就${id}`,
  active: id < 11,
  date,
  condition_day: id,
}))

beforeEach(() => {
  vi.mocked(toast).mockReset()
  // Resolves with the title in place of a picture, so nothing is really drawn.
  vi.mocked(drawCertificate)
    .mockReset()
    .mockImplementation(({ title }) => Promise.resolve(title))
  server.getUserData.mockResolvedValue(reply({ rewardList, totalCount: 1, day: 1 }))
  server.awardList.mockResolvedValue(
    reply({ loginDays: 3, totalCount: 4, totalTime: 7265, totalAwardCount: 10, awardList }),
  )
})

afterEach(() => void vi.useRealTimers())

async function open() {
  const { wrapper, store } = mountApp(Personal, {
    useStore: useStudentStore,
    prepare(store) {
      store.SET_TOKEN('token')
      store.SET_USERINFO({ userInfo: { name: '林小满' } })
      store.SET_INSTITUTIONS({ name: '启明' })
    },
  })
  await flushPromises()
  const titles = () => wrapper.findAll('.diploma').map((one) => one.attributes('aria-label'))
  const turnTo = async (page: string) => {
    await wrapper
      .findAll('.number')
      .find((one) => one.text() === page)
      ?.trigger('click')
    await flushPromises()
  }
  return { wrapper, store, titles, turnTo }
}

it('shows the figures, and each certificate in a picture that is drawn once', async () => {
  const { wrapper, titles, turnTo } = await open()
  // 7265 seconds are 2 hours, 1 minute and 5 seconds; the seconds are dropped.
  expect(wrapper.findAll('dd').map((figure) => figure.text())).toEqual([
    '3天',
    '02时01分',
    '4题',
    '10个',
  ])
  expect(titles().slice(0, 3)).toEqual(['奖1', '奖2', '成就1'])
  // Calls 0 and 1 drew the two awards, so call 2 is the first achievement.
  expect(vi.mocked(drawCertificate).mock.calls[2][0]).toMatchObject({
    name: '林小满',
    institutionsName: '启明',
    active: true,
  })

  const large = () => wrapper.getComponent(LargeDiploma).props('visible')
  await turnTo('2')
  expect(titles()).toEqual(['成就11'])
  // This achievement is not active, so a click on it opens no large picture.
  await wrapper.get('.diploma').trigger('click')
  expect(large()).toBe(false)

  await turnTo('1')
  // 12 drawings for page 1 and one for page 2: coming back draws nothing again.
  expect(drawCertificate).toHaveBeenCalledTimes(13)
  await wrapper.get('.diploma').trigger('click')
  expect(large()).toBe(true)
})

it('stays of use when the certificates cannot be had', async () => {
  server.awardList.mockResolvedValue(reply({} as never))
  vi.spyOn(console, 'error').mockReturnValue()
  const { wrapper, titles } = await open()
  expect(toast).toHaveBeenCalledExactlyOnceWith(
    'error',
    '获取奖状数据失败，请稍后再试！',
    expect.anything(),
  )
  expect(titles()).toEqual([])
  expect(wrapper.findAll('dd')).toEqual([])
  expect(wrapper.get('.list-missing').text()).toBe('获取奖状数据失败，请稍后再试！')
})

it('tells that the picture was replaced a second later, wherever the student is', async () => {
  const { wrapper, store } = await open()
  vi.useFakeTimers()
  server.uploadFile.mockResolvedValue(reply({ file_url: '/files/1.png' }))
  server.updateUserInfo.mockResolvedValue(reply(null))
  wrapper.getComponent(UploadTemp).vm.$emit('files', [new File([], 'a.png')])
  // Advancing by 0 lets the upload and the update settle, and stops short of the message that is
  // due a second later.
  await vi.advanceTimersByTimeAsync(0)
  expect(store.userInfo.userInfo?.avatar).toBe('/files/1.png')
  // The timer of the message does not belong to the page, so leaving the page must not cancel it.
  wrapper.unmount()
  expect(toast).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1000)
  expect(toast).toHaveBeenCalledExactlyOnceWith('success', '已替换头像')
})
