import { flushPromises } from '@vue/test-utils'
import { ElMessage } from 'element-plus'
import { afterEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { mountApp } from '@/testing/mountApp'
import { devicePlatform } from '@/utils/platform'
import { useVersionCheck } from './useVersionCheck'
import VersionLine from './VersionLine.vue'

vi.mock('@/utils/platform')
vi.mock('@/config/settings', async (load) => {
  const { settings, ...others } = await load<typeof import('@/config/settings')>()
  return { ...others, settings: { ...settings, version: '1.0.531' } }
})

const URL = 'https://example.com/app'
const notices = () => [...document.querySelectorAll('.el-message')].map((one) => one.textContent)
const serverWith = (version: string, url = URL) =>
  vi.fn().mockResolvedValue({ data: { android: { version, url } } })

afterEach(async () => {
  ElMessage.closeAll()
  await nextTick()
  document.body.replaceChildren()
})

async function showLine(getVersion: ReturnType<typeof serverWith>, platform = 'android') {
  vi.mocked(devicePlatform).mockReturnValue(platform as 'android')
  const { wrapper } = mountApp(VersionLine, { props: { getVersion } })
  await flushPromises()
  return wrapper
}

it.each([
  ['1.0.600', true, '下载新版本 1.0.600'],
  ['2.0.0', true, '下载新版本 2.0.0'],
  ['1.0.9', false, '下载新版本 1.0.9'],
  ['0.9.600', false, '下载新版本 0.9.600'],
  ['1.0', false, '下载新版本 1.0'],
  ['1.0.531', false, '已是最新版本'],
])('beside 1.0.531 the server offers %s: notice %s, "%s"', async (version, isTold, state) => {
  const line = await showLine(serverWith(version))
  expect(line.text()).toBe(`当前版本 1.0.531 - ${state}`)
  expect(notices()).toEqual(isTold ? [`发现android新版！ 点击下载${version}`] : [])
})

it('makes no link of an address that is not of the web', async () => {
  const line = await showLine(serverWith('1.0.600', 'javascript:alert(1)'))
  expect(line.text()).toContain('下载新版本 1.0.600')
  expect(notices()).toHaveLength(1)
  expect(document.querySelector('a')).toBeNull()
})

it.each([
  ['for a browser', serverWith('1.0.600'), ''],
  ['for another platform', serverWith('1.0.600'), 'ios'],
  ['after a failure', vi.fn().mockRejectedValue(new Error('网络连接失败')), 'android'],
])('goes on loading where no version is known: %s', async (_, getVersion, platform) => {
  const line = await showLine(getVersion, platform)
  expect(line.text()).toBe('当前版本 1.0.531 - 正在加载版本信息')
  expect(notices()).toEqual([])
})

it('opens one notice at a time', async () => {
  vi.mocked(devicePlatform).mockReturnValue('android')
  const check = async (noticeTime?: number) => {
    useVersionCheck(serverWith('1.0.600'), noticeTime)
    await flushPromises()
    return notices().length
  }
  expect([await check(), await check(), await check(5000)]).toEqual([1, 1, 1])
  vi.useFakeTimers()
  document.querySelector<HTMLElement>('.el-message__closeBtn')!.click()
  await vi.runAllTimersAsync()
  vi.useRealTimers()
  document.body.replaceChildren()
  expect([await check(5000), await check(5000)]).toEqual([1, 1])
})
