/*
 * Drives the frame without a screen: the cases open one in a mounted app, start a list and play
 * the mode's part by writing answers into the current exercise and reporting its end. Judging,
 * merging and statistics run for real, since the module mock covers only the modes, so the numbers
 * expected here depend on those helpers too. Time is faked, because playing again is debounced and
 * holds the busy overlay for a while.
 */
import { ElMessageBox } from 'element-plus'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { runInApp } from '@/testing/mountApp'
import type { CalcOptions } from '@/questions/types/calcOptions'
import { newQa, type Qa } from '@/questions/types/qa'
import { toast } from '@/utils/toast'
import type { FrameHooks } from './hooks'
import { usePracticeFrame } from './usePracticeFrame'

// Nothing here shows a mode, so none is loaded.
vi.mock('../modes', () => ({
  hasMode: (calcType: string) => calcType === 'timer',
  loadModes: () => Promise.resolve(),
}))

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

/**
 * Each answer doubles as the only row of its question, so an empty list makes an exercise without
 * questions. `qa` overrides what it names.
 */
const exercise = (answers: string[], qa?: Partial<Qa>): CalcOptions => ({
  title: '',
  qa: { ...newQa(), questions: answers.map((row) => [row]), answers, ...qa },
  data: { exerciseMode: 'basic', calcType: 'timer', options: { duration: 1 } },
})

/** A frame whose exercises are answered as the tests say. */
function open(hooks?: FrameHooks, record: object = { pattern: 2 }) {
  const app = runInApp(() => usePracticeFrame(hooks), {
    prepare: (store) => Object.assign(store.competitionStatus, record),
  })
  const frame = app.result
  async function answer(userAnswers: string[], seconds: number, userAnswers1: string[] = []) {
    // The answers must be in the live question set before the end is reported, since the end of
    // the last exercise judges what is there.
    Object.assign(frame.current?.exercise.qa ?? {}, { userAnswers, userAnswers1 })
    await frame.endCalcModeViewCallback(seconds)
  }
  return { ...app, frame, answer }
}

describe('a start', () => {
  const unknown = { ...exercise(['1']), data: { ...exercise([]).data, calcType: 'new' as never } }

  it('is refused when there is nothing to play', async () => {
    const { frame } = open()
    // Nothing at all, nothing to ask, and one unknown type that spoils a list whose other exercise
    // is known.
    for (const list of [[], [exercise([])], [exercise(['1']), unknown]]) {
      expect(await frame.startCalc(list)).toBe(false)
    }
    expect(
      await frame.startCalc([exercise(['1'], { userAnswers: ['1'] })], { onlyErrors: true }),
    ).toBe(false)
    expect(frame.currentPageOrder).toBe('main')
  })

  it('plays what it can in a contest', async () => {
    const { frame } = open({}, { scheduleId: 8 })
    expect(await frame.startCalc([unknown])).toBe(true)
    expect(frame.currentPageOrder).toBe('calcModeView')
  })

  it('takes away errors, which would cover its questions', async () => {
    const onClose = vi.fn()
    toast('error', '服务器异常', { duration: 0, onClose })
    await open().frame.startCalc([exercise(['1'])])
    await vi.advanceTimersByTimeAsync(0)
    expect(onClose).toHaveBeenCalled()
  })

  it('never writes to the records of the caller', async () => {
    const list = [exercise(['1'], { userAnswers: ['5'] })]
    // A deep copy, because comparing the list with itself would pass whatever was written.
    const before = structuredClone(list)
    const { frame, answer } = open()
    await frame.startCalc(list)
    frame.current!.exercise.data.options!.duration = 9
    await answer(['1'], 4)
    // The stored '5' is wrong for '1', so there is an error to play.
    await frame.startCalc(list, { onlyErrors: true })
    await answer(['7'], 4)
    expect(list).toEqual(before)
  })

  it('gives way to a later one, and to whoever has left', async () => {
    const { frame, store, wrapper } = open()
    const leaving = new AbortController()
    // Not awaited: the start is still loading its modes when the signal is aborted.
    const unwanted = frame.startCalc([exercise(['0'])], { leaving: leaving.signal })
    leaving.abort()
    expect([await unwanted, frame.currentPageOrder]).toEqual([false, 'main'])

    // Both are under way before either has loaded; the later one raises the count of starts, and
    // the earlier finds its number outdated.
    const starts = [frame.startCalc([exercise(['1'])]), frame.startCalc([exercise(['2'])])]
    expect(await Promise.all(starts)).toEqual([false, true])
    expect([frame.current?.exercise.qa.answers, store.visibleAside]).toEqual([['2'], false])
    const late = frame.startCalc([exercise(['3'])])
    // Unmounting also raises the count, and shows the aside again because a run was on the screen.
    wrapper.unmount()
    expect([await late, store.visibleAside]).toEqual([false, true])
  })
})

