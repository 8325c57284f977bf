/*
 * Draws questions from the engine and works their rows again digit by digit, so that the sums,
 * signs and formulas it reports can be checked without its own counters. `drawn` makes a question
 * and holds the general checks, while `work` replays rows against whatever list of rules it is
 * given. The other cases cover the spread of digits, rare questions, row lengths, giving up and
 * the mode that chooses signs first. The draws are random, so seedRandom runs before every test.
 */
import { range, sum } from 'es-toolkit'
import { beforeEach, describe, expect, it } from 'vitest'
import { seedRandom } from '@/testing/seedRandom'
import { formulasOrder, rulesOf } from './teachingOrders'
import { NewFormulas, type StrokeData } from './newFormulas'
import type { FormulasRule } from './rules'

beforeEach(() => seedRandom())

/**
 * `above` is empty without a higher rod, so a rule with preNumbers can't match there. `change` is
 * signed, which lets p and n be searched as one list.
 */
const performs = (rule: FormulasRule, rod: number, change: number, above: string) =>
  (!rule.preNumbers || String(rule.preNumbers[0]) === above) &&
  rule.inputF.some(({ d, p, n }) => d === rod && [...p, ...n].includes(change))

/** Works the rows rod by rod, as a child does, and tells what each move was made with. */
function work(rows: readonly StrokeData[], usable: readonly FormulasRule[]) {
  const used: (readonly FormulasRule[])[] = []
  let total = 0
  for (const { num } of rows) {
    const digits = String(Math.abs(num))
    for (const [index, digit] of [...digits].entries()) {
      const place = digits.length - 1 - index
      const shown = String(total).padStart(place + 1, '0')
      const rod = Number(shown.at(-place - 1))
      const above = shown.at(-place - 2) ?? ''
      const change = Number(digit) * Math.sign(num)
      // The total grows before the next digit is read, because lower rods must see what higher
      // ones left: in 47 + 25 the tens give 67, and the 5 then meets a 7 with a 6 above it.
      total += change * 10 ** place
      // A move that no usable rule makes still adds an empty list, by which `drawn` notices it.
      // Zeros move nothing and are left out.
      if (change) used.push(usable.filter((rule) => performs(rule, rod, change, above)))
    }
  }
  return { total, used }
}

const everyRule = range(formulasOrder.length).flatMap((order) =>
  rulesOf(order).map(({ name }, index) => [order, index + 1, name] as const),
)

/** Draws a question and works it. */
function drawn(order: number, place: number, param: ConstructorParameters<typeof NewFormulas>[2]) {
  const engine = new NewFormulas(order, place, param)
  const { lesson, strokeSettings } = engine
  engine.getQA()
  const rows = engine.strokeResult
  const hint = `order ${order}, place ${place}: ${rows.map(({ num }) => num).join(' ')}`

  const lengths = rows.map(({ num }) => String(Math.abs(num)).length)
  // A question that was given up has no rows and fails here, before rows[0] is read.
  expect(lengths, hint).toEqual(strokeSettings.map(({ digitsQuantity }) => digitsQuantity))
  const areSigned = rows.every(({ num, symb, result }) => Math.sign(num) === symb && result >= 0)
  expect(areSigned && rows[0].symb, hint).toBe(1)

  const { total, used } = work(rows, lesson.availableFormulasSequence)
  expect(total, hint).toBe(engine.result)
  expect(total, hint).toBeGreaterThan(0)
  const isPractised = used.some((rules) => rules.includes(lesson.mainFormulas))
  expect(isPractised, hint).toBe(true)
  // Formulas over two rods lend their moves to rods where they don't apply.
  const isTaught = place > 37 || used.every((rules) => rules.length > 0)
  expect(isTaught, hint).toBe(true)
  // Flattening drops the moves that match no excluded formula, so anything left is a forbidden
  // move.
  expect(work(rows, lesson.mainFormulas.excludedFormulas ?? []).used.flat(), hint).toEqual([])
  return { engine, rows }
}

it('makes right sums for every formula of every order, with what was taught before it', () => {
  for (const [order, place] of everyRule) drawn(order, place, { type: 1, strokes: 5, digits: 2 })
})

