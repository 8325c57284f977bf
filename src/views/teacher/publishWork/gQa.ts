import type { SelectedTaskRow } from '@/api/schoolTypes'
import { makeExercise } from '@/questions/makeExercise'
import { painted } from '@/utils/painted'

/**
 * Gives a task new questions. Fails with a sentence for the user; the task then keeps what it has, and
 * its `status` tells. The page is drawn between two tasks.
 */
export async function gQa(row: SelectedTaskRow): Promise<void> {
  if (row.mode === 'kszy') return
  await painted()
  try {
    row.exercise = (await makeExercise(row.data)).qa
    row.status = 'normal'
  } catch (error) {
    row.status = 'error'
    throw error
  }
}
