/*
 * Checks which display settings are offered for the questions of a drill, and that changing one
 * keeps the others consistent. `panel` stands in for the settings panel: it holds fresh display
 * modes and derives the rules from a drill's mode, its settings and the role. The tests then read
 * labels and options or change fields by label, and look at the resulting records. The last test
 * goes through a real `openDrill`.
 */
import { expect, it } from 'vitest'
import { given, shownFields } from '@/components/form/values'
import { initPlminParams } from '@/questions/generators/freshParams'
import type { ExerciseMode } from '@/questions/types/exerciseConfig'
import { setField } from '@/testing/setField'
import { freshDisplay, type DisplayModes } from './display'
import { changeDisplay, chosenMode, settleDisplay } from './displayKinds'
import { displayRules, isColumnRow } from './displayRules'
import type { Role } from './role'
import { openDrill } from './openDrill'
import { plminusV2 } from './plminusV2'
import { freshPlminus } from './plminusV2/settings'

/**
 * The count stands under the key of its length: `digits(5)` asks for five numbers of two digits,
 * which makes a sum of five rows.
 */
const digits = (digit2: number) => ({ digits: { digit1: 0, digit2 } })

const plminus = (digit2 = 5) => ({ ...freshPlminus(), uniformity: digits(digit2) })
const topic = (calc: string, rest: object = {}) => ({ calc, ...rest })
/**
 * The digits are spread last, so they replace the ones from the fresh parameters.
 */
const sums = (digit2: number) =>
  topic('加减算', { plmin: { ...initPlminParams(), ...digits(digit2) } })
/**
 * Settings of the graded papers; `spacial` lists the parts chosen for special practice and is
 * empty when none are given.
 */
const paper = (mode: string, level: string | number, ...spacial: string[]) => ({
  mode,
  level,
  spacial,
})

/**
 * `settings` is a plain object, so a case needs just the few values that the rules look at.
 */
function panel(exerciseMode: ExerciseMode, settings: object, role: Role = 'student') {
  const modes = freshDisplay(role)
  const open = { drill: { exerciseMode }, settings, role }
  // Worked out anew on every call, so no result of an earlier step is reused.
  const rules = () => displayRules(open)
  // Selects the mode as a side effect, because `chosenMode` reads it from `modes`. Labels and
  // options may depend on the record and the rules, so they are resolved here for comparison.
  function fields(mode: DisplayModes['mode']) {
    modes.mode = mode
    const { rows, record } = chosenMode(modes)
    return shownFields(rows, modes[record], rules()).map((field) => ({
      field,
      label: given(field.label, modes[record], rules()),
      options: 'options' in field && field.options && given(field.options, modes[record], rules()),
    }))
  }
  // Fails with the name of the missing label, so a field that is hidden by mistake is easy to tell
  // from a wrong value.
  function fieldOf(mode: DisplayModes['mode'], label: string) {
    const found = fields(mode).find((field) => field.label === label)
    if (!found) throw new Error(`${mode} has no ${label}`)
    return found
  }
  return {
    modes,
    open,
    rules,
    labels: (mode: DisplayModes['mode']) => fields(mode).map(({ label }) => label),
    // Gives an empty list for a field that has no options, such as a number.
    offered: (...field: Parameters<typeof fieldOf>) =>
      (fieldOf(...field).options || []).map((option) => option.label),
    // Finds the field among those shown at that moment; a step on a hidden field throws.
    set: (mode: DisplayModes['mode'], label: string, value: unknown) =>
      changeDisplay(modes, fieldOf(mode, label).field, value, rules()),
  }
}

/**
 * Labels in the order in which the panel must show them, separated by spaces.
 */
