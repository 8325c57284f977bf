/*
 * Takes the dialog through a refused save, a successful one and a cancel. Its `onUpdate:visible`
 * writes back into the props, so the dialog really closes when it asks to, and a missing input
 * means closed.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import TextDialog from './TextDialog.vue'

const press = (label: string) =>
  [...document.querySelectorAll('button')]
    .find((button) => [button.textContent, button.ariaLabel].includes(label))
    ?.click()

it('closes only once its text has been saved, and begins with the current one', async () => {
  const save = vi.fn().mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  const wrapper = mount(TextDialog, {
    props: {
      visible: false,
      'onUpdate:visible': (visible: boolean) => wrapper.setProps({ visible }),
      title: '更换姓名',
      label: '学生名字',
      text: '林小满',
      save,
    },
  })
  const field = () => document.querySelector('input')

  await wrapper.setProps({ visible: true })
  expect(field()?.value).toBe('林小满')
  field()!.value = '小满'
  field()!.dispatchEvent(new Event('input'))
  press('确定')
  await flushPromises()
  expect(field()?.value).toBe('小满')

  // The first save resolved to false, which kept the typed text; the same press now gets true.
  press('确定')
  await flushPromises()
  expect(field()).toBeNull()
  expect(save.mock.calls).toEqual([['小满'], ['小满']])

  // The `text` prop has not changed, so reopening drops the typed 小满.
  await wrapper.setProps({ visible: true })
  expect(field()?.value).toBe('林小满')
  press('取消')
  await flushPromises()
  expect(field()).toBeNull()
  expect(save).toHaveBeenCalledTimes(2)
})
