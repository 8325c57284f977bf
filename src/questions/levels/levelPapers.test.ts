/*
 * Checks the papers that genQGroup draws: whole assessments, special training and refusals. The
 * sums are drawn at random, so the tests look at what holds for any draw, such as signs, row
 * counts and order. The paper helper asks for level 10 of the 2020 standard unless a test
 * overrides it.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { level as level2020 } from './levelsOf2020'
import { seedRandom } from '@/testing/seedRandom'
import { genQGroup, type LevelDrillParams } from './levelPapers'

beforeEach(() => seedRandom())

const standard = '珠心算等级鉴定(2020)'
const paper = (params: Partial<LevelDrillParams>, size?: number) =>
  genQGroup({ standard, mode: '级别鉴定', level: 10, ...params }, size)

const minusOf = (rows: readonly string[]) => rows.filter((row) => row.startsWith('-')).length

describe('an assessment', () => {
  it('adds three times, then adds and subtracts twice', () => {
    // The size of 5 has no effect, as an assessment takes the whole paper: 6 × (3 + 2) = 30
    // questions.
    const { questions, answers } = paper({}, 5)
    expect(questions.map(minusOf)).toEqual(Array(6).fill([0, 0, 0, 1, 1]).flat())
    for (const question of questions) expect(question.join(' ')).toMatch(/^\d( -?\d){3}$/)
    expect(answers).not.toContain('0')
  })

  it('holds all areas of a level and leaves the table as it was', () => {
    // The table is parsed once and its settings go straight to the generators, so a change to them
    // would reach every later paper.
    const table = structuredClone(level2020)
    const { questions } = paper({ level: 1 })
    expect(questions.map((question) => question[1][0].replace(/\d/, '+')).join('')).toMatch(
      /^([-+]{5}){4}x{20}÷{20}$/,
    )
    expect(level2020).toEqual(table)
  })

  it('of experts divides too', () => {
    const params = { standard: '新少儿能手鉴定', mode: '能手鉴定', level: 1 } as const
    const { questions } = paper(params)
    expect(questions).toHaveLength(47)
    expect(questions.slice(-21).every(([, divisor]) => divisor.startsWith('÷'))).toBe(true)
  })
})

describe('special training', () => {
  it('takes the kinds in their order and their areas in turn', () => {
    const spacial = ['plmin', 'plus']
    const { questions } = paper({ mode: '级别专项', level: 7, spacial })
    expect(spacial).toEqual(['plus', 'plmin'])
    // Two kinds share 15 questions: 7.5 rounds up to 8 each, and the cut at 15 drops the last
    // mixed sum.
    expect(questions.map((question) => minusOf(question) > 0)).toEqual([
      ...Array(8).fill(false),
      ...Array(7).fill(true),
    ])
    // Four areas of six rows, then two of five.
    expect(questions.map(({ length }) => length).join('')).toBe('666655666666556')
  })

  // Seven kinds get round(15 / 7) = 2 each, but "else" matches no area, which leaves 12. A share
  // is at least 1, so three kinds give 3 questions for a size of 2, and the cut makes them 2.
  it.each<[number, string[], number]>([
    [12, ['plus', 'plmin', 'frac-plus', 'frac-plmin', 'multi', 'frac-multi', 'else'], 15],
    [8, ['multi', 'divis'], 15],
    [15, ['multi', 'expertDivis'], 15],
    [2, ['plus', 'plmin', 'multi'], 2],
    [0, ['frac-divis'], 15],
    [0, ['plus'], 0],
    [0, [], 15],
  ])('has %i questions of the kinds %j where %i are asked for', (count, spacial, size) => {
    const experts = { standard: '新少儿能手鉴定', mode: '能手专项', level: 2 } as const
    expect(paper({ ...experts, spacial }, size).answers).toHaveLength(count)
  })
})

it('refuses what it does not know', () => {
  expect(() => paper({ standard: '新少儿等级鉴定' })).toThrow('未知训练标准')
  expect(() => paper({ level: 11 })).toThrow('找不到该等级')
  // Levels are compared strictly, so the text "3" does not find level 3.
  expect(() => paper({ level: '3' as never })).toThrow('找不到该等级')
  expect(paper({ mode: 'else' as never }).questions).toEqual([])
})
