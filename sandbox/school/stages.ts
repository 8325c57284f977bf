/*
 * Holds the fixed course of stages and builds it with ids from the caller's idOf. The table gives
 * titles and tasks in the order in which they are shown to createCourse, and that order alone
 * decides the ids, so moving an entry renumbers those after it.
 */
import type { Id } from '../../src/api/schoolTypes'
import type { ThroughStage } from '../../src/api/student/types'
import { drawnBeads, numbersToWrite, oralTask, products, sums, twoAtOnce } from './tasks'

/** A stage as it is for everybody. */
export type Stage = Omit<ThroughStage, 'studentThrough' | 'subThroughCount'>

type TaskItem = Stage['subThrough'][number]['taskitem'][number]

const stages: readonly [title: string, subStages: Record<string, TaskItem[]>][] = [
  [
    '加减起步',
    {
      看数写数: [numbersToWrite(2)],
      三笔加减: [sums(3)],
      四笔加减: [sums(4), sums(4, 'watchbeadcal')],
    },
  ],
  [
    '乘法入门',
    {
      一位乘法: [products(1)],
      两位乘法: [products(2), numbersToWrite(3)],
      画珠练习: [oralTask('背一遍九九口诀'), drawnBeads()],
    },
  ],
  [
    '综合挑战',
    {
      五笔加减: [sums(5)],
      一脑双算: [twoAtOnce(3)],
      三位乘法: [products(3), sums(5, 'watchbeadcal')],
    },
  ],
]

/** The course of stages; ids of sub-stages begin with that of their stage. */
export const createCourse = (idOf: (count: number) => Id): Stage[] =>
  stages.map(([title, subStages], index) => {
    const number = index + 1
    // Made once and repeated as through_id in the sub-stages, which ties them to their stage. The
    // second sub-stage of stage 2 gets the count 2 * 10 + 1 + 1 = 22; an eleventh in stage 1 would
    // get 21, which stage 2 already uses.
    const id = idOf(number)
    return {
      id,
      title,
      subThrough: Object.entries(subStages).map(([title, tasks], place) => ({
        id: idOf(number * 10 + place + 1),
        through_id: id,
        title,
        taskitem: tasks.map(({ mode, data }) => ({ mode, data }) as TaskItem),
      })),
    }
  })
