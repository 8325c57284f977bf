import type { AnswerLists } from '@/api/schoolTypes'
import type { HomeworkSaveRecord, StudentHomeworkDetail } from '@/api/student/types'
import { submissionsOf } from '@/utils/results'

/** Servers may write a number for a text, and null for an answer that was not given or an empty list. */
const textOf = (answers?: Partial<AnswerLists> | null) =>
  JSON.stringify(
    [answers?.userAnswers ?? [], answers?.userAnswers1 ?? []].map((list) => list.join()),
  )

/**
 * Whether a save of a part has nothing more to bring: it is there already, though its reply was lost, or the
 * student has done better since, perhaps on another tablet.
 */
export const isHandedIn = (
  detail: Pick<StudentHomeworkDetail, 'studentSubHomework'>,
  save: HomeworkSaveRecord,
) =>
  submissionsOf(detail, save.sub_homework_id).some(
    (one) =>
      Number(one.correct_count) > Number(save.correct_count) ||
      (Number(one.duration) === save.duration &&
        textOf(one.student_homework_content) === textOf(save.student_homework_content)),
  )
