import type { SelectedTaskRow } from '@/api/schoolTypes'
import { makeExercise } from '@/questions/makeExercise'
import { painted } from '@/utils/painted'

/**
 * Gives a task new questions, and returns what its teacher should know of them. Fails with a sentence
 * for the user; the task then keeps what it has, and its `status` tells. The page is drawn between two
 * tasks.
 */
export async function gQa(row: SelectedTaskRow): Promise<string | undefined> {
  if (row.mode === 'kszy') return undefined
  await painted()
  try {
    const { qa, notice } = await makeExercise(row.data)
    row.exercise = qa
    row.status = 'normal'
    return notice
  } catch (error) {
    row.status = 'error'
    throw error
  }
}
