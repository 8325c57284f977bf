/*
 * Checks the expiry line at its limits: days are rounded down, counted up to 30, and without a
 * number the line is empty.
 */
import { expect, it } from 'vitest'
import { expiryLine } from './expiryLine'

const expire_time = '2024-06-30'

it.each([
  [30.9, '到期时间：2024-06-30 (30天后到期)'],
  [0.5, '到期时间：2024-06-30 (0天后到期)'],
  [31, '到期时间：2024-06-30 '],
  [undefined, ''],
])('with %s days left it reads "%s"', (surplus_time, line) =>
  expect(expiryLine({ expire_time, surplus_time })).toBe(line),
)
