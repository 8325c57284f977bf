/*
 * Types into the three fields of the password popup and checks what reaches `setPwd`, which toast
 * appears and whether the popup asks to close. `fillIn` drives each case and returns the spy on
 * `update:visible`. That spy never changes the prop, so the fields can still be read after the
 * popup has asked to close.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { mountApp } from '@/testing/mountApp'
import { host, provideHost } from '@/utils/host'
import { toast } from '@/utils/toast'
import SetPwdPopup from './SetPwdPopup.vue'

vi.mock('@/utils/toast')

const setPwd = vi.fn()
beforeEach(() => {
  vi.mocked(toast).mockReset()
  setPwd.mockReset().mockResolvedValue(true)
})

const fields = () => [...document.querySelectorAll<HTMLInputElement>('label input')]
const entries = () => fields().map(({ value }) => value)
/**
 * A missing button is passed over silently, so only the later expectations notice it.
 */
const press = (label: string) =>
  [...document.querySelectorAll('button')]
    .find((button) => [button.textContent, button.ariaLabel].includes(label))
    ?.click()

async function fillIn(...texts: string[]) {
  const closed = vi.fn()
  const { wrapper } = mountApp(SetPwdPopup, {
    props: { visible: true, 'onUpdate:visible': closed },
  })
  // Spreading the present host replaces `setPwd` alone.
  provideHost({ ...host(), store: { ...host().store, setPwd } })
  fields().forEach((field, index) => {
    field.value = texts[index]
    field.dispatchEvent(new Event('input'))
  })
  press('更改密码')
  // The second press comes before the first request can settle, yet only one call may go out.
  press('更改密码')
  await nextTick()
  await nextTick()
  return { wrapper, closed }
}

it('sends the trimmed entries once, closes and forgets them', async () => {
  const { closed } = await fillIn(' a', 'b ', 'b')
  expect(setPwd.mock.calls).toEqual([[{ oldPwd: 'a', newPwd: 'b', confirmPwd: 'b' }]])
  await vi.waitFor(() => expect(closed).toHaveBeenCalledWith(false))
  expect(toast).toHaveBeenCalledExactlyOnceWith('success', '修改成功')
  expect(entries()).toEqual(['', '', ''])
})

// The first row leaves all three fields blank: the earliest one is named.
it.each([
  [['  ', '', ''], '请输入旧密码'],
  [['a', ' ', 'b'], '请输入新密码'],
  [['a', 'b', ''], '请输入确认密码'],
  [['a', 'b', 'c'], '密码不一致！'],
])('sends nothing for %j: %s', async (texts, message) => {
  await fillIn(...texts)
  expect(setPwd).not.toHaveBeenCalled()
  expect(toast).toHaveBeenCalledWith('warning', message)
})

it('stays open with its entries when the server refuses, and empties them when it closes', async () => {
  setPwd.mockRejectedValue(new Error('旧密码错误'))
  const { closed } = await fillIn('a ', 'b', 'b')
  await vi.waitFor(() =>
    expect(toast).toHaveBeenCalledExactlyOnceWith('error', '旧密码错误', expect.anything()),
  )
  expect(closed).not.toHaveBeenCalled()
  expect(entries()).toEqual(['a', 'b', 'b'])

  press('关闭')
  await nextTick()
  expect(closed).toHaveBeenCalledWith(false)
  expect(entries()).toEqual(['', '', ''])
})
