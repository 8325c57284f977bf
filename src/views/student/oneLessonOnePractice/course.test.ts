/*
 * Pins down how a course opens up as it is played. Small stages are built from ids and results,
 * mostly read by readCourse, and then examined for stars, locks and progress. Beside the usual
 * path, the cases cover results with foreign ids, ids that arrive as texts, broken records and
 * oral parts.
 */
import { expect, it } from 'vitest'
import type { ThroughStage } from '@/api/student/types'
import {
  bestStar,
  doneCount,
  isComplete,
  isStageLocked,
  isSubStageLocked,
  progressOf,
  readCourse,
} from './course'

type Results = [subStage: number, star: number][]

const stage = (id: number, subStages: number[], results: Results = []) => ({
  id,
  title: `第${id}关`,
  subThroughCount: subStages.length,
  subThrough: subStages.map((one) => ({ id: one, through_id: id, title: `${one}`, taskitem: [] })),
  studentThrough: results.map(([one, star]) => ({ through_id: id, sub_through_id: one, star })),
})

/**
 * Gathers what the functions of the course tell about each stage, so that one comparison covers
 * them all.
 */
const look = (stages: readonly ThroughStage[]) =>
  stages.map((one, place) => ({
    id: one.id,
    done: doneCount(one),
    isComplete: isComplete(one),
    isLocked: isStageLocked(stages, place),
    subStages: one.subThrough.map((subStage, index) => [
      subStage.id,
      bestStar(one, subStage),
      isSubStageLocked(one, index),
    ]),
  }))

it('opens what follows a star, and the stage that follows a result for everything', () => {
  const results: Results = [
    [21, 2],
    [21, 1],
    [22, 0],
  ]
  // The stages arrive as 9, 4 and must come out as 4, 9. Sub-stage 21 keeps its better result of 2
  // stars, which opens 22; that has 0 stars, so 23 stays locked.
  const course = readCourse([stage(9, [31]), stage(4, [21, 22, 23], results)])
  const second = { id: 9, done: 0, isComplete: false, subStages: [[31, 0, false]] }
  const subStages = [
    [21, 2, false],
    [22, 0, false],
    [23, 0, true],
  ]
  expect(look(course)).toEqual([
    { id: 4, done: 2, isComplete: false, isLocked: false, subStages },
    { ...second, isLocked: true },
  ])
  expect(progressOf(course)).toBe(0)

  // A result without a star for 23 makes 3 of 3 done. That is enough to open stage 9, while a
  // sub-stage needs a star in the one before it.
  const played = readCourse([stage(9, [31]), stage(4, [21, 22, 23], [...results, [23, 0]])])
  expect(look(played)).toMatchObject([{ isComplete: true }, { ...second, isLocked: false }])
  expect(progressOf(played)).toBe(1)
})

it('counts other ids in the progress alone, and an empty stage as complete', () => {
  // The only result of stage 1 names 99, which it doesn't contain, so none of its sub-stages is
  // done and stage 2 is locked. Stage 2 is complete with 0 of 0, which opens stage 3.
  const strays = readCourse([stage(1, [11], [[99, 3]]), stage(2, []), stage(3, [31])])
  expect(look(strays).map(({ isComplete, isLocked }) => [isComplete, isLocked])).toEqual([
    [false, false],
    [true, true],
    [false, false],
  ])
  // Stage 1 counts here, as one distinct id meets a count of one; the empty stage 2 is the other.
  expect(progressOf(strays)).toBe(2)
})

it('takes ids that arrive as texts for the numbers that they are', () => {
  const asTexts = (course: object) =>
    JSON.parse(JSON.stringify(course).replace(/:(\d+)/g, ':"$1"')) as ThroughStage[]
  // The ids 9 and 10 test the order too: compared as texts, 10 would come first.
  const course = [stage(9, [91, 92], [[91, 1]]), stage(10, [101])]
  expect(readCourse(asTexts([...course].reverse()))).toEqual(course)
})

it('lets no broken record bar the way', () => {
  const first = stage(
    1,
    [11, 12],
    [
      [11, 1],
      [12, 1],
    ],
  )
  // Two of the four records have no id. They are taken off the count of 4, which leaves the 2 of
  // the intact stage.
  const broken = { ...first, subThroughCount: 4, subThrough: [null, ...first.subThrough, {}] }
  const rest = [null, {}, { id: null }, { ...stage(2, [21]), subThroughCount: undefined }]
  expect(readCourse([...rest, broken] as never)).toEqual([first, stage(2, [21])])
})

it('passes over what can only be done away from the app', () => {
  const course = readCourse([stage(1, [11, 12, 13], [[11, 1]]), stage(2, [21])])
  course[0].subThrough[1].taskitem = [
    { mode: 'kszy', data: { options: { text: '背一遍九九口诀' } } },
  ]
  // Sub-stage 12 is oral now, so the star of 11 decides about 13.
  expect(isSubStageLocked(course[0], 2)).toBe(false)
  // Without 12 there are two parts to play, and both have a result now.
  course[0].studentThrough.push({ through_id: 1, sub_through_id: 13, star: 0 })
  expect([isStageLocked(course, 1), progressOf(course)]).toEqual([false, 1])
  // It has become an oral one since it was played.
  course[0].studentThrough.push({ through_id: 1, sub_through_id: 12, star: 3 })
  // The old result of 12 is dropped with its part; otherwise three ids would stand against a count
  // of two.
  expect([isStageLocked(course, 1), progressOf(course)]).toEqual([false, 1])
})
