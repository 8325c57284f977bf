import { expect, it, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { useLateSaves } from './useLateSaves'

const sendWaitingSaves = vi.fn()
vi.mock('@/store/student', () => ({ useStudentStore: () => ({ sendWaitingSaves }) }))

it('counts a save that has arrived until a record is there that knows it', async () => {
  const unsent = ref(['a'])
  const { late, whileLoading } = effectScope().run(() => useLateSaves(() => unsent.value))!
  // The server may have looked before the save was there.
  await whileLoading(async () => (unsent.value = []))
  expect(late.value).toEqual(['a'])
  expect(sendWaitingSaves).toHaveBeenCalledOnce()
  unsent.value = ['b']
  unsent.value = []
  expect(late.value).toEqual(['a', 'b'])

  await whileLoading(async () => (unsent.value = ['c']))
  expect(late.value).toEqual(['c'])
  await expect(whileLoading(() => Promise.reject(new Error('no network')))).rejects.toThrow()
  expect(late.value).toEqual(['c'])
})
