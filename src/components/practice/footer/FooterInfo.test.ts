/*
 * Mounts the footer under fake timers and checks its clock and its hearts. A helper builds the
 * paper from a contest record or a student's settings, and gathers what the footer reports when
 * the exercise ends. The tests start the clock through the footer's own methods and let seconds
 * pass. With a time limit the clock counts down and ends by itself; otherwise it counts up until
 * it is stopped.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { mountApp } from '@/testing/mountApp'
import type { ExerciseConfig } from '@/questions/types/exerciseConfig'
import { newQa } from '@/questions/types/qa'
import { type ContestRecord } from '@/utils/host'
import { usePaper } from '../paper'
import FooterInfo from './FooterInfo.vue'
import { hostWith } from '@/testing/hostWith'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

/**
 * The async variant lets promises and Vue's redraws run as well, so that the text read afterwards
 * is current.
 */
const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000)

/** The footer of an exercise; without a contest record it is that of a student. */
function show(record?: Partial<ContestRecord>, config: Partial<ExerciseConfig> = {}) {
  const footer = ref<InstanceType<typeof FooterInfo>>()
  const ends: unknown[][] = []
  // Both callbacks write into one list, so a second or unwanted end would show up beside the
  // expected one.
  const report = (...end: unknown[]) => void ends.push(end)
  const data: ExerciseConfig = { exerciseMode: 'basic', calcType: 'timer', ...config }
  const Mode = defineComponent(() => {
    const paper = usePaper({ title: '', qa: newQa(), data })
    const { gameType, lifeNumbers } = data
    const given = { paper, gameType, lifeNumbers, onEndTime: report, onEndLife: report }
    return () => h(FooterInfo, { ref: footer, ...given })
  })
  const { wrapper, store } = mountApp(Mode, {
    prepare(store) {
      if (record) Object.assign(store.competitionStatus, record)
      else hostWith({}, { isContest: false })
    },
  })
  return {
    footer: footer.value!,
    ends,
    store,
    time: () => wrapper.get('[role=timer]').text(),
    /** One letter a heart: solid or hollow. */
    hearts: () =>
      wrapper
        .findAll('img')
        .map((img) => /love_(.)/.exec(img.attributes('src')!)?.[1])
        .join(''),
  }
}

describe('the clock', () => {
  it('counts a time limit down, and ends the exercise with it', async () => {
    const { footer, ends, time } = show({ pattern: 1, remainDuration: 2 })
    expect(time()).toBe(`2'0"`)
    footer.createRecordTimer()
    await seconds(119)
    expect([time(), ends]).toEqual([`0'1"`, []])
    // Five seconds pass but only one is left: the count stays at 120, and the end is reported
    // once.
    await seconds(5)
    expect([time(), ends]).toEqual(['0', [[120, 'time']]])
  })

  // 0.005 minutes are 0.3 seconds and 0.0125 are 0.75; the reported count is the nearest whole
  // second, 0 and 1.
  it.each([
    [0.005, 0],
    [0.0125, 1],
  ])('ends with the first tick when %d minutes are left', async (remainDuration, count) => {
    const { footer, ends } = show({ pattern: 1, remainDuration })
    footer.createRecordTimer()
    await seconds(1)
    expect(ends).toEqual([[count, 'time']])
  })

  it('counts up from the time of the paper in the other formats, and keeps it', async () => {
    const { footer, ends, store, time } = show({ pattern: 2, gameTime: 100 })
    expect(time()).toBe(`1'40"`)
    footer.createRecordTimer()
    await seconds(5)
    expect(store.competitionStatus.gameTime).toBe(105)
    footer.endTime()
    await seconds(5)
    expect([time(), ends]).toEqual([`1'45"`, [[105, 'end']]])
  })

  it('keeps the time that is left second by second, and never runs twice', async () => {
    const { footer, store, time } = show({ pattern: 1, remainDuration: 1, gameTime: 20 })
    footer.createRecordTimer()
    await seconds(10)
    // Starting again replaces the running timer: 10 and 5 seconds make 15, which leaves 45 of 60
    // and takes gameTime from 20 to 35. Two timers at once would count the last 5 seconds twice.
    footer.createRecordTimer()
    await seconds(5)
    expect(time()).toBe(`0'45"`)
    expect(store.competitionStatus.gameTime).toBe(35)
    expect(store.competitionStatus.remainDuration).toBeCloseTo(0.75)
  })

  // The duration is in minutes. Athletics takes it as a limit and stops at 120 of the 130 seconds;
  // practice has the same 2 and counts up past it.
  it.each([
    ['practice', 2, `0'0"`, `2'10"`, []],
    ['athletics', 2, `2'0"`, '0', [[120, 'time']]],
    ['emigrated', undefined, `0'0"`, `2'10"`, []],
  ] as const)('runs by the %s of a student', async (gameType, duration, first, last, end) => {
    const { footer, ends, time } = show(undefined, { gameType, duration })
    expect(time()).toBe(first)
    footer.createRecordTimer()
    await seconds(130)
    expect([time(), ends]).toEqual([last, end])
  })
})

describe('lives', () => {
  it('end the exercise with the last one', async () => {
    const { footer, ends, hearts } = show({ pattern: 2 }, { gameType: 'emigrated', lifeNumbers: 3 })
    footer.createRecordTimer()
    await seconds(4)
    expect([footer.minusLifeNumber(), footer.minusLifeNumber()]).toEqual([false, false])
    // No time passes here; the wait lets Vue redraw the hearts.
    await seconds(0)
    expect([hearts(), ends]).toEqual(['shh', []])

    expect(footer.minusLifeNumber()).toBe(true)
    // Three more seconds neither change the reported 4 nor add another end.
    await seconds(3)
    expect([hearts(), ends]).toEqual(['hhh', [[4, 'life']]])
  })

  // A fraction is cut off, so 2.5 gives two hearts; a negative number gives none, and athletics
  // shows none despite its 3.
  it.each([
    ['emigrated', 2.5, 'ss'],
    ['emigrated', -1, ''],
    ['athletics', 3, ''],
  ] as const)('of %s: %d', (gameType, lifeNumbers, hearts) => {
    expect(show({ pattern: 2 }, { gameType, lifeNumbers }).hearts()).toBe(hearts)
  })
})
