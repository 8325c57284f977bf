/*
 * Runs useMyWork on fake timers and a mocked API. The list is empty at first, and a homework
 * published later must appear once the tablet is in use again.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api/student'
import { leave } from '@/testing/homeKey'
import { runInApp } from '@/testing/mountApp'
import { useMyWork } from './useMyWork'

vi.mock('@/api/student')

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

it('shows what was published while the tablet lay aside', async () => {
  const homework = (...ids: number[]) => ({
    code: 0,
    data: { list: { data: ids.map((id) => ({ id })), total: ids.length } },
  })
  const { getStudentHomeworks } = vi.mocked(api)
  getStudentHomeworks.mockResolvedValue(homework() as never)
  const { list } = runInApp(useMyWork).result
  // Advancing by nothing still lets the promises of the mocked request settle.
  await vi.advanceTimersByTimeAsync(0)
  expect(list.none.value).toBe('现在没有作业哦 ~')

  getStudentHomeworks.mockResolvedValue(homework(7) as never)
  // Nothing asks for the list here: the watcher in useMyWork repeats it when the page is visible
  // again.
  await leave(60)
  await vi.advanceTimersByTimeAsync(0)
  expect(list.rows.value).toMatchObject([{ id: 7 }])
})