const EQUATIONS = '算式类型 停留时长'
const SUMS = '影像笔数 是否滚动 滚动时长'
// Each row gives the drill, its settings, the role, the labels expected for 看心算, the most strokes,
// and the result of `isColumnRow`, which can be the name of the deciding part, such as `multi`.
// The limit follows the rows of a sum: in the second formula case digits 1 and 2 add up to 3, and
// the 9 under `digit7` does not count. 段位 sets no limit, hence Infinity. The same 级别鉴定 paper of
// `leveldrill` gives 10 to a teacher and 0 to a student.
it.each<[ExerciseMode, object, Role, string, strokes: number, written: boolean | string]>([
  ['plminusV2', plminus(), 'student', '影像笔数 滚动方向 滚动时长', 5, false],
  [
    'plminusV2',
    { ...plminus(), calc: '小数训练' },
    'teacher',
    '影像笔数 滚动方向 停留时长',
    0,
    false,
  ],
  ['formulasV2', { index: 0, strokes: 4, param2: {} }, 'student', SUMS, 4, false],
  [
    'formulasV2',
    { index: 1, strokes: 4, param2: { digit1: 1, digit6: 2, digit7: 9 } },
    'student',
    SUMS,
    3,
    false,
  ],
  ['multidrillV2', {}, 'student', EQUATIONS, 0, true],
  ['dividedrillV2', {}, 'teacher', EQUATIONS, 0, true],
  ['leveldrillV2', paper('级别鉴定', '3', 'multi'), 'student', SUMS, 8, false],
  ['leveldrillV2', paper('级别鉴定', '段位'), 'student', SUMS, Infinity, false],
  ['leveldrillV2', paper('级别专项', '10'), 'student', SUMS, 3, false],
  ['leveldrillV2', paper('级别专项', '10', 'plmin', 'multi'), 'student', SUMS, 3, 'multi'],
  ['leveldrillV2', paper('级别专项', '10', 'divis', 'multi'), 'student', EQUATIONS, 3, 'divis'],
  ['settopic', sums(10), 'student', '影像笔数 滚动方向 滚动时长', 10, false],
  ['settopic', topic('乘算', { multi: { mode: 'diy' } }), 'student', EQUATIONS, 0, true],
  ['settopic', topic('乘算', { multi: { mode: 'repeat' } }), 'student', '停留时长', 0, false],
  ['settopic', topic('除算', { multi: { mode: 'repeat' } }), 'teacher', EQUATIONS, 0, true],
  ['formulas', { mode: 'param1', params1: { strokes: 6 } }, 'student', SUMS, 6, false],
  ['leveldrill', paper('级别鉴定', 1), 'teacher', '影像笔数 是否滚动 停留时长', 10, false],
  ['leveldrill', paper('级别鉴定', 1), 'student', SUMS, 0, false],
  ['expertdrill', paper('能手专项', 8, 'frac-plus'), 'student', SUMS, 15, false],
  ['expertdrill', paper('能手专项', 8, 'expertDivis'), 'student', EQUATIONS, 15, 'expertDivis'],
])('offers what fits the questions: %s %j', (mode, settings, role, labels, strokes, written) => {
  const shown = panel(mode, settings, role)
  expect(shown.labels('看心算')).toEqual(labels.split(' '))
  expect(shown.rules().mostStrokes).toBe(strokes)
  expect(isColumnRow(shown.open)).toBe(written)
})

// With one stroke at a time, the free drill keeps just 无 and 数字. The graded paper is restricted
// like that from the start, and has no 一脑双算 either.
it('shows two streams and distractions only where single numbers can be flashed', () => {
  const all = ['无', '数字', '屏障', '内放', '外放', '滚动']
  const free = panel('plminusV2', plminus())
  expect(free.offered('闪电算', '干扰模式')).toEqual(all)
  free.set('闪电算', '影像笔数', 1)
  expect(free.offered('闪电算', '干扰模式')).toEqual(['无', '数字'])

  const level = panel('leveldrillV2', paper('级别鉴定', '3'))
  expect(level.labels('闪电算')).not.toContain('一脑双算')
  expect(level.offered('闪电算', '干扰模式')).toEqual(['无', '数字'])
})

// In `settopic` ten rows may still stand still, while eleven must scroll. `plminusV2` keeps the
// choice even with eleven, and 马拉松 has no standing form there.
it('lets no long sum stand still', () => {
  const directions = (rows: number) => panel('settopic', sums(rows)).offered('看心算', '滚动方向')
  expect(directions(10)).toEqual(['竖', '横', '无'])
  expect(directions(11)).toEqual(['竖', '横'])
  expect(panel('plminusV2', plminus(11)).offered('看心算', '滚动方向')).toContain('无')
  expect(panel('plminusV2', plminus()).offered('马拉松', '算式类型')).toEqual(['竖', '横'])
})

