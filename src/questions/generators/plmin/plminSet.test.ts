/*
 * Holds both generators to the same rules: exact sums, the row lengths asked for, the signs of
 * each mode and the same refusals. Sums are recomputed in whole hundredths with BigInt, so the
 * check itself cannot round. Later tests cover what differs: NewPlmin takes signed rows from the
 * bead formula engine and spreads digits evenly over a call, while New2022Plmin avoids patterns
 * between neighbouring rows.
 */
import { countBy, zip } from 'es-toolkit'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { seedRandom } from '@/testing/seedRandom'
import { New2022Plmin } from './new2022Plmin'
import { NewPlmin } from './newPlmin'
import type { PlminCfg } from './plminCfg'

beforeEach(() => seedRandom())

/** Whole hundredths, so that sums need no rounding. */
function cents(row: string): bigint {
  // The sign stays in the text until the parts are joined, so "-0.5" becomes "-050" and then -50;
  // a whole part read as a number by itself would lose it.
  const [whole, fraction = ''] = row.split('.')
  return BigInt(whole + fraction.padEnd(2, '0'))
}

const signsOf = (rows: readonly string[]) =>
  rows.map((row) => (row.startsWith('-') ? '-' : '+')).join('')

const GIVEN_UP = '出题失败超过次数限制'
/**
 * Answers carry no needless zeros: 12.5 and 0 pass, 12.50 and 12. do not.
 */
const PLAIN = /^(0|[1-9]\d*)(\.\d*[1-9])?$/
/**
 * Signed rows start with an added one and never have two subtractions in a row.
 */
const kinds = { plus: /^\++$/, plmin: /^\+(?!.*--)/, minus: /^\+-+$/ }
const shapes = [
  { digit1: 3 },
  { digit1: 4, digit2: 4 },
  { digit2: 5, digit3: 5 },
  { digit4: 3, digit6: 3, digit8: 9 },
  { digit3: 12, digit12: 1 },
]

describe.each([NewPlmin, New2022Plmin])('%o', (generate) => {
  it.each([
    ['plus', 0],
    ['plus', 2],
    ['plmin', 0],
    ['plmin', 2],
    ['minus', 0],
    ['minus', 2],
  ] as const)('makes exact sums of the rows asked for: %s, %i decimals', (mode, places) => {
    // The greatest total among the shapes, 12 * 999 + 999999999999, has 13 digits, so a first
    // number of 14 can hold them all.
    const fdigits = mode === 'minus' ? 14 : 0
    for (const digits of shapes) {
      const cfg = { mode, digits, fdigits, frac: { mode: String(places) } }
      const { questions, answers } = generate(cfg, 50)
      expect(answers).toHaveLength(50)
      for (const [question, answer] of zip(questions, answers)) {
        let result = 0n
        for (const row of question) expect((result += cents(row))).toBeGreaterThanOrEqual(0n)
        expect(cents(answer)).toBe(result)
        expect(answer).toMatch(PLAIN)
        expect(signsOf(question)).toMatch(kinds[mode])

        // Here the lengths count the decimals. "34" without decimals becomes 3400, and 4 + 0 - 2
        // gives digit2; "0.34" becomes 34, and 2 + 2 - 2 gives digit2 as well.
        const lengths = question
          .slice(mode === 'minus' ? 1 : 0)
          .map((row) => `digit${String(cents(row)).replace('-', '').length + places - 2}`)
        expect(countBy(lengths, (length) => length)).toEqual(digits)
      }
    }
  })

  it('mixes both kinds in turn', () => {
    const { questions } = generate({ mode: 'com', digits: { digit2: 10 } }, 5)
    const signs = questions.map((question) => signsOf(question).includes('-'))
    // The younger generator draws its signs; ten rows without "-" are rare.
    expect(signs).toEqual([false, true, false, true, false])
  })

  it('puts a first row before the others', () => {
    // `fdigits` counts the decimal too, so 4 means three digits before the point, and the row is
    // added to the three asked for.
    const cfg: PlminCfg = { mode: 'plmin', digits: { digit1: 3 }, fdigits: 4, frac: { mode: '1' } }
    const { questions } = generate(cfg, 20)
    for (const question of questions) {
      expect(question[0]).toMatch(/^[1-9]{3}\.[1-9]$/)
      expect(question).toHaveLength(4)
    }
  })

  it('refuses what makes no question', () => {
    const refusal = (cfg: Partial<PlminCfg>) => () =>
      generate({ mode: 'plus', digits: { digit2: 2 }, ...cfg }, 1)
    expect(refusal({ mode: 'minus', fdigits: 1 })).toThrow('首笔位数不够大，请把首笔调大')
    expect(refusal({ digits: { digit2: 0 } })).toThrow('参数2错误')
    expect(refusal({ mode: 'else' as never })).toThrow('mode不正确')
    // Absent `digits` give an empty set and no error, whereas Plmin throws for them.
    expect(refusal({ digits: undefined })()).toEqual({ questions: [], answers: [] })
  })
})

