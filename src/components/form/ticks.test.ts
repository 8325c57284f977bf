/*
 * Checks what a click stores, as a list or as joined digits.
 */
import { expect, it } from 'vitest'
import { withAll, withTick } from './ticks'

const options = [2, 5, 8].map((value) => ({ value }))
const digits = options.map(({ value }) => ({ value: String(value) }))

// In the last row 528 parts into 5, 2 and 8; taking 2 away leaves 58.
it.each([
  ['keeps the order of the clicks', [5], 2, {}, [5, 2]],
  ['takes a tick away', [5, 2], 5, {}, [2]],
  ['keeps the last one', [5], 5, {}, [5]],
  ['or none', [5], 5, { mayBeEmpty: true }, []],
  ['joins digits', 5, 2, { asNumber: true }, 52],
  ['and parts them', 528, 2, { asNumber: true }, 58],
])('%s', (_, value, clicked, rules, expected) => {
  expect(withTick(value, clicked, options, rules)).toEqual(expected)
})

it('ticks all in their order, then the first alone', () => {
  expect(withAll(['5'], digits, {})).toEqual(['2', '5', '8'])
  // The order of the ticks doesn't matter for being complete, so this click unticks, and without
  // `mayBeEmpty` the first option stays.
  expect(withAll(['8', '5', '2'], digits, {})).toEqual(['2'])
  expect(withAll(['8', '5', '2'], digits, { mayBeEmpty: true })).toEqual([])
})
