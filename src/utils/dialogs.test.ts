import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { beforeLeavingDialog } from './dialogs'

const buttons = () => document.querySelectorAll<HTMLElement>('.el-message-box__btns button')

it.each([
  [undefined, '请确认是否离开？', '确定', true],
  ['作业尚未完成', '作业尚未完成', '取消', false],
])('asks %s once', async (msg, text, choice, answer) => {
  const leaving = Promise.all([beforeLeavingDialog(msg), beforeLeavingDialog(msg)])
  await vi.waitFor(() => expect(buttons().length).toBeGreaterThan(0))
  window.dispatchEvent(new Event('hashchange'))
  await nextTick()
  expect(document.querySelector('.el-message-box__message')?.textContent).toBe(text)
  ;[...buttons()].find((button) => button.textContent === choice)?.click()
  expect(await leaving).toEqual([answer, answer])
  document.body.replaceChildren()
})
