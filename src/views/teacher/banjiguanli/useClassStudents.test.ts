import { expect, it, vi } from 'vitest'
import type { ClassStudentRecord } from '@/api/teacher/types'
import { useServerAction } from '@/components/page/useServerAction'
import { runInApp } from '@/testing/mountApp'
import { toast } from '@/utils/toast'
import { useClassStudents } from './useClassStudents'

vi.mock('@/utils/toast')

it('asks for the name of a student who has none', async () => {
  const { result } = runInApp(() => useClassStudents(useServerAction(), () => {}))
  result.startRenaming({ id: 7, nickname: null } as unknown as ClassStudentRecord)
  const dialog = result.dialogs.find(({ title }) => title === '更换姓名')!
  expect(await dialog.save()).toBe(false)
  expect(toast).toHaveBeenCalledExactlyOnceWith('warning', '请输入学生姓名')
})
