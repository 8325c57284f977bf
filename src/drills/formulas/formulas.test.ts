/*
 * Opens the formulas drill as a teacher with a given account and checks what it saves and loads.
 * One test goes through to the questions made from the record; the other carries a task between
 * accounts with different teaching orders.
 */
import { expect, it, vi } from 'vitest'
import type { FormulasParams } from '@/questions/formulas/formulaExercise'
import { makeExercise } from '@/questions/makeExercise'
import type { SavedExercise } from '@/questions/savedExercise'
import { hostWith } from '@/testing/hostWith'
import { setField } from '@/testing/setField'
import { toast } from '@/utils/toast'
import { openDrill, type OpenDrill } from '../openDrill'
import { formulas } from '.'

vi.mock('@/utils/toast')

/**
 * The account counts its orders from 1 and the settings from 0, so 5 becomes order 4. The host
 * must be set first, as fresh settings take their order from it.
 */
function open(action_order: number): OpenDrill<FormulasParams> {
  hostWith({ userInfo: { userInfo: { action_order } } })
  return openDrill(formulas, 'teacher')
}
/**
 * The round trip through JSON cuts all references to the drill's settings and drops undefined
 * values.
 */
const copy = <Value>(value: Value): Value => JSON.parse(JSON.stringify(value))

it('makes questions of the ticked formulas, and needs one', async () => {
  const tab = open(1)
  expect(tab.getConfigData()).toBeUndefined()
  expect(toast).toHaveBeenCalledWith('warning', '请选择口诀子项')
  setField(tab, 'formulasSelected', ['0-4下珠'])
  setField(tab, 'params1.digits', 2)
  setField(tab, 'sameNum', 1)
  const { title, qa } = await makeExercise(tab.getConfigData() as SavedExercise)
  expect(title).toBe('口诀出题 · 看心算')
  // A row passes if it is one digit twice, with or without a minus: 33 and -33 do, 34 doesn't.
  expect(qa.questions.flat().every((row) => /^-?(\d)\1$/.test(row))).toBe(true)

  // Changing the group empties the ticks. The repeat setting is saved as 0 here because this group
  // can't repeat digits.
  setField(tab, 'formulasGroup', '40进50')
  expect(tab.settings.formulasSelected).toEqual([])
  setField(tab, 'formulasSelected', ['10的组合'])
  expect(tab.getConfigData()?.params).toMatchObject({ sameNum: 0 })
  expect(() => setField(tab, 'sameNum', 0)).toThrow()
})

it('keeps the teaching order of a loaded task', () => {
  const other = open(5)
  const { formulasGroup } = other.settings
  setField(other, 'formulasGroup', formulasGroup)
  setField(other, 'formulasSelected', ['0-4下珠'])
  const task = { title: 'mine', data: copy(other.getConfigData()!) }

  const tab = open(1)
  expect(tab.settings.order).toBe(0)
  tab.setConfigData(task)
  expect(tab.settings).toMatchObject({ order: 4, formulasSelected: ['0-4下珠'] })
  expect(tab.getConfigData()).toEqual(task.data)
  expect(tab.getTaskTitle()).toBe('mine')

  // Without a known order the task falls back on that of the account, here 0.
  Object.assign(task.data.params!, { order: undefined })
  tab.setConfigData(task)
  expect(tab.settings.order).toBe(0)
})
