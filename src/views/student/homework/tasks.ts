import type { AnswerLists, OralTask, SelectedTaskRow, SubHomework } from '@/api/schoolTypes'
import type { CalcOptions } from '@/questions/types/calcOptions'

/** Work away from the app. */
export const isOral = (task: SelectedTaskRow): task is OralTask => task.mode === 'kszy'

/** The pieces of a title such as "加减综合 · 均匀题型 · 看心算". */
export const titlePieces = (title: string) => title.split(' · ')

/** A part as it was published, with these answers to it, under its id. An oral one can't be played. */
export function playable(
  { id, homework_content: task }: SubHomework,
  answers?: AnswerLists,
): CalcOptions[] {
  if (isOral(task)) return []
  const { exercise, title, data } = task
  return [{ id: String(id), qa: { ...exercise, ...answers }, title, data }]
}
