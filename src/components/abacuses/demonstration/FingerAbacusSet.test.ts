/*
 * Opens the settings panel and presses its buttons as a user would, then compares the marked
 * choices with the store and the emitted events. By default a press changes the store at once;
 * with `isSetGlobalStyles` false it is only emitted, and the marks follow the props.
 */
import { DOMWrapper } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { mountApp } from '@/testing/mountApp'
import FingerAbacusSet from './FingerAbacusSet.vue'
import { abacusProps } from './options'

const open = (props: object = {}) => {
  const { wrapper, store } = mountApp(FingerAbacusSet, { props: { visible: true, ...props } })
  // The buttons are looked up in the whole document, so they are found even when the panel is
  // rendered outside the wrapper's own element.
  const panel = new DOMWrapper(document.body)
  const marked = () => panel.findAll('[aria-pressed=true]').map((button) => button.text())
  const press = (label: string) =>
    panel
      .findAll('button')
      .find((button) => [button.text(), button.attributes('aria-label')].includes(label))
      ?.trigger('click')
  return { wrapper, store, marked, press }
}

it("changes the user's own settings at once", async () => {
  const { store, marked, press } = open()
  await press('快')
  await press('后乘')
  await press('purple')
  expect(marked().slice(-2)).toEqual(['快', '后乘'])
  expect(abacusProps(store)).toEqual({
    fingerType: '1',
    speed: 0.8,
    skin: 'zhifayanshi_ic_bead_purple',
    multiOrder: 'lastMulti',
  })
})

it('only reports what is chosen for a host, and marks what that hands back', async () => {
  const { wrapper, store, marked, press } = open({ isSetGlobalStyles: false })
  await press('快')
  expect(wrapper.emitted('update:propAbacusSpeed')).toEqual([['fast']])
  expect(marked()).toContain('中')
  expect(store.abacusSpeed).toBe('middle')
  await wrapper.setProps({ propAbacusSpeed: 'fast', propAbacusFinger: '4' })
  // Finger '4' is not among the offered choices, so no finger button is marked; the empty text
  // belongs to the skin, a button without words.
  expect(marked()).toEqual(['', '快', '前乘'])
})
