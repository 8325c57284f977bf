/*
 * Shows real Element Plus messages in the document and moves a fake clock past their closing
 * times.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { toast } from './toast'

beforeEach(() => vi.useFakeTimers())
// The document is emptied so that `shown` cannot find a toast of the test before.
afterEach(() => {
  vi.useRealTimers()
  document.body.replaceChildren()
})

const shown = () => document.querySelector<HTMLElement>('.el-message:last-child')!

it('closes after three seconds and then tells its caller', async () => {
  const onClose = vi.fn()
  toast('error', '', { onClose, customClass: 'mine' })
  expect(shown().textContent).toBe('系统错误')
  expect(shown().classList).toContain('mine')
  // The two steps lie on either side of the default 3000 ms: 2900, then 3100.
  await vi.advanceTimersByTimeAsync(2900)
  expect(onClose).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(200)
  expect(onClose).toHaveBeenCalledOnce()
})

// Equal toasts are grouped only when no `onClose` is given, so none is passed here. The repeat at
// 2900 ms starts the three seconds anew, and the toast still stands at 5800 ms.
it('stands once, and longer, when the same has to be said again', async () => {
  for (const text of ['网络连接失败', '系统繁忙', '网络连接失败']) toast('error', text)
  const texts = () => [...document.querySelectorAll('.el-message p')].map((one) => one.textContent)
  expect(texts()).toEqual(['网络连接失败', '系统繁忙'])
  await vi.advanceTimersByTimeAsync(2900)
  toast('error', '网络连接失败')
  await vi.advanceTimersByTimeAsync(2900)
  expect(shown().style.display).toBe('')
})

it('stays without a duration until it is closed', async () => {
  const onClose = vi.fn()
  // Duration 0 also brings the close button that is clicked below. The tags must appear as plain
  // text.
  toast('warning', '<b>1</b>', { duration: 0, onClose })
  expect(shown().textContent).toBe('<b>1</b>')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(onClose).not.toHaveBeenCalled()
  shown().querySelector<HTMLElement>('.el-message__closeBtn')!.click()
  await vi.advanceTimersByTimeAsync(0)
  expect(onClose).toHaveBeenCalledOnce()
})

it.each([
  ['https://example.com/a?b="c"', true],
  ['HTTP://example.com', true],
  ['javascript:alert(1)', false],
  [' javascript:alert("https://")', false],
  ['data:text/html,https://', false],
])('links to the web only: %s', (href, isLink) => {
  toast('info', '发现新版！', { link: { before: '（', text: '<i>下载</i>', after: '）', href } })
  expect(shown().textContent).toBe('发现新版！（<i>下载</i>）')
  // Without an anchor the left side falls back to false, which is what `isLink && href` gives for
  // a plain text.
  expect(shown().querySelector('a')?.getAttribute('href') ?? false).toBe(isLink && href)
})
