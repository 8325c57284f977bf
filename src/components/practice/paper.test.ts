/*
 * Checks the values a paper gives for time, answers and progress. The `contest` helper mounts
 * `usePaper` in an app whose store carries the given record; the last test uses the exercise as
 * its own paper. The values are getters, so they are read again after each change.
 */
import { describe, expect, it } from 'vitest'
import { ref } from 'vue'
import { runInApp } from '@/testing/mountApp'
import type { CalcOptions } from '@/questions/types/calcOptions'
import { newQa } from '@/questions/types/qa'
import { type ContestRecord } from '@/utils/host'
import { usePaper } from './paper'
import { hostWith } from '@/testing/hostWith'

const exercise: CalcOptions = {
  title: '口诀训练',
  data: { exerciseMode: 'basic', calcType: 'timer', gameType: 'practice' },
  qa: { ...newQa(), questions: Array(15).fill(['1']) },
}

const contest = (record: Partial<ContestRecord>) =>
  runInApp(() => usePaper(exercise), {
    prepare: (store) => Object.assign(store.competitionStatus, record),
  })

describe('the time of a contest paper', () => {
  it('is over when less than half a second is left', () => {
    // 1.1 minutes are 66 s, and `keepTime` gets the running count, so 66 uses them up. Fractions
    // of minutes may leave a tiny rest, which rounding to seconds removes.
    const { result: paper } = contest({ pattern: 1, remainDuration: 1.1 })
    for (const seconds of [7, 20, 66]) paper.keepTime(seconds)
    expect(paper.limit).toBe(0)
  })

  it('never falls below 0, and has no end in the other formats', () => {
    const timed = contest({ pattern: 1, remainDuration: 0.5 })
    timed.result.keepTime(45)
    expect(timed.store.competitionStatus.remainDuration).toBe(0)

    const open = contest({ pattern: 2, remainDuration: 0.5 })
    open.result.keepTime(45)
    expect(open.result.limit).toBeUndefined()
  })
})

// The number 0 is read as question 1. The counts go 1, 2, 3 and stay at 3, so `answered`, one
// less, ends at 2.
it('counts the answers of a contest up to its last question', () => {
  const { result: paper, store } = contest({ pattern: 2, currentQuNumber: 0, totalQuNumber: 3 })
  const seen = [paper.answered]
  for (let question = 0; question < 3; question += 1) {
    paper.countAnswer()
    seen.push(paper.answered)
  }
  expect(seen).toEqual([0, 1, 2, 2])
  expect(store.competitionStatus.currentQuNumber).toBe(3)
})

// Questions before the present one count, rounded up: at 15 of 15 that is 1400 / 15 = 93.3, shown
// as 94. Question 8 of 100 guards the order of the sum, since 0.07 * 100 is slightly above 7 and
// would round up to 8.
it.each([
  [1, 15, 0],
  [2, 15, 7],
  [15, 15, 94],
  [8, 100, 7],
  [1, 0, 0],
])('at question %i of %i shows %i percent', (currentQuNumber, totalQuNumber, progress) => {
  expect(contest({ pattern: 3, currentQuNumber, totalQuNumber }).result.progress).toBe(progress)
})

it('follows the question of a student, who has no contest', () => {
  hostWith({}, { isContest: false })
  const questionIndex = ref(0)
  const paper = usePaper(exercise, questionIndex)
  questionIndex.value = 3
  expect(paper).toMatchObject({ name: '口诀训练', isScheduled: false, answered: 3, progress: 20 })
})
