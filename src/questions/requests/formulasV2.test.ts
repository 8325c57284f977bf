/*
 * Tests the formula drill from both ends: the bodies that `genFormulasParams` builds for "new" and
 * "old" settings, and the questions that `getFormulasV2Qa` returns when the device makes them. The
 * playing tests use "old" settings, whose `apiName` leads to `genQAFromFormulas`, so no request
 * goes out. `drawQuestions` is spied on: it really draws, except where a test puts one result in
 * its place.
 */
import { sum } from 'es-toolkit'
import { beforeEach, expect, it, vi } from 'vitest'
import type { ExerciseConfig } from '../types/exerciseConfig'
import { drawQuestions, type Ticked } from '../formulas/drawQuestions'
import { formulasOrder } from '../formulas/drillOrders'
import { genFormulasParams, getFormulasV2Qa } from './formulasV2'
import type { FormulaGroup, FormulasV2Params, FormulaTag } from './formulasV2Params'

// With `spy` the real code still runs while its calls are recorded. Clearing them before each test
// keeps a call from an earlier one from satisfying `toHaveBeenCalledWith`.
vi.mock('../formulas/drawQuestions', { spy: true })
beforeEach(() => vi.clearAllMocks())

const group = (name: string, label: string, ...codes: string[]): FormulaGroup => ({
  name,
  label: [label],
  group: codes.map((code) => ({ name: `rule ${code}`, name2: code, label: code })),
})
/**
 * With one argument the label equals the parent's, which is how `handleParams` recognises a
 * double-digit group chosen whole.
 */
const tag = (parentLabel: string, label = parentLabel): FormulaTag => ({
  parentName: '',
  parentLabel,
  label,
  name: `rule ${label}`,
})

const direct = group('直加直减', '09b', '04b', '15b', '+6')
const settings: FormulasV2Params = {
  formulaType: 'new',
  order: 0,
  formulasBaseGroup: [direct, group('5的组合', '5p', '+1', '+2')],
  selectedGroup: direct,
  tags: [tag('09b', '04b')],
  index: 0,
  digits: 2,
  strokes: 3,
  param2: { digit1: 1, digit2: 0, digit3: 2, digit4: 0, digit5: 0, digit6: 0 },
  multiSort: 2,
  advance: false,
  contrast: false,
  sameNum: 1,
}

/**
 * `handleParams` returns all five lists even when empty, so each case below overrides only those
 * it fills and thereby checks that the others stay empty.
 */
const lists = {
  straight: [],
  full_break_five: [],
  advance_retreat: [],
  combination: [],
  twice_digit: [],
}

// "+6" loses its sign and "-3" keeps it. Where "5p" is chosen whole and "+1" again by itself, the
// list still holds "1" once; the unknown group "missing" adds nothing and raises no error. In the
// last case the tag gives "40_50" for its parent and the formulas of "5p" for its label.
it.each([
  [[tag('4050p'), tag('90100m')], { twice_digit: ['40_50', '100_90'] }],
  [
    [tag('09b', '04b'), tag('5p', '+2'), tag('09b', '15b'), tag('09b', '+6'), tag('5m', '-3')],
    { straight: ['0-4', '1-5', '6'], full_break_five: ['2', '-3'] },
  ],
  [
    [tag('10p', '+1'), tag('69m', '-6'), tag('10m', '-1'), tag('10p', '+1')],
    {
      advance_retreat: ['1', '-1'],
      combination: ['-6'],
    },
  ],
  [
    [tag('0100b', '5p'), tag('5p', '+1'), tag('0100b', '4050m'), tag('0100b', 'missing')],
    { full_break_five: ['1', '2'], twice_digit: ['50_40'] },
  ],
  [[tag('4050p', '5p')], { full_break_five: ['1', '2'], twice_digit: ['40_50'] }],
])('sorts chosen formulas into the lists of the generator: %#', (tags, filled) => {
  const { apiParams, apiName } = genFormulasParams(15, { ...settings, tags })
  expect(apiName).toBe('formulasApi')
  expect(apiParams).toMatchObject({ ...lists, ...filled, number: 15, tags })
})