it('keeps clear of excluded formulas without losing attempts to them', () => {
  const digits = Array<number>(10).fill(0)
  for (const place of range(8, 38)) {
    const { engine, rows } = drawn(0, place, { type: 1, strokes: 50, digits: 10 })
    expect(engine.regenerateCount).toBeLessThan(10)
    for (const { num } of rows) for (const digit of String(Math.abs(num))) digits[+digit] += 1
  }
  const [zeros, ...others] = digits.map((times) => times / sum(digits))
  expect(zeros).toBeLessThan(0.05)
  expect(Math.min(...others)).toBeGreaterThan(0.05)
})

// With type 3 the engine reckons two digits a row, so the ten rows for place 38 count as 20 and
// the formula must at first be used twice. One use is enough only after 500 lost attempts, if the
// formula depends on the higher rod.
it.each([
  ['a first row in which nines leave nothing to add', 4, [10, 10]],
  ['a 0 from which the second row borrows', 44, [3, 3]],
  ['40 that is passed only once', 38, Array<number>(10).fill(1)],
  ['100 that is reached late', 45, Array<number>(15).fill(1)],
])('finds the few questions that need %s', (_, place, param2) => {
  drawn(0, place, { type: 3, param2 })
})

describe('the rows of a question', () => {
  const lengths = (param: ConstructorParameters<typeof NewFormulas>[2]) =>
    new NewFormulas(0, 3, param).strokeSettings.map(({ digitsQuantity }) => digitsQuantity)

  it('are mixed, but the longest does not come last', () => {
    const drawn = range(50).map(() => lengths({ type: 3, param2: [10, 2, 2] }).join())
    // The 10 is put back before one of the two 2s, at index 0 or 1, and 50 draws are ample to see
    // both.
    expect(new Set(drawn)).toEqual(new Set(['10,2,2', '2,10,2']))
    expect(lengths({ type: 3, param2: [5] })).toEqual([5])
    expect(lengths({ type: 2, param2: [1, 0, 1] })).toEqual([3, 1])
  })

  it.each([
    ['没有指定参数', { type: 1, strokes: 0, digits: 2 }],
    ['没有指定参数', { type: 3, param2: [] }],
    ['参数2错误', { type: 2, param2: [0, 0] }],
  ] as const)('must be given: %s', (reason, param) => {
    expect(() => lengths(param)).toThrow(reason)
  })

  it('use the formula early, in long questions twice', () => {
    const engine = new NewFormulas(0, 4, { type: 1, strokes: 50, digits: 2 })
    engine.getQA()
    // Fifty rows set the target to 1, which must be exceeded. An attempt that has not done so by
    // row 16 is lost, hence the slice.
    const early = work(engine.strokeResult.slice(0, 16), [engine.lesson.mainFormulas]).used
    expect(early.flat().length).toBeGreaterThan(1)
  })
})

it('gives up without rows', () => {
  // 20 at most: nothing can borrow from 100.
  const engine = new NewFormulas(0, 45, { type: 1, strokes: 2, digits: 1 })
  engine.getQA()
  expect(engine).toMatchObject({ strokeResult: [], result: 0, regenerateCount: 5000 })
  // This deadline has passed when the loop first checks it, so no attempt is made; the 0 also
  // shows that the count of 5000 was reset.
  engine.getQA(performance.now())
  expect(engine).toMatchObject({ strokeResult: [], regenerateCount: 0 })
})

describe('with the signs first', () => {
  const draw = (place: number, param2: number[], minus: number) => {
    const engine = new NewFormulas(0, place, { type: 2, param2 }, false, -1, minus)
    engine.getQA()
    return engine
  }

  it('subtracts rows apart from each other, and draws none that looks monotonous', () => {
    for (const minus of [0, 1, 3]) {
      const rows = range(30).flatMap(() => {
        const { strokeResult } = draw(45, [2, 4, 4], minus)
        const taken = strokeResult.map(({ symb }) => (symb < 0 ? '-' : '+')).join('')
        expect(taken).toMatch(/^\+[+-]{9}$/)
        expect(taken).not.toContain('--')
        // The first row may look monotonous, so it is not checked. One-digit rows may too, but
        // they match neither pattern below.
        return strokeResult.slice(1)
      })
      for (const { num } of rows) expect(String(Math.abs(num))).not.toMatch(/^(\d)\1+$|^(\d)\d\2$/)
    }
  })

  // Twenty monotonous draws for one row lose the attempt, so the count runs up to its limit.
  it('ends where every row would look monotonous', () => {
    // 33 allows only +11 with the lower beads.
    expect(draw(1, [0, 30], 0)).toMatchObject({ strokeResult: [], regenerateCount: 5000 })
  })
})
