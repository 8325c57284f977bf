/*
 * Checks that tasks survive saving and loading, by filling tabs with random values. `setAtRandom`
 * works through the drill's own rows, then the common ones, then those of the display mode, with
 * `fill` choosing a value for each field by `anyValue`. `add` turns the tab into a task in the
 * form a server would return. The main test loads such a task into a fresh tab and a used one and
 * expects no difference.
 */
import {
  cloneDeep,
  isPlainObject,
  mapValues,
  pickBy,
  randomInt,
  sample,
  sampleSize,
} from 'es-toolkit'
import { beforeEach, expect, it, vi } from 'vitest'
import type { Field, Row } from '@/components/form/field'
import { given, shownFields } from '@/components/form/values'
import { hostWith } from '@/testing/hostWith'
import { seedRandom } from '@/testing/seedRandom'
import { commonRows } from './commonRows'
import { chosenMode, displayKinds } from './displayKinds'
import { displayRules } from './displayRules'
import { chosenKind, openDrill, recordOf, type OpenDrill, type TabTask } from './openDrill'
import { TASK_KINDS, type TaskKind } from './taskKinds'
import { taskOf } from './taskRow'

vi.mock('@/utils/toast')
// Fixes the random sequence, so that a failure can be repeated.
beforeEach(() => seedRandom())

const kindOf = (type: string) => TASK_KINDS.find((kind) => kind.type === type)!
const open = (kind: TaskKind) => openDrill(kind.drill, 'teacher')
/** As it comes back from the server. */
const add = (kind: TaskKind, tab: OpenDrill) =>
  JSON.parse(JSON.stringify(taskOf(kind, tab) ?? null)) as TabTask | null

function anyValue(field: Field<never, never>, record: never, around: never): unknown {
  // The upper end is excluded: 0 to 12, which also tries values outside the bounds of many fields.
  if (field.type === 'number') return randomInt(0, 13)
  if (field.type === 'text') return `${randomInt(1, 100)}`
  const options = 'options' in field && field.options
  const values = options ? given(options, record, around).map(({ value }) => value) : [true, false]
  // At least one value is ticked, and at most all of them.
  return field.type === 'ticks'
    ? sampleSize(values, randomInt(1, values.length + 1))
    : sample(values)
}

/** Uses every field once, as far as it is still there when its turn comes. */
function fill<Around>(
  rows: readonly Row<never, Around>[],
  state: () => [record: object, around: Around],
  change: (field: never, value: unknown) => void,
) {
  // Asked anew at every step, because a change may show or hide other fields. The loop goes by
  // place, so the list may grow or shrink under it.
  const shown = () => shownFields(rows, ...(state() as [never, Around]))
  for (let place = 0; place < shown().length; place++) {
    const field = shown()[place]
    const [record, around] = state()
    change(field as never, anyValue(field as never, record as never, around as never))
  }
}

/** A teacher who tries everything on a tab, and ends with one kind and one display mode. */
function setAtRandom(tab: OpenDrill) {
  if (tab.layout.kinds.length > 1) tab.chooseKind(sample(tab.layout.kinds).name)
  // A function, so that `fill` sees the record as it is after each change.
  const settings = () => recordOf(chosenKind(tab), tab.settings)
  fill(chosenKind(tab).rows as never, () => [settings(), tab], tab.change)
  const asked = () => tab.drill.asks(tab.settings, 'teacher')
  fill(commonRows as never, () => [tab.common, asked()], tab.changeCommon)
  const { display } = tab
  if (!display) return
  // Chosen before its rows are read, since each mode has rows and a record of its own.
  tab.chooseMode(sample(displayKinds).name)
  const mode = chosenMode(display)
  fill(mode.rows as never, () => [display[mode.record], displayRules(tab)], tab.changeMode)
}

/** A record of an older version lacks some of its values. */
const older = (value: unknown): unknown =>
  isPlainObject(value)
    ? mapValues(
        pickBy(value, () => Math.random() < 0.8),
        older,
      )
    : value

it.each(TASK_KINDS)('a loaded task of $title takes nothing from the tab', (kind) => {
  hostWith({ formulaType: 'new', userInfo: { userInfo: { action_order: 1 } } })
  // Copied, as the tab goes on changing its own objects.
  const held = ({ kind, settings, display, common }: OpenDrill) =>
    cloneDeep({ kind, settings, display, common })
  let compared = 0
  for (let round = 0; round < 10; round++) {
    const saved = open(kind)
    setAtRandom(saved)
    const task = add(kind, saved)
    // Random settings may allow no questions. Such rounds are skipped, and `compared` makes sure
    // that enough are left.
    if (!task) continue
    const [fresh, used] = [open(kind), open(kind)]
    // Each task is loaded twice, once whole and once with about a fifth of its values missing at
    // every level. The gaps must be filled with starting values, not with what the used tab held.
    for (const { title, data } of [task, { ...task, data: older(task.data) as TabTask['data'] }]) {
      for (let times = 0; times < 3; times++) setAtRandom(used)
      for (const tab of [fresh, used]) tab.setConfigData({ title, data })
      expect(held(used)).toEqual(held(fresh))
      // A task with gaps comes back completed, so only the whole one can be expected to return
      // unchanged.
      if (data === task.data) expect(add(kind, used)).toEqual(task)
    }
    compared++
  }
  expect(compared).toBeGreaterThan(3)
})

it('says in its title what is asked, unless the teacher has written another one', () => {
  const kind = kindOf('zzct')
  const tab = open(kind)
  tab.chooseKind('乘算')
  const product = add(kind, tab)!
  expect(product.title).toBe('综合题型 · 乘算 · 看心算')

  tab.chooseKind('加减算')
  tab.chooseMode('闪电算')
  // A setting that the saved task must clear: after loading, 闪电算 has `twins` false again.
  tab.display!.lightningCal.twins = true
  tab.setConfigData(product)
  // The title still counts as the generated one, so it follows the next change of mode.
  expect(add(kind, tab)).toEqual(product)
  tab.chooseMode('闪电算')
  expect(add(kind, tab)).toMatchObject({
    title: '综合题型 · 乘算 · 闪电算',
    data: { options: { twins: false } },
  })

  // A title that differs from the generated one is kept, though the mode changes.
  tab.setConfigData({ ...product, title: '周末乘算' })
  tab.chooseMode('闪电算')
  expect(add(kind, tab)?.title).toBe('周末乘算')
})
