/*
 * Opens the drill as a teacher before each test, edits its settings through setField and hands the
 * resulting request to makeExercise, so that form, request and question maker are checked
 * together. The toast is mocked, as a refused request shows a warning.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { LevelDrillParams } from '@/questions/levels/levelPapers'
import { makeExercise } from '@/questions/makeExercise'
import type { SavedExercise } from '@/questions/savedExercise'
import { setField } from '@/testing/setField'
import { openDrill, type OpenDrill } from '../openDrill'
import { kindsAt } from './levelKinds'
import { leveldrill } from '.'

vi.mock('@/utils/toast')

let tab: OpenDrill<LevelDrillParams>
beforeEach(() => (tab = openDrill(leveldrill, 'teacher')))

const made = () => makeExercise(tab.getConfigData() as SavedExercise)

it('takes the whole paper of a level, whatever the count', async () => {
  const { title, qa } = await made()
  expect(title).toBe('级别出题 · 级别鉴定 · 10级 · 看心算')
  expect(qa.questions).toHaveLength(30)
  setField(tab, 'level', 6)
  expect((await made()).qa.questions).toHaveLength(60)
})

it('practises the kinds of a level', async () => {
  expect([5, 6, 10].map((level) => kindsAt(level).length)).toEqual([4, 3, 2])
  setField(tab, 'mode', '级别专项')
  // No kind is ticked yet, so hasItsKinds refuses and there is no request.
  expect(tab.getConfigData()).toBeUndefined()
  setField(tab, 'level', 3)
  setField(tab, 'spacial', ['multi', 'divis'])
  const data = JSON.parse(JSON.stringify(tab.getConfigData()))
  expect(data).toMatchObject({ isColumnRow: 'multi', isRepeatMulti: false })
  expect((await made()).qa.questions).toHaveLength(15)

  // Level 9 empties the ticks first, so the level and kinds seen after setConfigData must come
  // from the saved request.
  setField(tab, 'level', 9)
  expect(tab.settings.spacial).toEqual([])
  tab.setConfigData({ title: '', data })
  expect(tab.settings).toMatchObject({ level: 3, spacial: ['multi', 'divis'] })
})
