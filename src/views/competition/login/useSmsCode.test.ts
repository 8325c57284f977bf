/*
 * Presses the SMS button with the API mocked and the clock under the tests' control. The cases
 * follow a whole pause and a second press, a refused request, and an unmount while a request is
 * pending. A countdown may start only after sending has succeeded on a screen that is still there.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api/competition'
import { runInApp } from '@/testing/mountApp'
import { toast } from '@/utils/toast'
import { useSmsCode } from './useSmsCode'

vi.mock('@/api/competition')
vi.mock('@/utils/toast')

const newcomer = { id: 1, committeeId: 2, phone: '138' }

beforeEach(() => {
  vi.useFakeTimers()
  return () => vi.useRealTimers()
})

it('counts from 59 and can be pressed again after 60 seconds', async () => {
  const { smsMsg, smsDisabled, smsBtnHandle } = runInApp(() => useSmsCode(newcomer)).result
  const shown = () => [smsMsg.value, smsDisabled.value]

  await smsBtnHandle()
  // The countdown is already active at 60, but the label changes only once a second has passed.
  expect(shown()).toEqual(['获取验证码', true])
  vi.advanceTimersByTime(1000)
  expect(shown()).toEqual(['59', true])
  vi.advanceTimersByTime(58_000)
  expect(shown()).toEqual(['1', true])
  vi.advanceTimersByTime(1000)
  expect(shown()).toEqual(['获取验证码', false])

  await smsBtnHandle()
  vi.advanceTimersByTime(1000)
  expect(shown()).toEqual(['59', true])
})

it('stays ready when no code was sent', async () => {
  vi.mocked(api.sendSms).mockRejectedValueOnce(new Error('该手机号未报名'))
  const { smsDisabled, smsBtnHandle } = runInApp(() => useSmsCode(newcomer)).result
  await smsBtnHandle()
  expect(smsDisabled.value).toBe(false)
  expect(toast).toHaveBeenCalledWith('error', '该手机号未报名', {})
})

it('leaves no timer behind, not even for a code that is still on its way', async () => {
  const { result, wrapper } = runInApp(() => useSmsCode(newcomer))
  await result.smsBtnHandle()
  // Not awaited, so that the unmount comes before the request resolves: the first countdown has to
  // stop, and this press must not start another.
  void result.smsBtnHandle()
  wrapper.unmount()
  // The busy overlay goes.
  await vi.advanceTimersByTimeAsync(100)
  expect(vi.getTimerCount()).toBe(0)
})
