/*
 * Checks how standard, level, mode and kinds act on one another, and what request comes of them.
 * Each test starts with a student's fresh drill, which a test about teachers replaces through
 * open. Changes go through setField, so that the form's handlers and its rule for the question set
 * run too.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { LeveldrillV2Params } from '@/questions/requests/leveldrillV2'
import { getExerciseTitle } from '@/questions/types/exerciseTitle'
import { setField } from '@/testing/setField'
import { toast } from '@/utils/toast'
import type { Role } from '../role'
import { openDrill, type OpenDrill } from '../openDrill'
import { leveldrillV2 } from '.'

vi.mock('@/utils/toast')

let drill: OpenDrill<LeveldrillV2Params>
const open = (role: Role = 'student') => (drill = openDrill(leveldrillV2, role))
beforeEach(() => open())

const [GRADES, EXPERTS, DAN] = [
  '珠心算等级鉴定(2020)',
  '新少儿能手鉴定(2020)',
  '珠心算段位鉴定(2020)',
]

type Step = [field: string, value: unknown]
// A level's set is the first set of its standard less its place in the list: the experts start at
// 27 with level 8, so level 1, seven places on, has 27 - 7 = 20. The last case picks the standard
// already chosen, which must leave level 3 alone.
it.each<[Step[], Partial<LeveldrillV2Params>]>([
  [[], { standard: GRADES, level: '10', issueSetId: 10 }],
  [[['level', '3']], { issueSetId: 3 }],
  [
    [
      ['level', '8'],
      ['standard', EXPERTS],
    ],
    { level: '8', issueSetId: 27 },
  ],
  [
    [
      ['standard', EXPERTS],
      ['level', '1'],
    ],
    { issueSetId: 20 },
  ],
  [[['standard', DAN]], { level: '段位', issueSetId: 30 }],
  [
    [
      ['level', '3'],
      ['standard', GRADES],
    ],
    { level: '3', issueSetId: 3 },
  ],
])('asks for the question set of standard and level: %j', (steps, expected) => {
  for (const step of steps) setField(drill, ...step)
  expect(drill.settings).toMatchObject(expected)
})

it('ticks kinds that go together, as far as the level offers them', () => {
  setField(drill, 'mode', '级别专项')
  setField(drill, 'level', '5')
  const ticks = () => drill.settings.spacial
  // The last tick decides: after plus, plmin and multi the product stays and both sums go.
  for (const [ticked, left] of [
    [
      ['plus', 'plmin'],
      ['plus', 'plmin'],
    ],
    [['plus', 'plmin', 'multi'], ['multi']],
    [
      ['multi', 'divis'],
      ['multi', 'divis'],
    ],
    [['divis'], ['divis']],
    [[], []],
  ]) {
    setField(drill, 'spacial', ticked)
    expect(ticks()).toEqual(left)
  }

  setField(drill, 'spacial', ['plus'])
  // The experts begin with level 8, which offers sums, so the tick survives the new standard.
  // Choosing a level then empties the ticks, even where it is the same level.
  setField(drill, 'standard', EXPERTS)
  expect(ticks()).toEqual(['plus'])
  setField(drill, 'level', '8')
  expect(ticks()).toEqual([])

  // The one level of this standard isn't listed in kindCounts and so offers all four kinds. Back
  // at level 10, multi is not among the two on offer and goes.
  setField(drill, 'standard', DAN)
  setField(drill, 'spacial', ['multi'])
  setField(drill, 'standard', GRADES)
  expect(drill.settings).toMatchObject({ level: '10', spacial: [] })
  expect(drill.getConfigData()).toBeUndefined()
  expect(toast).toHaveBeenCalledWith('warning', '需要选择附加项才能开始')
})

it('tells the service count, settings and display modes, and comes back from them', () => {
  open('teacher')
  setField(drill, 'standard', EXPERTS)
  setField(drill, 'level', '5')
  setField(drill, 'mode', '级别专项')
  setField(drill, 'spacial', ['divis'])
  drill.common.numberOfQuestion = 30
  const data = JSON.parse(JSON.stringify(drill.getConfigData()))
  expect(data).toMatchObject({ isColumnRow: 'divis', numberOfQuestion: 30 })
  expect(data.params).toMatchObject({
    calsName: '级别专项',
    apiName: 'levelIssueSetApi',
    apiParams: {
      modecfgParams: { mode: '看心算', numberOfQuestion: 30, duration: 2, lifeNumbers: 3 },
      data: { standard: EXPERTS, level: '5', spacial: ['divis'], issueSetId: 24 },
    },
  })

  // A new drill starts from fresh settings, so the equal request shows that the saved one brought
  // back standard, level, mode, kinds and count.
  open('teacher')
  drill.setConfigData({ title: 'mine', data })
  expect(drill.getConfigData()).toEqual(data)
})

it('has no count of its own in a whole paper, and calls the highest level by its name', () => {
  setField(drill, 'standard', DAN)
  expect(getExerciseTitle(drill.getConfigData() as never)).toBe(
    '级别训练 · 级别鉴定 · 段位 · 看珠算',
  )
  expect(leveldrillV2.asks(drill.settings, 'student')).toContain('numberOfQuestion')
  expect(leveldrillV2.asks(drill.settings, 'teacher')).not.toContain('numberOfQuestion')
})
