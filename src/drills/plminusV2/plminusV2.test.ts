/*
 * Drives the drill through its form fields, as a user would, and checks the settings or the
 * exercise that result. A student's drill is opened before each test; tests of saved tasks replace
 * it with a teacher's. The shared `drill` variable always holds the one opened last, which the
 * helpers read.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { PlminusV2Params } from '@/questions/requests/plminusV2Params'
import { setField } from '@/testing/setField'
import { toast } from '@/utils/toast'
import type { Role } from '../role'
import { openDrill, type OpenDrill } from '../openDrill'
import { plminusV2 } from '.'

vi.mock('@/utils/toast')

type Sums = OpenDrill<PlminusV2Params>
let drill: Sums
const open = (role: Role = 'student') => (drill = openDrill(plminusV2, role))
beforeEach(() => open())

const body = () => drill.getConfigData()?.params?.apiParams

type Step = [field: string, value: unknown]
// Steps run in order, since each starts from what the last one left. In the decimal kind, a
// longest length of 6 pulls the shortest to 6 - 4 = 2, and the five lengths with one row each make
// 5. Setting the shortest to 0 then pulls the longest to 4; length 0 counts no rows, so 4 remain.
// Two lengths of 50 rows make 100, but once the lengths are equal the total is limited to 50.
it.each<[string, keyof PlminusV2Params, Step[], object]>([
  ['小数训练', 'decimal', [], { strokes: 1 }],
  ['小数训练', 'decimal', [['最大', 6]], { mindigits: 2, strokes: 5 }],
  [
    '小数训练',
    'decimal',
    [
      ['最大', 6],
      ['最小', 0],
    ],
    { maxdigits: 4, strokes: 4 },
  ],
  [
    '小数训练',
    'decimal',
    [
      ['最大', 2],
      ['2位', 50],
      ['1位', 50],
      ['最大', 1],
    ],
    { strokes: 50 },
  ],
  ['易错易混', 'fallibleMix', [], { strokes: 6 }],
  ['易错易混', 'fallibleMix', [['option', 2]], { maxdigits: 4, strokes: 7 }],
  [
    '易错易混',
    'fallibleMix',
    [
      ['option', 2],
      ['最大', 9],
    ],
    { mindigits: 5, strokes: 5 },
  ],
  [
    '易错易混',
    'fallibleMix',
    [
      ['option', 2],
      ['最大', 9],
      ['option', 3],
    ],
    { mindigits: 2, maxdigits: 2 },
  ],
  ['扩位提速', 'extendDigit', [], { addNum: 1, strokes: 5 }],
  [
    '扩位提速',
    'extendDigit',
    [
      ['option', 3],
      ['最小', 2],
      ['最小', 3],
    ],
    { gradeNum: 2, addNum: 0, strokes: 2 },
  ],
  [
    '扩位提速',
    'extendDigit',
    [
      ['option', 2],
      ['option', 1],
    ],
    { addNum: 1 },
  ],
])('%s keeps lengths and rows together: %#', (kind, record, steps, expected) => {
  drill.chooseKind(kind)
  for (const [field, value] of steps) setField(drill, field, value)
  expect(drill.settings[record]).toMatchObject(expected)
})

it('draws the combinations of three rows, and lets those of two be ticked', () => {
  const mix = () => drill.settings.fallibleMix
  drill.chooseKind('易错易混')
  setField(drill, 'option', 4)
  setField(drill, 'group', [3, 1])
  setField(drill, 'strokeCount', 3)
  // The draw is random, so only its size, its distinct codes and their range can be checked.
  expect(new Set(mix().group)).toHaveProperty('size', 2)
  expect(mix().group.every((code) => code <= 6)).toBe(true)
  setField(drill, 'type', 2)
  // The second type has just two combinations, so both are drawn, though in no fixed order.
  expect([...mix().group].sort()).toEqual([7, 8])
  // The ticks are hidden while there are three rows.
  expect(() => setField(drill, 'group', [7])).toThrow()
  setField(drill, 'strokeCount', 2)
  expect(mix().group).toEqual([])
})

it('takes numbers for the loop as they are typed', () => {
  drill.chooseKind('扩位提速')
  setField(drill, 'option', 4)
  // The empty list makes the request builder throw; `getConfigData` turns that into a warning and
  // returns nothing.
  expect(drill.getConfigData()).toBeUndefined()
  expect(toast).toHaveBeenCalledWith('warning', '数组不能为空')

  setField(drill, 'array', '12，3a4,,05')
  expect(drill.texts).toEqual({ array: '12,34,,05' })
  expect(body()).toMatchObject({ num_array: '12,34,05' })
  // Choosing the kind that is already open still starts its settings and typed texts afresh.
  drill.chooseKind('扩位提速')
  expect(drill.texts).toEqual({})
  expect(drill.settings.extendDigit).toMatchObject({ option: 1, array: [] })
})

it('is asked for as it was set', () => {
  // `several` lists the rows for lengths 1 to 12: the fresh record has none of length 1 and two of
  // length 2.
  expect(drill.getConfigData()).toMatchObject({
    gameType: 'practice',
    numberOfQuestion: 15,
    exerciseMode: 'plminusV2',
    isColumnRow: false,
    calcType: 'watchbeadcal',
    options: { columnRow: 'row' },
    params: {
      calsName: '均匀题型',
      apiName: 'comprehensiveApi',
      apiParams: { number: 15, several: [0, 2, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0] },
    },
  })
})

it('comes back from a saved task as it was, whatever the tab held', () => {
  open('teacher')
  drill.chooseKind('扩位提速')
  setField(drill, '添数', 4)
  if (drill.display) drill.display.mode = '听心算'
  Object.assign(drill.display?.listenHeartCal ?? {}, { speechspeed: 1 })
  drill.common.numberOfQuestion = 40
  // The exercise is live, so it is copied through JSON, as a stored task would be, before another
  // drill is opened.
  const data = structuredClone(JSON.parse(JSON.stringify(drill.getConfigData())))
  expect(data.params.apiParams.params.extendDigit.addNum).toBe(4)

  open('teacher')
  // Another kind is chosen first, so that anything left over from it would show in the comparison
  // below.
  drill.chooseKind('小数训练')
  drill.setConfigData({ title: 'mine', data })
  expect(drill.getConfigData()).toEqual(data)
  expect(drill.getTaskTitle()).toBe('mine')
  expect(drill.kind).toBe('扩位提速')

  setField(drill, '添数', 5)
  // Loading clones the task, so later edits in the form do not reach the saved data.
  expect(data.params.apiParams.params.extendDigit.addNum).toBe(4)
})

it('draws no new combinations on a load, and shows the stored numbers', () => {
  open('teacher')
  drill.chooseKind('易错易混')
  setField(drill, 'option', 4)
  setField(drill, 'strokeCount', 3)
  const data = JSON.parse(JSON.stringify(drill.getConfigData()))
  // A known pair is written in, because the drawn one could not show whether the load had drawn
  // again.
  data.params.apiParams.params.fallibleMix.group = [5, 2]
  drill.setConfigData({ title: '', data })
  expect(drill.settings.fallibleMix.group).toEqual([5, 2])
})
