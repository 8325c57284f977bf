/*
 * Clicks through the real message box to check its answers, then makes the box fail to load and
 * expects toasts in its place.
 */
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { beforeLeavingDialog } from './dialogs'

vi.mock('./toast')

const buttons = () => document.querySelectorAll<HTMLElement>('.el-message-box__btns button')

it.each([
  [undefined, '请确认是否离开？', '确定', true],
  ['作业尚未完成', '作业尚未完成', '取消', false],
])('asks %s once', async (msg, text, choice, answer) => {
  // The second call comes while the first is still open, so both must share one promise and one
  // answer.
  const leaving = Promise.all([beforeLeavingDialog(msg), beforeLeavingDialog(msg)])
  await vi.waitFor(() => expect(buttons().length).toBeGreaterThan(0))
  // By default the box would close on this event, and count as declined.
  window.dispatchEvent(new Event('hashchange'))
  await nextTick()
  expect(document.querySelector('.el-message-box__message')?.textContent).toBe(text)
  ;[...buttons()].find((button) => button.textContent === choice)?.click()
  expect(await leaving).toEqual([answer, answer])
  document.body.replaceChildren()
})

it('tells what no network can show', async () => {
  // `./dialogs` must be loaded anew to get the failing box, and `./toast` with it, so that both
  // use the same spy.
  vi.resetModules()
  vi.doMock('./messageBox', () => Promise.reject(new TypeError('Failed to fetch')))
  const [{ ask, showAlert }, { toast }] = await Promise.all([
    import('./dialogs'),
    import('./toast'),
  ])
  expect(await ask('此操作将清除该账号信息, 是否继续?')).toBe(false)
  expect(toast).toHaveBeenCalledOnce()
  await showAlert('找不到该等级')
  expect(toast).toHaveBeenLastCalledWith('error', '找不到该等级')
})