it('sends the rows in the way that was chosen, and the whole form with both', () => {
  const { formulasBaseGroup, selectedGroup, tags, param2: p2 } = settings
  const form = { number: 15, order: 0, formulasBaseGroup, selectedGroup, tags, p2 }
  const bodyOf = (change: Partial<FormulasV2Params>) =>
    genFormulasParams(15, { ...settings, ...change }).apiParams

  // `toEqual` also shows what is absent: `sameNum` is 1 in the settings but has no place in this
  // body.
  expect(bodyOf({})).toEqual({
    ...form,
    ...lists,
    straight: ['0-4'],
    formulaType: 'new',
    index: 0,
    type: 1,
    several: [],
    few_wei: 2,
    few_bi: 3,
    sort: 2,
    basic_advanced: false,
    contrast: false,
  })
  expect(bodyOf({ index: 1 })).toMatchObject({ type: 2, several: [1, 0, 2, 0, 0, 0] })

  const old = { ...form, formulaType: 'old', digits: 2, strokes: 3, sameNum: 1 }
  // `param2` is undefined in this body, which `toEqual` treats like a missing key. With index 1,
  // the counts of one row of 1 digit and two rows of 3 digits become the lengths 1, 3, 3.
  expect(bodyOf({ formulaType: 'old' })).toEqual({ ...old, index: 0 })
  expect(bodyOf({ formulaType: 'old', index: 1 })).toEqual({ ...old, index: 1, param2: [1, 3, 3] })
})

const [firstOrder] = formulasOrder
const groups = firstOrder.map(({ name, label, formulas }) => ({
  name,
  label,
  group: [...formulas],
}))
/**
 * The device finds a formula by its name, not its code, so the made-up "rule +1" has to give way
 * to a real one.
 */
const plusFive = { ...tag('5p', '+1'), name: '+1=+5-4' }
const onDevice = {
  ...settings,
  formulaType: 'old' as const,
  formulasBaseGroup: groups,
  selectedGroup: groups[1],
  tags: [plusFive],
}

/**
 * Builds the body as a screen would and plays it, with four questions for each stream.
 */
function play(change: Partial<FormulasV2Params> = {}, twins = false) {
  const config: ExerciseConfig = {
    exerciseMode: 'formulasV2',
    calcType: 'lightningcal',
    options: { twins },
    params: genFormulasParams(4, { ...onDevice, ...change }),
  }
  return getFormulasV2Qa(config)
}

it('makes the questions on the device, for both streams', async () => {
  // Two streams of four make the eight questions, each with three rows as `strokes` says.
  const qa = await play({}, true)
  const questions = [...qa.questions, ...qa.questions1]
  expect(questions.map((rows) => rows.length)).toEqual(Array(8).fill(3))
  expect([...qa.answers, ...qa.answers1]).toEqual(
    questions.map((rows) => String(sum(rows.map(Number)))),
  )
})

const plus = [{ name: '+1=+5-4', formulas: ['+1=+5-4'] }]
const allGroups = group('综合口诀', '0100b')
// Each case gives a title, the changed settings, the formulas that should be drawn from, and the
// part of the target that matters. A digit repeats only if rows have more than one digit and the
// group allows it.
it.each<[string, Partial<FormulasV2Params>, Ticked[], object]>([
  ['repeats digits', {}, plus, { sameNum: 1, digits: 2, strokes: 3 }],
  ['but not in rows of one digit', { digits: 1 }, plus, { sameNum: 0 }],
  ['or in other groups', { selectedGroup: group('满五加', '5p') }, plus, { sameNum: 0 }],
  [
    'or from all groups',
    { selectedGroup: allGroups, tags: [tag('0100b', '4050p'), tag('0100b', '90100p')] },
    [
      { name: 'rule 4050p', formulas: ['10的组合', '6-9的组合'] },
      { name: 'rule 90100p', formulas: ['10 的组合', '6-9 的组合'] },
    ],
    { sameNum: 0 },
  ],
])('%s', async (_, change, ticked, target) => {
  // Only the arguments are under test, so one ready question stands in for the drawing; it must be
  // playable for `play` to go through.
  vi.mocked(drawQuestions).mockReturnValueOnce({ made: [{ questions: [1], sum: 1 }], missing: [] })
  await play(change)
  expect(drawQuestions).toHaveBeenCalledWith(4, ticked, expect.objectContaining(target))
})

// The last reason comes from `tickedOf`, which rejects an unknown group; `handleParams` passes
// over the same tag in silence.
it.each<[string, Partial<FormulasV2Params>]>([
  ['预检程序提示：口数不能为0', { strokes: 0 }],
  ['找不到DeepOrder', { tags: [tag('5p', '+9')] }],
  ['口诀分组不存在', { selectedGroup: allGroups, tags: [tag('0100b', 'missing')] }],
])('says why it made none: %s', async (reason, change) => {
  await expect(play(change)).rejects.toThrow(reason)
})
