/*
 * Checks the generators for single numbers and for runs of sums, `genBasicQa`, `genDbzQa` and
 * `genDsjjQa`. The one-digit draws share a list that outlives each call, so the steps within that
 * test depend on their order.
 */
import { difference, uniq } from 'es-toolkit'
import { beforeEach, describe, expect, it } from 'vitest'
import { seedRandom } from '@/testing/seedRandom'
import { genBasicQa } from './basic'
import { genDbzQa, genDsjjQa, type DbzOptions, type DsjjOptions } from './chains'

beforeEach(() => seedRandom())

describe('single numbers', () => {
  const draw = (min: unknown, max: unknown, count: number) =>
    genBasicQa({ min, max }, count).answers
  const nine = [...'123456789']

  it('of one digit all come before one returns, whatever the exercise', () => {
    // A longer number empties the list of digits given, so the count starts afresh whatever ran
    // before.
    draw(2, 3, 1)
    const five = draw(1, 1, 5)
    const four = draw('1', undefined, 4)
    expect([...five, ...four].sort()).toEqual(nine)
    expect(draw(1, 1, 9).sort()).toEqual(nine)

    // Had the longer number not emptied the list, the next nine draws would begin with the other
    // five digits and could miss some of these four.
    const some = draw(1, 1, 4)
    draw(2, 3, 1)
    expect(difference(some, draw(1, 1, 9))).toEqual([])
  })

  it('have the digits asked for', () => {
    const { questions, answers } = genBasicQa({ min: 2, max: '4' }, 100)
    expect(questions).toEqual(answers.map((answer) => [answer]))
    expect(uniq(answers.map(({ length }) => length)).sort()).toEqual([2, 3, 4])
    const maybeNone = draw(0, 1, 100)
    expect(maybeNone.length).toBeLessThan(80)
    expect(maybeNone).not.toContain('')
  })
})

const run = { start: 1, end: 5, basics: 0 }

// A `start` above `end` gives an empty range, so just the first number is left as a row.
it.each<[string, Partial<DbzOptions>, string]>([
  ['+1 +3 +5 +2 +4', { nType: 'xqho' }, '15'],
  ['+2 +4 +1 +3 +5', { nType: 'xohq' }, '15'],
  ['+5 +4 +3 +2 +1', { nType: 'nbz' }, '15'],
  ['15 -1 -2 -3 -4 -5', { plminus: 'minus', minus: { ...run, basics: 15 } }, '0'],
  ['20', { plus: { start: 5, end: 1, basics: 20 } }, '20'],
  ['', { nType: 'else' as never }, ''],
  ['', { plminus: 'else' as never }, ''],
])('runs through the hundred beads: %s', (rows, options, a) => {
  const { q, ...made } = genDbzQa({ plminus: 'plus', nType: 'sbz', plus: run, ...options })
  expect(q.join(' ')).toBe(rows)
  // Without rows there is no question, so its answer is not looked at.
  if (rows) expect(made.a).toBe(a)
})

// A `startNumber` of 0 adds no row, so the first row keeps its sign.
it.each<[string, DsjjOptions, string]>([
  ['30 -7 -7 -7', { plminus: 'minus', minus: { destiny: 7, count: 3, startNumber: 30 } }, '9'],
  ['+25 +25', { plminus: 'plus', plus: { destiny: 25, count: 2, startNumber: 0 } }, '50'],
  ['', { plminus: 'plus' }, ''],
])('adds or takes one number again and again: %s', (rows, options, a) => {
  const made = genDsjjQa(options)
  expect(made).toEqual({ q: rows ? rows.split(' ') : [], a })
})
