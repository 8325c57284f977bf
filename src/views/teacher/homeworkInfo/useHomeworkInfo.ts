/*
 * Holds the state of one homework's page: the homework itself, its paged students and the student
 * being looked at. Opening loads the homework first and asks for the students only if that
 * succeeded. All loads share one server action, and with it one lock.
 */
import { shallowRef } from 'vue'
import type { HomeworkStudentRow, TeacherHomeworkDetail } from '@/api/schoolTypes'
import { getStudentList } from '@/api/teacher'
import type { StudentHomeworkReview } from '@/api/teacher/types'
import { usePagedList } from '@/components/page/usePagedList'
import { useServerAction } from '@/components/page/useServerAction'
import { loadHomework, loadReview } from '../review/loadWork'

/** A published homework, its students, and the answers of one of them. */
export function useHomeworkInfo(homeworkDataId: string) {
  const action = useServerAction()
  const homeworkData = shallowRef<TeacherHomeworkDetail>()
  /** The student whose answers are looked at. */
  const student = shallowRef<{ row: HomeworkStudentRow; review: StudentHomeworkReview }>()

  const students = usePagedList({
    limit: 6,
    load: async ({ page, limit }, call) => {
      // The page goes out as text but the limit as a number.
      const query = { homework_id: homeworkDataId, page: String(page), limit }
      return (await getStudentList(query, call)).data.list
    },
    failText: '获取作业信息失败，请稍后再试！',
    action,
    isAsked: true,
  })

  const openHomework = () =>
    action.ask(async () => {
      // Assigned only after the load has succeeded, so a failure leaves what was there before.
      homeworkData.value = await loadHomework(homeworkDataId)
    }, '获取作业详情失败，请稍后再试！')

  const viewStudentDetail = (row: HomeworkStudentRow) =>
    action.ask(async () => {
      // Row and review are set as one value once the answers are there, so a name never stands
      // above another student's work.
      student.value = { row, review: await loadReview(row) }
    }, '获取作业详情失败，请稍后再试！')

  return {
    homeworkData,
    students,
    student,
    viewStudentDetail,
    /** Resolves with whether there is something to show. */
    open: async () => (await openHomework()) && (await students.turnTo(1)),
  }
}
