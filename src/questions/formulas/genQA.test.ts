/*
 * Makes single questions to check repeated digits, given row lengths and the refusals. Seeded
 * random numbers make the draws repeatable, which one test needs to compare the questions of two
 * targets.
 */
import { sum } from 'es-toolkit'
import { beforeEach, expect, it } from 'vitest'
import { seedRandom } from '@/testing/seedRandom'
import { formulasConfig } from './limitedRules'
import { genQA } from './genQA'
import { singleRow } from './singleRow'

beforeEach(() => seedRandom())

const target = { order: 0, formulasTestId: 4, digits: 3, strokes: 4, sameNum: 1 }

it('repeats one digit in every row', () => {
  const made = genQA(target)
  expect(made.questions).toHaveLength(4)
  for (const row of made.questions) expect(String(row)).toMatch(/^-?(\d)\1\1$/)
  expect(made.sum).toBe(sum(made.questions))
})

it('does not repeat digits in rows of given lengths', () => {
  // Lengths in param2 switch off the repeating, whatever digits says.
  for (const digits of [0, 3]) {
    const { questions } = genQA({ ...target, digits, param2: [1, 2, 2] })
    expect(questions.map((row) => String(Math.abs(row)).length).sort()).toEqual([1, 2, 2])
  }
})

// In order 0 "-6=-10+4" has index 29. Place 30 is greater and becomes 29 - 1 = 28, the formula for
// -4; place 29, the one for -5, is not greater and stays.
it.each([
  [30, 28],
  [29, 29],
])(
  'repeats digits for formulas up to -5, later ones make way for -4: %i',
  (formulasTestId, place) => {
    // The question of the formula that stands in is the same, draw for draw.
    const repeated = genQA({ ...target, formulasTestId, digits: 1, strokes: 6 })
    seedRandom()
    const plain = genQA({
      ...target,
      formulasTestId: place,
      digits: 1,
      strokes: 6,
      sameNum: 0,
    })
    expect(repeated).toEqual(plain)
  },
)

it('makes a single row of any digits', () => {
  const { questions, sum } = genQA({ ...target, strokes: 1, sameNum: 0 })
  expect(questions).toEqual([sum])
  expect(String(sum)).toMatch(/^[2-8]{2}[1-9]$/)
})

// With sameNum 1, three digits are one digit written three times. A single row of them is
// therefore asked for as a one-digit row, which is refused.
it.each([
  ['预检程序提示：口数不能为0', { strokes: 0 }],
  ['预检程序提示：在参数1 或者使用同位下，用1位出题至少要有2口', { strokes: 1 }],
  ['没有指定参数', { digits: 0 }],
])('refuses what no question can be like: %s', (reason, change) => {
  expect(() => genQA({ ...target, ...change })).toThrow(reason)
})

it('refuses more with the first rules', () => {
  // Places count from 1, indexes from 0.
  const place = formulasConfig.findIndex(({ name }) => name === '6~9的分解') + 1
  expect(() => singleRow(place, 1)).toThrow('预检程序提示：在参数1下，不能用1位出题')
  expect(() => singleRow(place, 2)).toThrow('用2位出题至少要有3口')
  expect(singleRow(place, 4)).toBeGreaterThan(1000)
})
