/*
 * Checks questions from Plmin and genPlmin, whose row lengths leave out the decimals. Signed rows
 * are added up again one by one to confirm the answer and that no step falls below 0. The tables
 * then cover the row patterns of the modes and the messages for settings that are refused.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { seedRandom } from '@/testing/seedRandom'
import { decimal } from '@/utils/decimal'
import { genPlmin, Plmin } from './plmin'
import type { PlminCfg } from './plminCfg'

beforeEach(() => seedRandom())

const minusOf = (rows: readonly string[]) => rows.filter((row) => row.startsWith('-')).length

describe('signed rows with decimals', () => {
  const cfg: PlminCfg = { mode: 'plmin', digits: { digit1: 4, digit3: 6 }, frac: { mode: '2' } }

  it('keep their decimals, never lead below 0 and add up exactly', () => {
    const { questions, answers } = genPlmin(cfg, 300)
    questions.forEach((question, index) => {
      let result = decimal(0)
      for (const row of question) {
        expect(row).toMatch(/^-?\d+\.\d\d$/)
        result = result.plus(row)
        expect(result.isNegative()).toBe(false)
      }
      expect(answers[index]).toBe(result.toString())
      // Ten rows have a quota of 3, but a row is subtracted only where the sum covers it, so a
      // question may fall short.
      expect(minusOf(question)).toBeLessThanOrEqual(3)
      // Each length has a row among the first two.
      const lengths = question.slice(0, 2).map((row) => row.replace('-', '').length)
      // The first pass takes one row of each length: "d.dd" has 4 characters and "ddd.dd" has 6.
      expect(lengths.sort()).toEqual([4, 6])
    })
    const full = questions.filter((question) => minusOf(question) === 3)
    expect(full.length).toBeGreaterThan(200)
  })

  // Two rows have a quota of 1, and the first is never subtracted. The chance for the last is then
  // 1 / 1, and a row above the sum is drawn again within it.
  it('end in a number small enough to be subtracted', () => {
    const { questions } = genPlmin({ ...cfg, digits: { digit2: 2 } }, 100)
    expect(questions.every(([, last]) => last.startsWith('-'))).toBe(true)
  })
})

// An `fdigits` row comes on top of the three. Whole signed rows come from the engine, which must
// subtract exactly round(0.9) = 1 of them.
it.each<[string, Partial<PlminCfg>, RegExp]>([
  ['whole', { mode: 'plmin' }, /^(?=[^-]+-[^-]+$)\d\d( -?\d\d){2}$/],
  ['added', { mode: 'plus', frac: { mode: '1' } }, /^([1-9]{2}\.[1-9] ?){3}$/],
  ['after a first row', { mode: 'plus', fdigits: 4 }, /^[1-9]{4}( [1-9]{2}){3}$/],
  ['subtracted', { mode: 'minus', fdigits: 4 }, /^\d{2,4}( -[1-9]{2}){3}$/],
  ['mixed', { mode: 'com', frac: { mode: '1' } }, /^\d\d\.\d( -?\d+\.\d){2}$/],
  [
    'partly fractions',
    { mode: 'com', frac: { mode: '2', digits: { digit1: 1 } } },
    /(^| )-?0\.[1-9]( |$)/,
  ],
])('makes three rows: %s', (_, cfg, rows) => {
  const { questions } = genPlmin({ mode: 'plus', digits: { digit2: 3 }, ...cfg }, 50)
  for (const question of questions) expect(question.join(' ')).toMatch(rows)
})

it.each<[string, Partial<PlminCfg>]>([
  ['cfg.digits不存在', { digits: undefined }],
  ['参数2错误', { digits: {} }],
  ['mode不正确', { mode: 'else' as never }],
  ['首笔位数不够大，请把首笔调大', { mode: 'minus', fdigits: 1 }],
])('refuses with "%s"', (text, cfg) => {
  expect(() => Plmin({ mode: 'plmin', digits: { digit2: 2 }, ...cfg })).toThrow(text)
})
