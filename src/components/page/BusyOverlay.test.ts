/*
 * Mounts the busy overlay over a page with a field and a `way-out` menu, and follows
 * `document.activeElement` from mounting, through the slow state, to unmounting.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import BusyOverlay from './BusyOverlay.vue'

it('keeps the focus, but for the ways out after a long wait, and gives it back', async () => {
  document.body.innerHTML = '<input /><nav class="way-out"><button /></nav>'
  const field = document.querySelector('input')!
  const menu = document.querySelector('button')!
  const focused = (target: HTMLElement) => {
    target.focus()
    return document.activeElement
  }
  // The field has the focus before the overlay mounts, so the last check can tell that it comes
  // back there.
  field.focus()
  const wrapper = mount(BusyOverlay, { attachTo: document.body })
  const overlay = wrapper.element
  expect(document.activeElement).toBe(overlay)
  expect([focused(menu), focused(field)]).toEqual([overlay, overlay])
  await wrapper.setProps({ isSlow: true })
  expect([focused(menu), focused(field)]).toEqual([menu, overlay])
  wrapper.unmount()
  expect(document.activeElement).toBe(field)
})
