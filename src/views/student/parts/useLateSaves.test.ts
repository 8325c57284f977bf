/*
 * Drives the composable with a plain ref as the list of unsent saves, changed inside the load
 * itself as if the server were answering meanwhile.
 */
import { expect, it, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { useLateSaves } from './useLateSaves'

const sendWaitingSaves = vi.fn()
vi.mock('@/store/student', () => ({ useStudentStore: () => ({ sendWaitingSaves }) }))

it('counts a save that has arrived until a record is there that knows it', async () => {
  const unsent = ref(['a'])
  const saves = effectScope().run(() => useLateSaves(() => unsent.value))!
  const { late, isOutdated, whileLoading } = saves
  // The server may have looked before the save was there.
  await whileLoading(async () => (unsent.value = []))
  expect([late.value, isOutdated.value]).toEqual([['a'], true])
  expect(sendWaitingSaves).toHaveBeenCalledOnce()
  // Nothing is awaited between these two lines, so only a synchronous watcher gets to see 'b'.
  unsent.value = ['b']
  unsent.value = []
  expect(late.value).toEqual(['a', 'b'])

  // 'a' and 'b' were no longer unsent when this load began, so they go; 'c' came during it and
  // stays.
  await whileLoading(async () => (unsent.value = ['c']))
  expect([late.value, isOutdated.value]).toEqual([['c'], false])
  await expect(whileLoading(() => Promise.reject(new Error('no network')))).rejects.toThrow()
  expect(late.value).toEqual(['c'])
})
