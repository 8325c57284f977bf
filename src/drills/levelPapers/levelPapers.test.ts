/*
 * Checks the level drills by making real papers and counting their questions by kind, and checks
 * the rules for combining kinds. Levels and kinds are set through the settings helpers, since the
 * form has no fields for them.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { LevelDrillParams } from '@/questions/levels/levelPapers'
import { makeExercise } from '@/questions/makeExercise'
import type { SavedExercise } from '@/questions/savedExercise'
import { toast } from '@/utils/toast'
import type { DrillOf } from '../drill'
import { openDrill } from '../openDrill'
import { chooseLevel, toggleKind } from './settings'
import { expertIdentify, expertSpecial, levelIdentify, levelIdentifySecond, levelSpecial } from '.'

vi.mock('@/utils/toast')
// Also forgets earlier calls, on which the test for exactly one warning depends.
beforeEach(() => vi.mocked(toast).mockReset())

/**
 * The level must be chosen before the kinds, because choosing a level empties them.
 */
const open = (drill: DrillOf<LevelDrillParams>, level: number, ...kinds: string[]) => {
  const form = openDrill(drill, 'student')
  chooseLevel(form.settings, level)
  for (const kind of kinds) toggleKind(form.settings, kind)
  return form
}

/** How many sums, products and quotients a paper has, in this order. */
function kindsIn(questions: readonly string[][]) {
  // Each question becomes one sign: the first x or ÷ in its rows, or + if it has neither. The
  // pattern below then requires sums first, products next and quotients last.
  const signs = questions.map((rows) => /[x÷]/.exec(rows.join(' '))?.[0] ?? '+').join('')
  expect(signs).toMatch(/^\+*x*÷*$/)
  // Splitting gives one part more than there are signs: '++x' split at '+' has three parts, so two
  // sums.
  return ['+', 'x', '÷'].map((sign) => signs.split(sign).length - 1)
}

// Two chosen kinds share the 15 questions: 8 products and 7 quotients. The products come first
// although the quotients were ticked first, while `spacial` keeps the order of ticking.
it.each([
  [levelIdentify, 10, [], [30, 0, 0], '级别出题 · 级别鉴定 · 10级 · 看珠算'],
  [levelIdentify, 6, [], [20, 40, 0], '级别出题 · 级别鉴定 · 6级 · 看珠算'],
  [levelIdentifySecond, 1, [], [10, 10, 10], '级别出题 · 级别鉴定 · 1级 · 看珠算'],
  [expertIdentify, 6, [], [10, 15, 13], '能手出题 · 能手鉴定 · 6级 · 看珠算'],
  [levelSpecial, 5, ['divis', 'multi'], [0, 8, 7], '级别出题 · 级别专项 · 5级 · 看珠算'],
  [expertSpecial, 8, ['plmin', 'plus'], [15, 0, 0], '能手出题 · 能手专项 · 8级 · 看珠算'],
  [expertSpecial, 6, ['divis'], [0, 0, 15], '能手出题 · 能手专项 · 6级 · 看珠算'],
])('makes the paper: %#', async (drill, level, kinds, counts, title) => {
  const form = open(drill, level, ...kinds)
  const made = await makeExercise(form.getConfigData() as SavedExercise)
  expect(made.title).toBe(title)
  expect(kindsIn(made.qa.questions)).toEqual(counts)
  expect(form.settings.spacial).toEqual(kinds)
})

it('combines no sums with products, and begins each level without kinds', () => {
  const form = open(levelSpecial, 5, 'plus', 'plmin')
  expect(form.settings.spacial).toEqual(['plus', 'plmin'])
  // A product replaces both kinds of sums, whereas 'divis' is added beside it. Toggling 'multi'
  // again then leaves 'divis' alone.
  toggleKind(form.settings, 'multi')
  expect(form.settings.spacial).toEqual(['multi'])
  toggleKind(form.settings, 'divis')
  toggleKind(form.settings, 'multi')
  expect(form.settings.spacial).toEqual(['divis'])
  expect(form.getConfigData()).toMatchObject({ isColumnRow: 'divis' })

  // Choosing the same level again empties the kinds as well, so no record is made and the warning
  // appears for the first time.
  chooseLevel(form.settings, 5)
  expect(form.getConfigData()).toBeUndefined()
  expect(toast).toHaveBeenCalledExactlyOnceWith('warning', '需要选择附加项才能开始')
})
