/*
 * Rolls rows and checks that the characters of a number stand in them in order, in cells whose
 * type has a ctype, among fillers that have none. As rows of the same number can differ, most
 * tests look at 100 of them.
 */
import { uniq } from 'es-toolkit'
import { expect, it } from 'vitest'
import { rollRows, type ShowMode } from './rollRows'

const rows = (number: string, showMode: ShowMode, isRepeat: boolean) =>
  rollRows(Array<string>(100).fill(number), showMode, isRepeat)

// The sign is no character of the row; it only chooses the mark: minus for - and ÷, plus for a
// number without a sign.
it.each([
  ['-36.5', 'color', '36.5', 'minuscolor'],
  ['1234', 'graph', '1234', 'plusgraph'],
  ['÷40', 'graph', '40', 'minusgraph'],
  ['', 'color', '', undefined],
] as const)('hides %s with marks of the kind %s', (number, showMode, characters, mark) => {
  for (const row of rows(number, showMode, true)) {
    expect(row).toHaveLength(11)
    const marked = row.filter(({ type }) => type.ctype)
    expect(marked.map(({ text }) => text).join('')).toBe(characters)
    expect(uniq(marked.map(({ type }) => type.ctype + type.xls))).toEqual(mark ? [mark] : [])
    expect(row.every(({ text }) => /^[\d.]$/.test(text))).toBe(true)
  }
})

it.each([true, false])('makes room in all rows for a very long number; repeats: %s', (isRepeat) => {
  const numbers = ['-123456789012.5', '7']
  const made = rollRows(numbers, 'color', isRepeat)
  // 14 is the length of the longer number without its sign; the 7 gets a row just as long.
  expect(made.map((row) => row.length)).toEqual([14, 14])
  expect(made[0].map(({ text }) => text).join('')).toBe('123456789012.5')
  expect(made[1].every(({ text }) => /^[\d.]$/.test(text))).toBe(true)
})

it('fills a row with different digits where none may repeat, and marks it in one way', () => {
  const all = rows('5', 'random', false)
  for (const row of all) {
    const fillers = row.filter(({ type }) => !type.ctype).map(({ text }) => text)
    expect(uniq(fillers)).toEqual(fillers)
  }
  const marks = all.map((row) => row.find(({ type }) => type.xls)?.type.xls)
  // A single row may have either mark; 100 of them must show both.
  expect(new Set(marks)).toEqual(new Set(['color', 'graph']))
})
