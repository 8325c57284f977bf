/*
 * Plays the tap gesture on fake timers, with clipboard, dialogs and toast mocked, so that the pace
 * of taps is exact. Each test calls start for a fresh gesture whose store holds the code d-7, taps
 * through it and reads the mocks. The fake timers go in before start, because the gesture's
 * timeout has to run on them.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { runInApp } from '@/testing/mountApp'
import { copyText } from '@/utils/clipboard'
import { showAlert } from '@/utils/dialogs'
import { toast } from '@/utils/toast'
import { useDeviceCode } from './useDeviceCode'

vi.mock('@/utils/clipboard')
vi.mock('@/utils/dialogs')
vi.mock('@/utils/toast')

beforeEach(() => {
  vi.useFakeTimers()
  return () => vi.useRealTimers()
})

function start() {
  // Both tests share this mock, so earlier calls are dropped; the resolved promise plays a box
  // that is closed at once, which lets the copying go on.
  const box = vi.mocked(showAlert).mockReset().mockResolvedValue()
  const { dbclickHandle } = runInApp(useDeviceCode, {
    prepare: (store) => store.SET_DEVICE_INFO({ device_code: 'd-7' }),
  }).result
  const tap = (times: number) => Array.from({ length: times }, dbclickHandle)
  return { box, tap }
}

it('shows the device code at the fifth quick tap, and copies it when the box closes', async () => {
  const { box, tap } = start()
  tap(4)
  expect(box).not.toHaveBeenCalled()
  tap(1)
  expect(box).toHaveBeenCalledWith('d-7', expect.objectContaining({ title: '设备编码' }))
  await flushPromises()
  expect(copyText).toHaveBeenCalledWith('d-7')
  expect(toast).toHaveBeenCalledWith('success', '已复制')

  // Closing the box has set the gesture back to its beginning, so four more taps fall one short.
  tap(4)
  expect(box).toHaveBeenCalledOnce()
})

it('forgets quick taps after half a second, and then takes four at any pace', () => {
  const { box, tap } = start()
  tap(3)
  vi.advanceTimersByTime(501)
  for (let i = 0; i < 3; i += 1) {
    tap(1)
    vi.advanceTimersByTime(2000)
  }
  expect(box).not.toHaveBeenCalled()
  tap(1)
  expect(box).toHaveBeenCalledOnce()
})
