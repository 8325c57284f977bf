import { compact } from 'es-toolkit'
import type { SelectedTaskRow, SubHomework } from '../schoolTypes'
import type { StudentHomeworkDetail } from './types'

/** A part whose task is broken keeps its place: it has nothing to play. */
function readPart(part: SubHomework): SubHomework {
  const task = part.homework_content as Partial<SelectedTaskRow> | null
  const title = String(task?.title ?? '')
  return {
    ...part,
    homework_content: { ...task, title, data: { ...task?.data } } as SelectedTaskRow,
  }
}

/** One broken record must not keep a student from the others. */
export const readHomework = (detail: StudentHomeworkDetail): StudentHomeworkDetail => ({
  ...detail,
  subHomework: compact(detail.subHomework).map(readPart),
  studentSubHomework: compact(detail.studentSubHomework),
})
