/*
 * Covers a formula drill from its settings to its questions. `genFormulasParams` is checked for
 * the request body it builds, once for each way of giving the rows. The old formula type is then
 * played through `getFormulasV2Qa` with a stub engine, which shows how sums are drawn, dropped or
 * given up. Groups, tags and the stub's rules share the names "rule …", and the lookups depend on
 * that match.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { ExerciseConfig } from '@/utils/exercise/exerciseConfig'
import { toast } from '@/utils/toast'
import type { FormulaEngine } from './formulasOnDevice'
import { genFormulasParams, getFormulasV2Qa } from './formulasV2'
import type { FormulaGroup, FormulasV2Params, FormulaTag } from './formulasV2Params'

vi.mock('@/utils/toast', () => ({ toast: vi.fn() }))
beforeEach(() => {
  // The toast mock is shared by all tests, and the last one compares its full list of calls, so
  // earlier calls must be gone.
  vi.clearAllMocks()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})

const group = (name: string, label: string, ...codes: string[]): FormulaGroup => ({
  name,
  label: [label],
  group: codes.map((code) => ({ name: `rule ${code}`, name2: code, label: code })),
})
/**
 * With one argument the tag stands for its parent label itself; with two, for a rule or a group
 * below it.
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

const lists = {
  straight: [],
  full_break_five: [],
  advance_retreat: [],
  combination: [],
  twice_digit: [],
}

// A tag can name a single rule or a whole group: `5p` under `0100b` brings both +1 and +2. A rule
// chosen twice is listed once, and a label that no group has adds nothing.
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
  // Arrays must match in full here, so every list that a case does not fill has to be empty.
  expect(apiParams).toMatchObject({ ...lists, ...filled, number: 15, tags })
})

it('sends the rows in the way that was chosen, and the whole form with both', () => {
  const { formulasBaseGroup, selectedGroup, tags, param2: p2 } = settings
  const form = { number: 15, order: 0, formulasBaseGroup, selectedGroup, tags, p2 }
  const bodyOf = (change: Partial<FormulasV2Params>) =>
    genFormulasParams(15, { ...settings, ...change }).apiParams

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
  // With index 1 the rows go out as counts by length instead of `few_wei` and `few_bi`.
  expect(bodyOf({ index: 1 })).toMatchObject({ type: 2, several: [1, 0, 2, 0, 0, 0] })

  const old = { ...form, formulaType: 'old', digits: 2, strokes: 3, sameNum: 1 }
  expect(bodyOf({ formulaType: 'old' })).toEqual({ ...old, index: 0 })
  // One row of one digit and two of three digits become the lengths 1, 3, 3.
  expect(bodyOf({ formulaType: 'old', index: 1 })).toEqual({ ...old, index: 1, param2: [1, 3, 3] })
})

/**
 * A rule's index is its place in this list plus one, so `rule 04b` is 2. The spy lets the tests
 * count attempts.
 */
const engineOf = (genQA: FormulaEngine['genQA']) => ({
  rulesOf: () => ['rule 09', 'rule 04b', 'rule +1', 'rule +2'],
  genQA: vi.fn(genQA),
})

/**
 * Asks for 4 questions of the old type, the one that is drawn with the engine passed in.
 */
function play(engine: FormulaEngine, change: Partial<FormulasV2Params> = {}, twins = false) {
  const params = genFormulasParams(4, { ...settings, formulaType: 'old', ...change })
  const config: ExerciseConfig = {
    exerciseMode: 'formulasV2',
    calcType: 'lightningcal',
    options: { twins },
    params,
  }
  return getFormulasV2Qa(config, engine)
}

// Twins need 8 sums for 4 questions. Every odd draw is dropped, so draws 2 to 16 are kept, and the
// two streams take turns: the first gets draws 2, 6, 10, 14, the second 4, 8, 12, 16.
it('makes the questions on the device, and drops those without a sum', async () => {
  let drawn = 0
  const engine = engineOf(() => {
    drawn += 1
    return drawn % 2 ? { questions: [], sum: 0 } : { questions: [drawn, -1], sum: drawn - 1 }
  })
  expect(await play(engine, {}, true)).toMatchObject({
    answers: ['1', '5', '9', '13'],
    questions1: [
      ['4', '-1'],
      ['8', '-1'],
      ['12', '-1'],
      ['16', '-1'],
    ],
  })
  expect(engine.genQA).toHaveBeenCalledWith(
    expect.objectContaining({ index: 2, digits: 2, strokes: 3, sameNum: 1 }),
  )
})

// Only the listed groups keep `sameNum`, and only for rows of more than one digit without given
// lengths. In the last case the rule is sampled from group `5p`, so either of its places, 3 or 4,
// is right.
it.each<[string, Partial<FormulasV2Params>, object]>([
  ['rows of given lengths', { index: 1 }, { sameNum: 0, param2: [1, 3, 3] }],
  ['rows of one digit', { digits: 1 }, { sameNum: 0 }],
  ['other groups', { selectedGroup: group('满五加', '5p') }, { sameNum: 0 }],
  [
    'all groups',
    { selectedGroup: group('综合口诀', '0100b'), tags: [tag('0100b', '5p')] },
    { sameNum: 0, index: expect.toSatisfy((place) => place === 3 || place === 4) },
  ],
])('repeats no digits in %s', async (_, change, target) => {
  const engine = engineOf(() => ({ questions: [5], sum: 5 }))
  await play(engine, change)
  expect(engine.genQA).toHaveBeenCalledWith(expect.objectContaining(target))
})

const failing = (text: string) => () => {
  throw new Error(text)
}
// Sums of 0 are dropped until 20 come in a row, while an engine that throws gets 10 attempts for
// one question. A message from the pre-check ends it at once, and an unknown rule or group fails
// before the engine is asked.
it.each<[string, number, FormulaEngine['genQA'], Partial<FormulasV2Params>?]>([
  ['出题失败超过次数限制', 20, () => ({ questions: [5, -5], sum: 0 })],
  ['出题失败超过次数限制', 10, failing('过程出现负数')],
  ['预检程序提示：口数不能为0', 1, failing('预检程序提示：口数不能为0')],
  ['找不到DeepOrder', 0, failing(''), { tags: [tag('5p', '+9')] }],
  [
    '口诀分组不存在',
    0,
    failing(''),
    { selectedGroup: group('综合口诀', '0100b'), tags: [tag('0100b', '69p')] },
  ],
])('gives up with "%s" after %i attempts', async (reason, attempts, genQA, change) => {
  const engine = engineOf(genQA)
  // The rejection carries the prefix "Error: ", whereas the toast shows the bare reason, and just
  // once.
  await expect(play(engine, change)).rejects.toThrow(`Error: ${reason}`)
  expect(engine.genQA).toHaveBeenCalledTimes(attempts)
  expect(vi.mocked(toast).mock.calls).toEqual([['error', reason]])
})
