import type { Id } from '@/api/schoolTypes'
import { homeworkDetail, viewStudentDetail } from '@/api/teacher'

/** Without its parts a homework would be an empty page: the load has failed. */
function withParts<Work extends { subHomework: unknown }>(work: Work): Work {
  if (!Array.isArray(work.subHomework))
    throw new TypeError('The reply lacks the parts of a homework')
  return work
}

/** What was published. */
export const loadHomework = async (id: string) => withParts((await homeworkDetail({ id })).data)

/** What one student has made of it. */
export async function loadReview(work: { id: Id; student_id: Id }) {
  const ids = { id: String(work.id), student_id: String(work.student_id) }
  const review = withParts((await viewStudentDetail(ids)).data)
  return {
    ...review,
    homework: review.homework ?? { title: '' },
    studentSubHomework: review.studentSubHomework ?? [],
  }
}
