/*
 * Builds small stages out of drills whose sum is fixed, so that a test knows the answer
 * beforehand.
 */
import { longId } from '../sandbox/school/school'
import type { Stage } from '../sandbox/school/stages'
import { sameNumber } from '../sandbox/school/tasks'

export type Task = Stage['subThrough'][number]['taskitem'][number]

/** 2 + 2, always. */
export function task(): Task {
  const { mode, data } = sameNumber(2)
  const plus = { destiny: 2, count: 2, startNumber: 0 }
  // The copied options keep their other settings; just plus and duration are replaced.
  return { mode, data: { ...data, options: { ...data.options, plus, duration: 0.1 } } } as Task
}

export const stage = (number: number, ...tasks: Task[][]): Stage => ({
  id: longId(number),
  title: `第${number}关`,
  subThrough: tasks.map((taskitem, index) => {
    // Stage 3 numbers its exercises 31, 32 and so on.
    const place = number * 10 + index + 1
    return { id: longId(place), through_id: longId(number), title: `练习${place}`, taskitem }
  }),
})
