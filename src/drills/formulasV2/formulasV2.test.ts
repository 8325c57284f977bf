/*
 * Tests the formula drill from its fresh settings to the request it builds and back. The host is
 * replaced for each opened drill, which fixes the formula type and the account's order that fresh
 * settings read. Besides whole drills, the ticking helpers are tested directly, as formulas are
 * ticked in the area and not in a field.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { FormulasV2Params, FormulaTag } from '@/questions/requests/formulasV2Params'
import { hostWith } from '@/testing/hostWith'
import { setField } from '@/testing/setField'
import { toast } from '@/utils/toast'
import { openDrill, type OpenDrill } from '../openDrill'
import { tagsOf, toggleTags } from './settings'
import { formulasV2 } from '.'

vi.mock('@/utils/toast')

/**
 * Must return a promise, because the code that stores a corrected order attaches a `catch` to the
 * result.
 */
const updateUserInfo = vi.fn(() => Promise.resolve())
function open(formulaType = 'new', record: object | undefined = { action_order: 1 }) {
  hostWith({ formulaType, userInfo: { userInfo: record }, updateUserInfo })
  return openDrill(formulasV2, 'teacher')
}
// Clears the counted calls but keeps the implementation, so the promise is still returned.
beforeEach(() => updateUserInfo.mockClear())

const body = (drill: OpenDrill<FormulasV2Params>) => drill.getConfigData()?.params?.apiParams
const copy = <Value>(value: Value): Value => JSON.parse(JSON.stringify(value))

// The single ticked formula lands in `straight` and the other lists stay empty. `few_wei` and
// `few_bi` are the digits and strokes, and `p2` is `param2`.
it('asks for the first formula, untouched', () => {
  expect(body(open())).toMatchObject({
    number: 15,
    straight: ['0-4'],
    full_break_five: [],
    few_wei: 2,
    few_bi: 2,
    several: [],
    type: 1,
    p2: { digit1: 0, digit2: 2 },
  })
})

// The text '6' is converted and gives order 5, counted from 0. An order past the last one, or none
// in an existing record, gives 0 and is also corrected in the account.
it.each<[string, object | undefined, number, boolean]>([
  ['the sixth order', { action_order: '6' }, 5, false],
  ['one too many', { action_order: 7 }, 0, true],
  ['none yet', {}, 0, true],
  ['no record of the user', undefined, 0, false],
])('takes the order of the account: %s', (_, record, order, isStored) => {
  expect(open('new', record).settings.order).toBe(order)
  expect(updateUserInfo).toHaveBeenCalledTimes(isStored ? 1 : 0)
})

// The old type gets one more group, which holds the others as its formulas: 11 groups and this one
// make 12.
it('offers twelve groups for the old type, and a group without ticks is refused', () => {
  const drill = open('old')
  const { formulasBaseGroup: groups } = drill.settings
  expect(groups).toHaveLength(12)
  expect(groups[11]).toMatchObject({ name: '综合口诀' })
  expect(groups[11].group).toHaveLength(11)
  drill.settings.tags = []
  expect(drill.getConfigData()).toBeUndefined()
  expect(toast).toHaveBeenCalledWith('warning', '请选择口诀子项')
})

it('tells formulas apart by group and code, and groups over two rods by their own code', () => {
  const { formulasBaseGroup: groups } = open().settings
  const [fives, fivesTaken, twoRods] = ['5的分解', '10的分解', '40进50'].map((name) =>
    tagsOf(groups.find((group) => group.name === name)!),
  )
  const codes = (tags: readonly FormulaTag[]) =>
    tags.map(({ parentLabel, label }) => `${parentLabel} ${label}`)

  // Both groups have a formula with the code -1, so ticking the second must not count the first as
  // ticked already.
  const first = toggleTags([], fivesTaken.slice(0, 1))
  const both = toggleTags(first, fives.slice(0, 2))
  expect(codes(both)).toEqual(['10m -1', '5m -1', '5m -2'])
  // A partly ticked group is completed: only -3 and -4 are added, at the end. Toggling it once
  // more takes away all four and leaves 10m -1 alone.
  expect(codes(toggleTags(both, fives))).toEqual([...codes(both), '5m -3', '5m -4'])
  expect(toggleTags(toggleTags(both, fives), fives)).toEqual(first)
  // This group lists no formulas, so its own code serves as both parent and formula.
  expect(codes(toggleTags([], twoRods))).toEqual(['4050p 4050p'])
})

it('loads a task of the other type with its own groups', () => {
  const old = open('old', { action_order: 5 })
  // Has to come before `index` is set to 1, since this mark is only shown for rows of one length.
  setField(old, 'sameNum', 1)
  setField(old, 'index', 1)
  setField(old, 'param2.digit3', 4)
  const task = { title: 'mine', data: copy(old.getConfigData()!) }

  const drill = open('new')
  const { formulasBaseGroup } = drill.settings
  drill.setConfigData(task)
  expect(drill.getConfigData()).toEqual(task.data)
  expect(drill.settings).toMatchObject({ formulaType: 'old', order: 4 })

  // The groups are still whole, but the chosen one isn't among them: the first group takes its
  // place and the ticks are dropped.
  const strange = copy(task)
  Object.assign(strange.data.params!.apiParams!, { selectedGroup: { name: 'gone' } })
  drill.setConfigData(strange)
  expect(drill.settings).toMatchObject({ selectedGroup: { name: '直加直减' }, tags: [] })

  // Null is no record, so nothing of the request is read and the drill is back at the groups it
  // opened with.
  Object.assign(strange.data.params!.apiParams!, { formulasBaseGroup: [null] })
  drill.setConfigData(strange)
  expect(drill.settings.formulasBaseGroup).toEqual(formulasBaseGroup)
})
