/*
 * Checks that focusing the field opens an editing box with the same text, and that Enter removes
 * it and is reported once.
 */
import { nextTick } from 'vue'
import { expect, it, vi } from 'vitest'
import { mountApp } from '@/testing/mountApp'
import InputTemp from './InputTemp.vue'

it('edits in a box that takes the focus and goes with Enter', async () => {
  const onEnter = vi.fn()
  const { wrapper } = mountApp(InputTemp, { props: { value: 'ab', onEnter } })
  // Searches the whole document, and anew at each call, since the box comes and goes.
  const box = () => document.querySelector<HTMLInputElement>('.editing-box input')

  wrapper.get('input').element.focus()
  await nextTick()
  await nextTick()
  expect(box()?.value).toBe('ab')
  expect(document.activeElement).toBe(box())

  box()?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }))
  await nextTick()
  expect(box()).toBeNull()
  expect(onEnter).toHaveBeenCalledOnce()
})