type Step = [mode: DisplayModes['mode'], field: string, value: unknown]
// The later step wins and the earlier setting gives way. Choosing 3 strokes after standing still
// brings back the column, whereas choosing the row after 3 strokes sets them to 0. Two streams
// turn the barrier into plain numbers, and the image of the process excludes both strokes and
// rolling. The 20 seconds of the last case are cut to 10.
it.each<[Step[], keyof DisplayModes, object]>([
  [
    [
      ['看心算', '滚动方向', 'default'],
      ['看心算', '影像笔数', 3],
    ],
    'watchHeartCal',
    { rollupdirect: 'column', imagestrokes: 3 },
  ],
  [
    [
      ['看心算', '影像笔数', 3],
      ['看心算', '滚动方向', 'row'],
    ],
    'watchHeartCal',
    { rollupdirect: 'row', imagestrokes: 0 },
  ],
  [
    [
      ['马拉松', '影像笔数', 2],
      ['马拉松', '算式类型', 'row'],
    ],
    'marathon',
    { imagestrokes: 0 },
  ],
  [
    [
      ['闪电算', '干扰模式', 'barrier'],
      ['闪电算', '一脑双算', true],
    ],
    'lightningCal',
    { twins: true, disturb: 'number' },
  ],
  [
    [
      ['闪电算', '干扰模式', 'none'],
      ['闪电算', '影像笔数', 1],
    ],
    'lightningCal',
    { twins: false, disturb: 'none', imagestrokes: 1 },
  ],
  [
    [
      ['闪电算', '影像笔数', 3],
      ['闪电算', '过程影像', true],
    ],
    'lightningCal',
    { imagestrokes: 0, disturb: 'none', showImage: true },
  ],
  [
    [
      ['闪电算', '过程影像', true],
      ['闪电算', '干扰模式', 'roll'],
      ['闪电算', '滚动时长', 20],
    ],
    'lightningCal',
    { showImage: false, rollupduration: 10 },
  ],
])('keeps a mode free of contradictions: %j', (steps, record, expected) => {
  // Five numbers per sum, so the 3 strokes used in the steps stay within the limit.
  const { modes, set } = panel('plminusV2', plminus())
  for (const step of steps) set(...step)
  expect(modes[record]).toMatchObject(expected)
})

// Turning on the image hides the question for a teacher, but leaves it visible for a student.
it.each([
  ['student', false],
  ['teacher', true],
] as const)(
  'shows the beads of a %s’s listening beside a hidden question: %s',
  (role, isHidden) => {
    const { modes, set } = panel('formulasV2', { index: 0, strokes: 2 }, role)
    set('听心算', '过程影像', true)
    expect(modes.listenHeartCal.isHideQuestion).toBe(isHidden)
  },
)

// Values are written straight into the records, past `changeDisplay`, as a saved task might bring
// them. `settleDisplay` must then correct each mode and not just the chosen one. Sums of three
// numbers cut the 4 strokes to 3, the stay of 12 falls to 10, and the duration of 0 rises to 0.1.
it('brings all modes within their limits, also what is hidden', () => {
  const { modes, rules } = panel('plminusV2', plminus(3))
  modes.watchHeartCal.imagestrokes = 4
  modes.lightningCal.stayduration = 12
  Object.assign(modes.marathon, { rollupdirect: 'row', imagestrokes: 4 })
  modes.listenHeartCal.duration = 0
  settleDisplay(modes, rules())
  expect(modes).toMatchObject({
    watchHeartCal: { imagestrokes: 3 },
    lightningCal: { stayduration: 10, imagestrokes: 0 },
    marathon: { imagestrokes: 3 },
    listenHeartCal: { duration: 0.1 },
  })
})

it('keeps mode and times when another kind is chosen', () => {
  const drill = openDrill(plminusV2, 'student')
  // Read through a function, so that the check after `chooseKind` sees the current record even if
  // `display` was replaced.
  const watch = () => drill.display?.watchHeartCal
  setField(drill, '2位', 5)
  Object.assign(drill.display ?? {}, { mode: '看心算' })
  Object.assign(watch() ?? {}, { imagestrokes: 5, rollupduration: 9 })
  // The new kind has shorter sums, so the 5 strokes shrink to 2, while the mode and the duration
  // of 9 do not depend on the questions and stay.
  drill.chooseKind('均匀题型')
  expect(drill.display?.mode).toBe('看心算')
  expect(watch()).toMatchObject({ imagestrokes: 2, rollupduration: 9 })
})
