import type { Id, SubHomework } from '@/api/schoolTypes'
import type { StudentHomeworkDetail, StudentHomeworkItem } from '@/api/student/types'
import type { HomeworkSave } from '@/store/student/saves'
import { lastSubmission } from '@/utils/results'

const isOf = (homework: Id) => (save: HomeworkSave) =>
  String(save.student_homework_id) === String(homework)

/** A homework with what its student has played of it, though the server may not know yet. */
export const withSaves = (
  detail: StudentHomeworkDetail,
  homework: Id,
  saves: readonly HomeworkSave[],
): StudentHomeworkDetail => ({
  ...detail,
  studentSubHomework: [
    ...detail.studentSubHomework,
    ...saves.filter(isOf(homework)).map((save) => ({
      ...save,
      correct_count: Number(save.correct_count),
      incorrect_count: Number(save.incorrect_count),
    })),
  ],
})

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
