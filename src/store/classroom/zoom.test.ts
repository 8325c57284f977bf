/*
 * Mounts the page scaling together with the classroom store, and checks that a window resize does
 * not undo the colours and the scroll lock of an enlarged main container.
 */
import { expect, it, vi } from 'vitest'
import { usePageScale } from '@/app/usePageScale'
import { mountApp } from '@/testing/mountApp'
import { useClassroomStore } from '.'

it('turns the main texts white while the main container is enlarged', () => {
  vi.useFakeTimers()
  const setup = () => usePageScale('window')
  const { store } = mountApp({ setup, render: () => null }, { useStore: useClassroomStore })
  const { style } = document.body
  const look = () => [
    style.getPropertyValue('--base-main-color'),
    style.getPropertyValue('--base-main1-color'),
    style.overflow,
  ]
  store.SET_IS_MAIN_ZOOM(true)
  expect(look()).toEqual(['#FFFFFF', '#FFFFFF', 'hidden'])
  window.dispatchEvent(new Event('resize'))
  // Gives resize work that is put off by a timer the time to run before the look is compared.
  vi.advanceTimersByTime(300)
  expect(look()).toEqual(['#FFFFFF', '#FFFFFF', 'hidden'])
  store.SET_IS_MAIN_ZOOM(false)
  expect(look()).toEqual(['#5A2420', '#5A2320', 'unset'])
  vi.useRealTimers()
})
