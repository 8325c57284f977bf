/*
 * Checks that the modes of a paper are loaded once its questions arrive, and what follows when
 * that fails. `bringPaper` puts a paper into the store and lets a minute of retries pass; the
 * mocked `loadModes` decides the outcome, and the mocked `renewPage` shows whether a new page was
 * asked for.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { loadModes } from '@/components/practice/modes'
import { runInApp } from '@/testing/mountApp'
import { BlockedFile, LostFile } from '@/utils/files'
import { renewPage } from '@/utils/page'
import { usePaperAhead } from './usePaperAhead'

vi.mock('@/components/practice/modes')
vi.mock('@/utils/page')

const questions = (['timer', 'kanzhuxieshu'] as const).map((calcType, index) => ({
  questionId: index,
  questionTypeId: index,
  content: { number: 7 },
  metadata: { data: { exerciseMode: 'basic' as const, calcType } },
}))

beforeEach(() => {
  vi.useFakeTimers()
  vi.resetAllMocks()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The renewal fails too, so this page lives on and its retries can be counted.
  vi.mocked(renewPage).mockRejectedValue(new LostFile())
  return () => vi.useRealTimers()
})

/** A paper arrives on a device; its code is tried for a minute. */
async function bringPaper() {
  const { store } = runInApp(usePaperAhead, { prepare: (store) => store.SET_TOKEN('token') })
  store.SET_SCHEDULEID(9)
  store.SET_QUESTIONS({ scheduleId: 9, round: 1, questions })
  store.SET_COMPETITION_CURRENTROUND(1)
  await vi.waitFor(() => expect(loadModes).toHaveBeenCalled())
  await vi.advanceTimersByTimeAsync(60_000)
}

it('loads the modes of a paper as soon as it is there', async () => {
  await bringPaper()
  // Both modes go in one call, and a success is not repeated within the minute.
  expect(vi.mocked(loadModes).mock.calls).toEqual([[['timer', 'kanzhuxieshu']]])
  expect(renewPage).not.toHaveBeenCalled()
})

// Only a blocked file asks for a new page, but loading is tried again after each kind of failure.
it.each([
  ['a file is blocked', new BlockedFile(), true],
  ['no file comes', new LostFile(), false],
  ['a row is broken', new TypeError(), false],
])('loads the page anew when %s: %o, %s', async (_, failure, isRenewed) => {
  vi.mocked(loadModes).mockRejectedValue(failure)
  await bringPaper()
  expect(vi.mocked(renewPage).mock.calls.length > 0).toBe(isRenewed)
  expect(vi.mocked(loadModes).mock.calls.length).toBeGreaterThan(3)
})
