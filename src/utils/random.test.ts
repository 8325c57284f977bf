/*
 * Checks the random helpers for what must hold in every draw, such as length, range and no
 * repeats. Where all outcomes must turn up, 300 draws make a missing one practically impossible.
 */
import { describe, expect, it, vi } from 'vitest'
import {
  getArrayItems,
  randomNumBoth,
  randomNumList,
  rndConfusionList,
  rndList,
  rndNum,
  uuid2,
} from './random'

const many = <Value>(draw: () => Value) => Array.from({ length: 300 }, draw)
/**
 * Sorts a copy, so the order drawn does not matter and the list under test stays as it was.
 */
const sorted = (list: readonly (number | string)[]) => [...list].sort()

describe('picks from a list', () => {
  it('none twice, and leaves the list alone', () => {
    const list = [1, 2, 3]
    expect(sorted(getArrayItems(list, 5))).toEqual([1, 2, 3])
    expect(list).toEqual([1, 2, 3])
    expect(getArrayItems([], 2)).toEqual([])
    expect(getArrayItems({ a: 'x' }, 1)).toEqual(['x'])
  })

  it('in any order', () => {
    const firsts = many(() => getArrayItems([1, 2, 3], 3)[0])
    expect(new Set(firsts)).toEqual(new Set([1, 2, 3]))
  })
})

// The value is rounded: 0.74 gives 1 + 1.48 = 2.48, so 2, while 0.75 gives 2.5, so 3. Bounds in
// the wrong order give the first one.
it.each([
  [0, 1],
  [0.2, 1],
  [0.3, 2],
  [0.74, 2],
  [0.75, 3],
])('takes the nearest number between the bounds: %d of the span from 1 to 3 is %i', (r, value) => {
  vi.spyOn(Math, 'random').mockReturnValue(r)
  expect(randomNumBoth(1, 3)).toBe(value)
  expect(randomNumBoth(5, 2)).toBe(5)
})

// With true the bounds may come in either order; with false they are ignored, and four numbers are
// 0 to 3 shuffled.
it('draws between two bounds, or puts the first numbers into another order', () => {
  expect(new Set(randomNumList(300, 9, 7, true))).toEqual(new Set([7, 8, 9]))
  expect(sorted(randomNumList(4, 7, 9, false))).toEqual([0, 1, 2, 3])
})

it('draws digit texts of the lengths asked for', () => {
  const texts = many(() => rndNum(3, 1))
  expect(texts.every((text) => /^[1-9]\d{0,2}$/.test(text))).toBe(true)
  expect(new Set(texts.map(({ length }) => length))).toEqual(new Set([1, 2, 3]))
  expect(rndNum(0, 0)).toBe('')
  expect(sorted(rndList(9, 1, 1))).toEqual([...'123456789'])
})

// A look-alike differs from the value in one digit, which is never replaced by 0: "12" lacks "10".
// Asking for 20 returns all there are, and without a count one is drawn.
it.each([
  [7, [...'12345689']],
  ['12', ['11', '13', '14', '15', '16', '17', '18', '19']],
  ['105', ['115', '125', '135', '145', '155', '165', '175', '185', '195']],
  [undefined, []],
])('finds the look-alikes of %s', (value, alike) => {
  expect(sorted(rndConfusionList(value, 20))).toEqual(alike)
  expect(rndConfusionList(value)).toHaveLength(Math.min(alike.length, 1))
})

it('makes identifiers', () => {
  expect(uuid2(8, 16)).toMatch(/^[0-9A-F]{8}$/)
  expect(uuid2(300)).toMatch(/^(?=.*[a-z])[0-9A-Za-z]{300}$/)
  expect(uuid2()).toMatch(/^[0-9A-F]{8}-[0-9A-F]{4}-4[0-9A-F]{3}-[89AB][0-9A-F]{3}-[0-9A-F]{12}$/)
})
