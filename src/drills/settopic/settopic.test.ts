/*
 * Drives the topic drills through their forms and checks the settings, the saved config and the
 * questions made from it. `open` puts a drill into the shared `drill`, `set` works its fields like
 * a user, and `made` and `saved` read the outcome. Every test has to call `open` first, since
 * `drill` otherwise still holds the one before.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { makeExercise } from '@/questions/makeExercise'
import type { SavedExercise } from '@/questions/savedExercise'
import { setField } from '@/testing/setField'
import { toast } from '@/utils/toast'
import type { DrillOf } from '../drill'
import { openDrill, type OpenDrill } from '../openDrill'
import type { Topic } from './settings'
import { multiDivisCalc, plminCalc, settopic } from '.'

vi.mock('@/utils/toast')

let drill: OpenDrill<Topic>
/**
 * `settopic` is opened as a teacher's tab, the other two drills as a student's screen.
 */
const open = (one: DrillOf<Topic>) =>
  (drill = openDrill(one, one === settopic ? 'teacher' : 'student'))
// The mock is shared by all tests, so a warning from one would otherwise count in the next.
beforeEach(() => vi.mocked(toast).mockClear())

/**
 * The value is left out for a field that is merely pressed, such as 乘数1和乘数2转换.
 */
type Step = [field: string, value?: unknown]
const set = (...steps: Step[]) => steps.forEach((step) => setField(drill, ...step))
const made = async () => (await makeExercise(drill.getConfigData() as SavedExercise)).qa
/**
 * The round trip through JSON takes a copy that later changes to the drill can't reach.
 */
const saved = () => JSON.parse(JSON.stringify(drill.getConfigData()))

it('keeps the first number long enough, on the screen and on the tab', () => {
  open(plminCalc)
  set(['mode', 'minus'])
  // Two rows of two digits come to 198 at most, so the first number needs three digits.
  expect(drill.settings.plmin).toMatchObject({ fdigits: 3, minfdigits: 3, maxfdigits: 8 })
  set(['首笔位数', 1])
  // The 1 that was typed lies below the bound and is raised to 3.
  expect(drill.settings.plmin.fdigits).toBe(3)
  set(['mode', 'plus'])
  expect(drill.settings.plmin).toMatchObject({ fdigits: 0, minfdigits: 0 })

  open(settopic)
  set(['mode', 'minus'], ['digits.digit2', 200])
  // 200 rows of two digits come to 19800 at most, which has five digits.
  expect(drill.settings.plmin.fdigits).toBe(5)
  set(['digits.digit2', 2])
  // With two rows the bound falls back to 3, but 5 is still in range and stays.
  expect(drill.settings.plmin).toMatchObject({ fdigits: 5, minfdigits: 3 })

  const plmin = { fdigits: 1e9 }
  // A loaded task may hold any number; it is cut to the upper bound.
  drill.setConfigData({ title: '', data: { params: { calc: '加减算', plmin } as never } })
  expect(drill.settings.plmin.fdigits).toBe(8)
})

it('still has the rows of lengths that are hidden', async () => {
  open(plminCalc)
  // The field for twelve digits shows with two decimals and is gone with none, hence the throw
  // below. Its count of 1 still gives a row beside the two starting ones.
  set(['frac.mode', '2'], ['digits.digit12', 1], ['frac.mode', '0'])
  expect(() => set(['digits.digit12', 1])).toThrow()
  const { questions } = await made()
  expect(questions).toHaveLength(15)
  for (const rows of questions) {
    expect(rows.map((row) => row.length).sort((a, b) => a - b)).toEqual([2, 2, 12])
  }
})

it('changes places with every question, but not in the form', async () => {
  open(multiDivisCalc)
  set(['diy.multiplicand.digits', 3], ['diy.isMultiSwitch', true])
  // Two runs, because a swap that leaked into the settings would turn the second one round.
  for (let run = 0; run < 2; run++) {
    // The factors have 3 digits and 1. The second text in a row is one character longer than its
    // number, so [1, 4] and [3, 2] are the same factors in turn.
    const lengths = (await made()).questions.slice(0, 2).map((row) => row.map((one) => one.length))
    expect(lengths).toEqual([
      [1, 4],
      [3, 2],
    ])
    expect(drill.settings.multi.diy.multiplicand.digits).toBe(3)
  }
})