// A result of 0 is allowed when rows are taken from a first number; engineRows, by contrast, wants
// results above 0 in questions of fewer than 30 rows.
it('takes the last from the first down to nothing', () => {
  vi.spyOn(Math, 'random').mockReturnValue(0.999)
  const cfg: PlminCfg = { mode: 'minus', digits: { digit1: 1 }, fdigits: 1 }
  expect(NewPlmin(cfg, 1)).toEqual({ questions: [['9', '-9']], answers: ['0'] })
})

describe('questions from bead formulas', () => {
  const draw = (cfg: Partial<PlminCfg>, count = 1) => NewPlmin({ mode: 'plmin', ...cfg }, count)

  // The share is 3 in 10, rounded: 25 rows give 7.5 and so 8. The table stops at 29 because from
  // 30 rows on engineRows no longer insists on the exact count.
  it.each([
    [1, 0],
    [2, 1],
    [5, 2],
    [10, 3],
    [25, 8],
    [29, 9],
  ])('of %i rows subtract %i', (rows, minus) => {
    const { questions, answers } = draw({ digits: { digit2: rows } }, 20)
    for (const question of questions) {
      expect(signsOf(question).replaceAll('+', '')).toHaveLength(minus)
    }
    expect(answers).not.toContain('0')
  })

  // With this limit each running result stays from 1 to 4, checked after every row and not just at
  // the end.
  it('use only the formulas allowed', () => {
    const { questions } = draw({ digits: { digit1: 5 }, formulasIndex: 1 }, 50)
    for (const question of questions) {
      let result = 0
      for (const row of question) {
        result += Number(row)
        expect([1, 2, 3, 4]).toContain(result)
      }
    }
  })

  // At 80 rows the engine's result is taken as soon as it has rows, whatever their signs.
  it('are found for long columns too', () => {
    expect(draw({ digits: { digit1: 40, digit10: 40 } }).questions[0]).toHaveLength(80)
  })

  it('end with a sentence when there are none', () => {
    // Of four rows two can be subtracted.
    expect(() => draw({ digits: { digit1: 4 }, minusStrokes: 3 })).toThrow(GIVEN_UP)

    // Each reading of the clock moves it on by 100, so the search runs out of time without real
    // waiting, and the bound allows 24 readings at most.
    let now = 0
    vi.spyOn(performance, 'now').mockImplementation(() => (now += 100))
    expect(() => draw({ digits: { digit1: 9999 } })).toThrow(GIVEN_UP)
    expect(now).toBeLessThan(2500)
  })
})

describe('digits', () => {
  it('come equally often in one call, and never 0', () => {
    const { questions } = NewPlmin({ mode: 'plus', digits: { digit1: 1, digit5: 2, digit7: 1 } }, 9)
    const drawn = questions.flat().join('')
    // The counter is shared by the whole call, so the first nine digits are 1 to 9 once each, even
    // across rows.
    expect(drawn.slice(0, 9).split('').sort().join('')).toBe('123456789')
    // A question has 1 + 2 * 5 + 7 = 18 digits, so nine questions have 162, which is 18 for each
    // of nine digits.
    expect(new Set(Object.values(countBy([...drawn], (digit) => digit)))).toEqual(new Set([18]))
  })

  it('of the younger generator form no pattern', () => {
    const cfg: PlminCfg = { mode: 'plus', digits: { digit1: 3, digit2: 3, digit3: 2, digit4: 2 } }
    const { questions } = New2022Plmin(cfg, 200)
    for (const question of questions) {
      // The rows left are taken in turn from the long end and the short end, until only those of
      // two digits remain.
      expect(question.map(({ length }) => length)).toEqual([4, 1, 4, 1, 3, 1, 3, 2, 2, 2])
      question.forEach((row, index) => {
        const above = question[index - 1] ?? ''
        expect([...row].some((digit, place) => digit === above[place])).toBe(false)
        if (index > 0) expect(new Set(row).size).toBe(row.length)
        // A first digit differs from those of the three rows above, so any four neighbours start
        // differently.
        const firsts = question.slice(index, index + 4).map(([first]) => first)
        expect(new Set(firsts).size).toBe(firsts.length)
      })
    }
  })

  // Only the first row may repeat a digit. A second row of 11 would need eleven different ones, so
  // it is refused before any drawing.
  it('are too few for two rows of more than ten', () => {
    const draw = (digit11: number) => New2022Plmin({ mode: 'plus', digits: { digit11 } }, 1)
    expect(draw(1).questions[0][0]).toHaveLength(11)
    expect(() => draw(2)).toThrow(GIVEN_UP)
  })
})
