/*
 * Checks that a server choice takes effect after a delay that outlives the settings screen, and
 * that the last of two quick choices wins with a single reload.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { settings } from '@/config/settings'
import { mountApp } from '@/testing/mountApp'
import { reloadPage } from '@/utils/page'
import Settings from './Settings.vue'

vi.mock('@/utils/page')

const [internet, hall] = settings.servers

async function choose(label: string) {
  const radio = [...document.querySelectorAll('label')].find((row) =>
    row.textContent?.includes(label),
  )
  radio?.querySelector('input')?.click()
  // Zero milliseconds let pending promises settle without using up the delay; fake timers must
  // already be on.
  await vi.advanceTimersByTimeAsync(0)
}

beforeEach(() => {
  vi.mocked(reloadPage).mockReset()
})

it('switches the server a second after the choice, though the screen is gone', async () => {
  const { wrapper, store } = mountApp(Settings)
  await wrapper.get('.iconBtn').trigger('click')
  await vi.dynamicImportSettled()
  vi.useFakeTimers()

  await choose(internet.label)
  await choose(hall.label)
  wrapper.unmount()
  // Both choices fall at 0 ms of the fake clock, so 999 ms is the last moment before the switch.
  await vi.advanceTimersByTimeAsync(999)
  expect(store.domain).toBe(internet.domain)

  await vi.advanceTimersByTimeAsync(1)
  expect(store.domain).toBe(hall.domain)
  expect(reloadPage).toHaveBeenCalledOnce()
  vi.useRealTimers()
})
