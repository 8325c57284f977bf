/*
 * Mounts useStages with the API and the practice frame mocked, and counts the requests for the
 * course over two calls of a leave hook. The store's answer to whether a run of a stage waits
 * changes before the first of them.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { studentThrough } from '@/api/student'
import type { FrameHooks } from '@/components/practice/frame/hooks'
import { usePracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import { useStudentStore } from '@/store/student'
import { mountApp } from '@/testing/mountApp'
import { useStages } from './useStages'

vi.mock('@/api/student')
vi.mock('@/components/practice/frame/usePracticeFrame')

it('loads the course on each return, as long as it lacks a run', async () => {
  const hasWaitingStage = vi.fn(() => true)
  vi.mocked(studentThrough).mockResolvedValue({ code: 0, data: { list: { data: [] } } } as never)
  mountApp(
    { setup: () => void useStages(), render: () => null },
    {
      useStore: useStudentStore,
      // Both store methods are replaced, so nothing is sent and the case alone decides whether a
      // run waits.
      prepare: (store) => Object.assign(store, { sendWaitingSaves: vi.fn(), hasWaitingStage }),
    },
  )
  // The first load starts in setup and must settle before the hooks are used.
  await flushPromises()
  const { leave } = vi.mocked(usePracticeFrame).mock.calls[0][0] as Required<FrameHooks>

  // The server took the run after the course had come.
  hasWaitingStage.mockReturnValue(false)
  await leave()
  // The count includes the load at mounting.
  expect(studentThrough).toHaveBeenCalledTimes(2)
  await leave()
  expect(studentThrough).toHaveBeenCalledTimes(2)
})
