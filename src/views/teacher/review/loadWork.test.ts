/*
 * Feeds mocked replies to the loading of a review and checks which gaps make it fail and which are
 * filled.
 */
import { expect, it, vi } from 'vitest'
import * as api from '@/api/teacher'
import type { StudentHomeworkReview } from '@/api/teacher/types'
import { loadReview } from './loadWork'

vi.mock('@/api/teacher')

const load = (data: unknown) => {
  const reply = { code: 0, data: data as StudentHomeworkReview }
  vi.mocked(api.viewStudentDetail).mockResolvedValue(reply)
  return loadReview({ id: 1, student_id: 2 })
}

it('needs the parts of a homework, but neither its title nor anything handed in', async () => {
  // Reading the parts of null throws by itself, before the check for an array.
  await expect(load(null)).rejects.toThrow(TypeError)
  await expect(load({ subHomework: null })).rejects.toThrow(TypeError)
  // No parts at all is fine, as long as they come as an array.
  const review = await load({ subHomework: [], studentSubHomework: null })
  expect(review).toMatchObject({ homework: { title: '' }, studentSubHomework: [] })
})
