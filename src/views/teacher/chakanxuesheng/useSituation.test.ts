/*
 * Checks that a student's homework and figures arrive as one, that the first of two students
 * pressed at once wins, and how rates and times read in the table. The server calls and the toasts
 * are mocked, while the paged list and the server action are the real ones.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { StudentSituationRow, StudentStatisticalRecord } from '@/api/schoolTypes'
import * as api from '@/api/teacher'
import { useServerAction } from '@/components/page/useServerAction'
import { runInApp } from '@/testing/mountApp'
import { ServerFailure } from '@/utils/serverFailure'
import { toast } from '@/utils/toast'
import { situationColumns } from './columns'
import { useSituation } from './useSituation'

vi.mock('@/api/teacher')
vi.mock('@/utils/toast')

const { viewStudentSituation, viewStudentStatistical } = vi.mocked(api)
const days = { start: '2024-03-24', end: '2024-03-31' }

beforeEach(() => {
  vi.mocked(toast).mockReset()
  const list = { data: [{ title: '周一' } as StudentSituationRow], total: 1 }
  viewStudentSituation.mockResolvedValue({ code: 0, data: { list } })
  const figures = { nickname: '林小满' } as StudentStatisticalRecord
  viewStudentStatistical.mockResolvedValue({ code: 0, data: figures })
})

it('shows a student’s homework together with the figures, or neither', async () => {
  const { result } = runInApp(() => useSituation(useServerAction()))
  expect(await result.open({ id: 1001 }, days)).toBe(true)
  expect(viewStudentSituation.mock.lastCall?.[0]).toEqual({
    student_id: '1001',
    page: '1',
    limit: 4,
    start_time: '2024-03-24',
    end_time: '2024-03-31',
    is_comment: '',
  })

  // Only the figures fail here; the homework request still succeeds. No row may show all the same,
  // and the summary keeps what the earlier load gave it.
  viewStudentStatistical.mockRejectedValue(new ServerFailure('', { code: 2 }))
  expect(await result.list.begin()).toBe(false)
  expect([result.list.rows.value, result.summary.value?.nickname]).toEqual([[], '林小满'])
  expect(vi.mocked(toast).mock.calls).toEqual([['error', '获取作业信息失败，请稍后再试！', {}]])
})

it('stays with the student who was opened first when two are pressed at once', async () => {
  const { result } = runInApp(() => useSituation(useServerAction()))
  // Both calls start before either has an answer. The first holds the lock by then, so the second
  // returns before it touches the id, and the reload proves that 1001 stayed.
  await Promise.all([result.open({ id: 1001 }, days), result.open({ id: 1002 }, days)])
  await result.list.reload()
  expect(viewStudentSituation.mock.lastCall?.[0]).toMatchObject({ student_id: '1001' })
})

// Two right answers of three round up to 67%, and 360,000 seconds stay 100 hours instead of
// turning into days.
it.each([
  [{ totalSmallCount: 10, incorrectTotalCount: 3, totalTime: 3725 }, '70%', '01时02分05秒'],
  [{ totalSmallCount: 3, incorrectTotalCount: 1, totalTime: 360_000 }, '67%', '100时00分00秒'],
  [{ totalSmallCount: 0, incorrectTotalCount: 0, totalTime: 0 }, '-', '-'],
])('reads %o as %s in %s', (row, rate, time) => {
  // Columns are looked up by title, so their order doesn't matter. Those with links have no text
  // function and give undefined.
  const texts = Object.fromEntries(
    situationColumns(() => {}).map(({ title, text }) => [
      title,
      text?.(row as StudentSituationRow),
    ]),
  )
  expect([texts['正确率'], texts['总用时']]).toEqual([rate, time])
})
