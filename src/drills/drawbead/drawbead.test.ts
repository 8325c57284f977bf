/*
 * Tests the bead drawing drill from its settings to the finished questions, and the difference
 * between the roles. The student's panel is opened anew before each test, and the teacher's where
 * it is needed.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { makeExercise } from '@/questions/makeExercise'
import type { SavedExercise } from '@/questions/savedExercise'
import { setField } from '@/testing/setField'
import { toast } from '@/utils/toast'
import { openDrill } from '../openDrill'
import { drawbead } from '.'

// Vitest moves this above the imports, so the drill gets the mocked toast and the warning can be
// checked.
vi.mock('@/utils/toast')

const open = (role: 'student' | 'teacher') => openDrill(drawbead, role)
let screen: ReturnType<typeof open>
beforeEach(() => (screen = open('student')))

/**
 * The cast is needed because getConfigData can also give undefined, as the teacher's panel does
 * below.
 */
const made = () => makeExercise(screen.getConfigData() as SavedExercise)

it('asks a student one question, without limits', async () => {
  // toEqual compares the whole object, so an extra limit such as lifeNumbers would fail here.
  expect(screen.getConfigData()).toEqual({
    calcType: 'drawbead',
    gameType: 'practice',
    options: { duration: 0 },
    params: screen.settings,
    exerciseMode: 'drawbead',
    numberOfQuestion: 1,
  })
  const { title, qa } = await made()
  expect(title).toBe('画珠训练')
  expect(qa.questions).toMatchObject([{ length: 2 }])
})

it('leaves the first number to a student, and keeps it long enough on the tab', async () => {
  setField(screen, 'mode', 'minus')
  // The student's panel accepts the settings, and the error comes when the questions are made.
  await expect(made()).rejects.toThrow('首笔位数不够大，请把首笔调大')
  setField(screen, '首笔位数', 3)
  expect((await made()).qa.questions[0]).toHaveLength(3)

  const tab = open('teacher')
  setField(tab, 'frac.mode', '2')
  setField(tab, 'frac.digits.digit2', 7)
  // Seven numbers with decimals are asked for while the drill can't supply them, so there is a
  // warning and no config.
  expect(tab.getConfigData()).toBeUndefined()
  expect(toast).toHaveBeenCalledWith('warning', '不能生成零个n位数，请重新配置')
  // More than the field allows: 250 ends as 200 in the request.
  setField(tab, 'digits.digit2', 250)
  setField(tab, 'mode', 'minus')
  expect(tab.getConfigData()).toMatchObject({
    numberOfQuestion: 15,
    lifeNumbers: 3,
    params: { plmin: { digits: { digit2: 200 }, fdigits: 5 } },
  })
})
