/*
 * Mounts the account field in a small host and drives it by events on the page. The host passes
 * querySearch to the field as its source of rows and remembers two accounts first, so a test
 * starts with ab123 and xy. What is open is judged by the texts of the rows. Dialogs and toasts
 * are mocked, and a test sets the answer of ask before it tries to forget a row.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { mountApp } from '@/testing/mountApp'
import { ask } from '@/utils/dialogs'
import { toast } from '@/utils/toast'
import InputAutocomplete from './InputAutocomplete.vue'
import { useRememberedAccounts } from './useRememberedAccounts'

vi.mock('@/utils/dialogs')
vi.mock('@/utils/toast')

function start() {
  const text = ref('')
  const select = vi.fn()
  const screen = defineComponent({
    setup() {
      const { querySearch, remember } = useRememberedAccounts()
      remember('ab123', '1')
      remember('xy', '2')
      return () =>
        h(InputAutocomplete, {
          value: text.value,
          'onUpdate:value': (value: string) => (text.value = value),
          fetchSuggestions: querySearch,
          onSelect: select,
        })
    },
  })
  const { wrapper } = mountApp(screen)
  // Looks the rows up anew at each call; a closed list gives an empty array.
  const names = () => wrapper.findAll('.optionRow').map((row) => row.text())
  return { wrapper, text, select, names, input: wrapper.get('input') }
}

it('opens by a tap, never by the focus, and closes by the next tap', async () => {
  const { input, names } = start()
  await input.trigger('focus')
  expect(names()).toEqual([])
  await input.trigger('click')
  expect(names()).toEqual(['ab123', 'xy'])
  await input.trigger('click')
  expect(names()).toEqual([])
})

it('puts the picked name into the field', async () => {
  const { wrapper, input, text, select, names } = start()
  // The capital A still finds ab123, for the filter compares in lower case.
  await input.setValue('A')
  expect(names()).toEqual(['ab123'])
  await wrapper.get('.optionRow .name').trigger('click')
  expect(text.value).toBe('ab123')
  expect(select).toHaveBeenCalledWith(expect.objectContaining({ value: 'ab123' }))
  expect(names()).toEqual([])
})

it('forgets an account only when that is confirmed', async () => {
  const { wrapper, input, names } = start()
  const forgetFirst = async () => {
    // A click while the list is open would close it, and there would be no row to forget.
    if (!names().length) await input.trigger('click')
    await wrapper.get('.optionRow .forget').trigger('click')
    // The answer of ask comes as a promise, so its outcome shows only after this.
    await flushPromises()
  }

  vi.mocked(ask).mockResolvedValueOnce(false)
  await forgetFirst()
  expect(toast).not.toHaveBeenCalled()
  vi.mocked(ask).mockResolvedValueOnce(true)
  await forgetFirst()
  expect(toast).toHaveBeenCalledWith('success', '删除成功!')
  await input.trigger('click')
  expect(names()).toEqual(['xy'])
})
