/*
 * Tests how a drill is started: the questions are made under a loading overlay, then handed to
 * `startCalc` of the practice frame. `open` runs `useDrillStart` inside an app with a frame that
 * has nothing but `startCalc`, whose answer says whether the exercise has started. Making the
 * questions, toasts and alerts are mocked, so each test decides how the making ends.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import type { PracticeFrame } from '@/components/practice/frame/usePracticeFrame'
import { makeExercise } from '@/questions/makeExercise'
import type { SavedExercise } from '@/questions/savedExercise'
import type { CalcOptions } from '@/questions/types/calcOptions'
import { runInApp } from '@/testing/mountApp'
import { showAlert } from '@/utils/dialogs'
import { ServerFailure } from '@/utils/serverFailure'
import { toast } from '@/utils/toast'
import { useDrillStart } from './useDrillStart'

vi.mock('@/questions/makeExercise')
vi.mock('@/utils/dialogs')
vi.mock('@/utils/toast')

const exercise = { title: 'made' } as CalcOptions
const config = {} as SavedExercise
beforeEach(() => {
  vi.mocked(toast).mockReset()
  // The reset drops what a test has taught the mock, so the normal answer is given again each
  // time.
  vi.mocked(makeExercise).mockReset().mockResolvedValue(exercise)
})

function open(hasStarted = true) {
  const startCalc = vi.fn(() => Promise.resolve(hasStarted))
  const app = runInApp(() => useDrillStart({ startCalc } as unknown as PracticeFrame))
  return { ...app, startCalc }
}

it.each(['startLocal', 'startRemote', 'startSaved'] as const)(
  '%s makes the questions under the overlay, once for two presses',
  async (start) => {
    const { result, store, startCalc } = open()
    // Both presses come before anything is awaited, so the second one meets a start that is still
    // running.
    const starting = [result[start](config), result[start](config)]
    expect(store.isLoading).toBe(true)
    // The overlay is up at once, but the making waits for a later turn.
    expect(makeExercise).not.toHaveBeenCalled()
    await Promise.all(starting)
    expect(startCalc).toHaveBeenCalledExactlyOnceWith([exercise], { leaving: expect.anything() })
    expect(store.isLoading).toBe(false)
    expect(toast).not.toHaveBeenCalled()
  },
)

it('tells what its questions lack, once it has started', async () => {
  vi.mocked(makeExercise).mockResolvedValue({ ...exercise, notice: 'without one formula' })
  // Nothing has started here, so the failure is told and the notice is not.
  await open(false).result.startSaved(config)
  expect(toast).toHaveBeenCalledExactlyOnceWith('warning', '未知异常')
  await open().result.startSaved(config)
  expect(toast).toHaveBeenLastCalledWith('warning', 'without one formula')
})

it('ends with its screen', async () => {
  // The empty function is a placeholder until the promise hands over its `resolve`, which lets the
  // test answer when it likes.
  let reply: (made: CalcOptions) => void = () => {}
  vi.mocked(makeExercise).mockReturnValue(new Promise((resolve) => (reply = resolve)))
  const { result, store, startCalc, wrapper } = open()
  void result.startRemote(config)
  // Unmounting before this point would end the start before any questions were asked for.
  await vi.waitFor(() => expect(makeExercise).toHaveBeenCalled())
  wrapper.unmount()
  expect(store.isLoading).toBe(false)
  // The answer comes after the screen is gone and must have no effect.
  reply(exercise)
  await flushPromises()
  expect(startCalc).not.toHaveBeenCalled()
  expect(toast).not.toHaveBeenCalled()
})

it('says why it has failed, unless that is known', async () => {
  const { result, store } = open(false)
  await result.startRemote(config)
  expect(toast).toHaveBeenLastCalledWith('warning', '未知异常')

  vi.mocked(makeExercise).mockRejectedValueOnce(new Error('预检程序提示：笔数太多'))
  await result.startRemote(config)
  // Compares the first two arguments and leaves any further ones open.
  expect(vi.mocked(toast).mock.lastCall?.slice(0, 2)).toEqual(['error', '预检程序提示：笔数太多'])

  vi.mocked(makeExercise).mockRejectedValueOnce(new ServerFailure('网络连接失败', { told: true }))
  await result.startRemote(config)
  // Still the two toasts from above: a failure marked as `told` adds none.
  expect(toast).toHaveBeenCalledTimes(2)

  vi.mocked(makeExercise).mockRejectedValueOnce(new Error('找不到该等级'))
  await result.startLocal(config)
  // This message goes to a dialog instead of a toast.
  expect(showAlert).toHaveBeenCalledExactlyOnceWith('找不到该等级')
  expect(store.isLoading).toBe(false)
})