it('starts afresh with each type, and writes several factors in a row', () => {
  open(multiDivisCalc)
  // The 3 is lost with the change of mode, and the 4 pulls the longest length up with it.
  set(['diy.multiplicand.digits', 3], ['mode', 'repeat'], ['repeat.mindigits', 4])
  expect(drill.settings.multi).toMatchObject({
    diy: { multiplicand: { digits: 1 } },
    repeat: { mindigits: 4, maxdigits: 4, strokes: 3 },
  })
  expect(drill.display?.watchHeartCal.rollupdirect).toBe('row')
  expect(drill.getConfigData()).toMatchObject({ isColumnRow: false, isRepeatMulti: true })
  // The value is set before the swap and must still belong to the multiplier after it.
  set(['mode', 'onetick'], ['onetick.multiplier.value', 17], ['乘数1和乘数2转换'])
  expect(drill.settings.multi.onetick).toMatchObject({
    mode: 'multiplier',
    multiplier: { value: 17 },
  })
  expect(drill.getConfigData()).toMatchObject({ isColumnRow: true, isRepeatMulti: false })
})

// Each case gives the kind, the steps and the warning expected, or undefined where questions are
// possible. The last one makes the decimals differ and then relies on the form to level them.
it.each<[string, Step[], string | undefined]>([
  ['加减算', [], '不能生成零个n位数，请重新配置'],
  ['加减算', [['digits.digit2', 2]], undefined],
  ['除算', [['diy1.divisor.digits', 3]], '除数大于被除数，不能生成出得尽的数'],
  [
    '除算',
    [
      ['diy1.divisor.digits', 3],
      ['diy1.quotient', 'indivisible'],
    ],
    undefined,
  ],
  [
    '除算',
    [
      ['diy1.quotient', 'indivisible'],
      ['diy1.divisor.frac', '2'],
      ['diy1.quotient', 'divisible'],
    ],
    undefined,
  ],
])('refuses what has no questions: %s %j', (kind, steps, reason) => {
  open(settopic)
  drill.chooseKind(kind)
  set(...steps)
  expect(drill.getConfigData() === undefined).toBe(reason !== undefined)
  if (reason) expect(toast).toHaveBeenCalledWith('warning', reason)
})

it('refuses a saved division whose decimals differ', () => {
  open(settopic)
  // The form keeps these decimals equal, so the mismatch has to come from saved data: '1' here
  // against the '0' that the divisor starts with. Three digits rule out the warning about lengths.
  const divis = { diy1: { dividend: { digits: 3, frac: '1' } } }
  drill.setConfigData({ title: '', data: { params: { calc: '除算', divis } as never } })
  expect(drill.getConfigData()).toBeUndefined()
  expect(toast).toHaveBeenCalledWith('warning', '商除得尽必须让除算小数位数必须等于被除算小数位数')
})

it('brings a saved task back, whatever the tab held', () => {
  open(settopic)
  expect(drill.display?.watchHeartCal.rollupdirect).toBe('column')
  drill.chooseKind('除算')
  set(['diy1.quotient', 'indivisible'], ['diy1.visibleType', 'rem'])
  drill.chooseMode('闪电算')
  const division = saved()
  drill.chooseKind('加减算')
  // Leaves other values in the tab, which loading the division must replace.
  set(['digits.digit2', 11])
  expect(drill.display?.watchHeartCal.rollupdirect).toBe('column')
  drill.setConfigData({ title: 'mine', data: division })
  expect(drill.kind).toBe('除算')
  // The params are compared with the loaded settings, and everything else with the saved copy.
  expect(saved()).toEqual({ ...division, params: drill.settings })
  expect(drill.settings.divis.diy1).toMatchObject({ quotient: 'indivisible', visibleType: 'rem' })

  // Sums of the older generator stay with it.
  const older = { calc: '加减算2', plmin: { digits: { digit1: 11 } } }
  // 'default' comes back unchanged from loading; the first change of a count then turns it into
  // 'column'.
  const options = { rollupdirect: 'default' }
  const data = { params: older as never, calcType: 'watchheartcal' as const, options }
  drill.setConfigData({ title: '', data })
  expect(drill.kind).toBe('加减算')
  expect(drill.getConfigData()).toMatchObject({ isColumnRow: false, options, params: older })
  set(['digits.digit1', 12])
  expect(drill.getConfigData()).toMatchObject({ options: { rollupdirect: 'column' } })
  // Choosing the kind again, though it is already shown, moves `calc` from the older name to the
  // current one.
  drill.chooseKind('加减算')
  expect(drill.settings.calc).toBe('加减算')
})
