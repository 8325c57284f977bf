import type { Id, SubHomework } from '@/api/schoolTypes'
import type { StudentHomeworkDetail, StudentHomeworkItem } from '@/api/student/types'
import { isHandedIn } from '@/store/student/handedIn'
import type { HomeworkSave } from '@/store/student/saves'
import { lastSubmission } from '@/utils/results'

const isOf = (homework: Id) => (save: HomeworkSave) =>
  String(save.student_homework_id) === String(homework)

const withSave = (detail: StudentHomeworkDetail, save: HomeworkSave): StudentHomeworkDetail => {
  const [correct_count, incorrect_count] = [save.correct_count, save.incorrect_count].map(Number)
  const submission = { ...save, correct_count, incorrect_count }
  return { ...detail, studentSubHomework: [...detail.studentSubHomework, submission] }
}

/** A homework with what its student has played of it, though the server may not know yet. */
export const withSaves = (
  detail: StudentHomeworkDetail,
  homework: Id,
  saves: readonly HomeworkSave[],
): StudentHomeworkDetail =>
  saves
    .filter(isOf(homework))
    .reduce((known, save) => (isHandedIn(known, save) ? known : withSave(known, save)), detail)

/** Whether a student who has just played these parts has done them all. */
export const isComplete = (detail: StudentHomeworkDetail, played: readonly Id[]) =>
  detail.subHomework.every(
    ({ id }: SubHomework) => played.includes(String(id)) || lastSubmission(detail, id),
  )

/** A list of homework, in which a complete one is done, though the server may not know yet. */
export const withDone = (rows: readonly StudentHomeworkItem[], saves: readonly HomeworkSave[]) =>
  rows.map((row) =>
    saves.some((save) => save.completes && isOf(row.id)(save)) ? { ...row, done: 1 } : row,
  )
