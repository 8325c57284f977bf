/*
 * Takes the settings of a formula exercise through to finished questions, for a user supplied by
 * signIn. The user's stored order decides the defaults and the groups on offer. The question tests
 * carry an order of their own, so the user whom beforeEach signs in has no effect on them.
 */
import { sum } from 'es-toolkit'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { seedRandom } from '@/testing/seedRandom'
import type { AppStore } from '@/utils/host'
import { genFormulas, getFormulas, getFormulasOrder, initFormulasParams } from './formulaExercise'
import { hostWith } from '@/testing/hostWith'

function signIn(userInfo?: AppStore['userInfo']) {
  hostWith({ userInfo })
}
beforeEach(() => {
  seedRandom()
  signIn({ userInfo: { action_order: '3' } })
})

it("starts from the user's own teaching order", () => {
  expect(initFormulasParams().order).toBe(2)
  expect(getFormulas()[1].name).toBe('满五加')
  expect(getFormulas().at(-1)).toEqual({
    name: '综合口诀',
    children: getFormulas(2)
      .slice(0, -1)
      .map(({ name }) => name),
  })
})

// Less 1, these give NaN, -1, 8 and 0.5. None is an index of the eight orders, so each falls back
// to 0 with a warning.
it.each([
  undefined,
  {},
  ...[0, 9, 1.5, 'x'].map((action_order) => ({ userInfo: { action_order } })),
])('takes the first order where the user has none: %o', (userInfo) => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  signIn(userInfo)
  expect(getFormulasOrder()).toBe(0)
  expect(warn).toHaveBeenCalledWith('无法获取口诀下标，默认使用0, 错误', expect.anything())
})

describe('formula questions', () => {
  const params = {
    ...initParams(),
    formulasGroup: '5的组合',
    formulasSelected: ['+1=+5-4'],
    params1: { digits: 2, strokes: 5 },
  }
  // Runs while the tests are collected, before any beforeEach, so it signs in by itself; the order
  // in params is then 0.
  function initParams() {
    signIn({ userInfo: { action_order: 1 } })
    return initFormulasParams()
  }

  it('are signed rows with their sum', () => {
    const { questions, answers } = genFormulas(params, 4)
    expect(questions.map((rows) => rows.length)).toEqual([5, 5, 5, 5])
    expect(answers).toEqual(questions.map((rows) => String(sum(rows.map(Number)))))
  })

  it('have rows of the lengths that are counted', () => {
    const mixed = { ...params, mode: 'param2' as const }
    const { questions } = genFormulas({ ...mixed, params2: { digit1: 2, digit3: 1, digit7: 5 } }, 3)
    // Rows of seven digits aren't counted, so 2 + 1 rows remain.
    for (const rows of questions) {
      expect(rows.map((row) => row.replace('-', '').length).sort()).toEqual([1, 1, 3])
    }
    // Without any length left the target has 0 strokes, which genQA refuses.
    expect(() => genFormulas({ ...mixed, params2: { digit7: 5 } }, 1)).toThrow(
      '预检程序提示：口数不能为0',
    )
  })

  it('come from whole groups too', () => {
    const all = { ...params, formulasGroup: '综合口诀', formulasSelected: ['直加直减', '100退90'] }
    expect(genFormulas(all, 5).answers).toHaveLength(5)
  })

  // The group is checked before the selection, so the first case, wrong in both, is told of the
  // group.
  it.each([
    ['找不到口诀类型', { formulasGroup: '满五加', formulasSelected: [] }],
    ['请选择子口诀', { formulasSelected: [] }],
    ['口诀分组不存在', { formulasGroup: '综合口诀', formulasSelected: ['满五加'] }],
    ['找不到DeepOrder', { formulasSelected: ['加1下9'] }],
  ])('are refused: %s', (reason, change) => {
    // A count of 0 shows that the settings are refused before any question is drawn.
    expect(() => genFormulas({ ...params, ...change }, 0)).toThrow(reason)
  })
})