describe('the end of an exercise', () => {
  it('is followed by the next one, and at last by the hooks and the end view', async () => {
    const order: string[] = []
    // `frame` is declared further down, which works because the hooks run only after `open` has
    // returned.
    const tell = (name: string) => async () => {
      order.push(`${name} on ${frame.currentPageOrder}`)
    }
    const beforeEnd = vi.fn(tell('beforeEnd'))
    const { frame, answer } = open({
      lastSubmitAnswers: () => Promise.reject(new Error('no network')),
      finishAnswering: tell('finishAnswering'),
      beforeEnd,
    })
    // The empty exercise in the middle is never played, yet keeps a row of zeros in the
    // statistics.
    const list = [exercise(['1', '2']), exercise([]), exercise(['3'], { answers1: ['4'] })]
    await frame.startCalc(list, { questionIndex: 1 })
    expect(frame.initQuestionIndex).toBe(1)
    await answer(['1,0', '2'], 20)
    expect([frame.initQuestionIndex, frame.current?.index]).toEqual([0, 2])
    await answer(['3'], 30, ['4'])

    expect(order).toEqual(['finishAnswering on calcModeView', 'beforeEnd on calcModeView'])
    expect(frame.currentPageOrder).toBe('endView')
    expect(beforeEnd.mock.calls[0]).toEqual([
      [
        { duration: 20, correct_count: 1, incorrect_count: 1 },
        { duration: 0, correct_count: 0, incorrect_count: 0 },
        { duration: 30, correct_count: 2, incorrect_count: 0 },
      ].map((row) => expect.objectContaining(row)),
    ])
  })

  it.each([
    // In floating point a rest of 2e-16 minutes stays.
    [2e-16, 'endView'],
    [0.25, 'calcModeView'],
  ])('with %f minutes left leads to %s', async (remainDuration, page) => {
    const beforeEnd = vi.fn()
    const { frame, answer } = open({ beforeEnd }, { pattern: 1, remainDuration })
    await frame.startCalc([exercise(['1']), exercise(['2'])])
    await answer(['1'], 30)
    expect([frame.currentPageOrder, frame.calcOptionsIndex]).toEqual([
      page,
      page === 'endView' ? 0 : 1,
    ])
    // With no time left the run ends by a way without this hook; with time left it has not ended
    // yet.
    expect(beforeEnd).not.toHaveBeenCalled()
  })
})

describe('playing again', () => {
  it('asks only for what was not right, and joins the answers', async () => {
    const beforeEnd = vi.fn()
    const { frame, answer } = open({ beforeEnd })
    const twins = {
      questions1: [['5'], ['6'], ['7']],
      answers1: ['5', '6', '7'],
      userAnswers1: ['5', '0', '7'],
    }
    // Both stored answers of the first exercise are right in their own notation, so it is left
    // out. In the second, place 1 fails in the twin questions ('0' for '6') and place 2 in the
    // main ones (no answer for '3'), and either failure brings back both questions of the place.
    const list = [
      exercise(['1', '2'], { userAnswers: ['1.0', '12--2'] }),
      exercise(['1', '2', '3'], { ...twins, userAnswers: ['1', '2'] }),
    ]
    await frame.startCalc(list, { onlyErrors: true })
    expect(frame.current).toMatchObject({
      index: 1,
      exercise: { qa: { questions: [['2'], ['3']], questions1: [['6'], ['7']], userAnswers: [] } },
    })
    await answer(['2', '8'], 9, ['6', '7'])
    // The new answers land at places 1 and 2: '1', '2', '8' and '5', '6', '7' give 5 right and 1
    // wrong, the '8' for '3'. The unplayed exercise took 0 seconds.
    expect(beforeEnd.mock.calls[0][0]).toEqual([
      {
        duration: 0,
        correct_count: 2,
        incorrect_count: 0,
        student_homework_content: { userAnswers: ['1.0', '12--2'], userAnswers1: [] },
      },
      {
        duration: 9,
        correct_count: 5,
        incorrect_count: 1,
        student_homework_content: { userAnswers: ['1', '2', '8'], userAnswers1: ['5', '6', '7'] },
      },
    ])
  })

  it('starts once for two quick taps', async () => {
    const { frame, answer, store } = open()
    await frame.startCalc([exercise(['1', '2'])])
    await answer(['1', '3'], 5)
    const { cKey } = frame
    void frame.handleAgain(true)
    expect(store.isLoading).toBe(true)
    await vi.advanceTimersByTimeAsync(300)
    // Falls 300 ms after the first tap, inside the debounced second, so `cKey` rises by one only.
    void frame.handleAgain(true)
    await vi.advanceTimersByTimeAsync(300)
    expect([frame.cKey, store.isLoading, frame.current?.places]).toEqual([cKey + 1, false, [1]])
    await answer(['2'], 5)
    // The wait counts from the last tap, so the next one comes 1300 ms after it and is heard.
    await vi.advanceTimersByTimeAsync(1000)
    void frame.handleAgain(false)
    await vi.advanceTimersByTimeAsync(0)
    expect(frame.current?.places).toEqual([0, 1])
  })
})

describe('leaving', () => {
  // Element Plus rejects the promise of `confirm` when the player cancels.
  const decide = (leaves: boolean) =>
    vi
      .spyOn(ElMessageBox, 'confirm')
      .mockImplementation(() =>
        leaves ? Promise.resolve('confirm' as never) : Promise.reject(new Error('cancel')),
      )

  it('changes nothing when the player declines', async () => {
    const { frame } = open()
    await frame.startCalc([exercise(['1'])])
    decide(false)
    const clearData = vi.fn()
    expect(await frame.crBackMain(clearData)).toBe(false)
    expect([frame.currentPageOrder, clearData.mock.calls]).toEqual(['calcModeView', []])
  })

  it('stops the mode and leaves the run', async () => {
    const leave = vi.fn(() => Promise.resolve())
    const { frame, store } = open({ leave })
    await frame.startCalc([exercise(['1'])])
    decide(true)
    const clearData = vi.fn()
    expect(await frame.crBackMain(clearData)).toBe(true)
    expect(clearData).toHaveBeenCalledOnce()
    expect([frame.currentPageOrder, store.visibleAside]).toEqual(['main', true])
    expect(leave).toHaveBeenCalledOnce()
  })
})
