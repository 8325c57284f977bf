/*
 * Checks how a long question is shortened and scaled. The host's scale of 0.5 turns the size 48
 * into 24 pixels per character, on which the expected ratios rest.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { calcTextRatio, getSubStr } from './questionText'
import { hostWith } from '@/testing/hostWith'

beforeEach(() => hostWith({ scaleNum: '0.5' }))

it.each([
  ['123+456-789+1011-1213', '123+456-···-1213'],
  ['12345678901+2', '12345678···+2'],
  ['12x34x56x78x90x12', '12x34x56···78x90x12'],
])('shortens %s to %s', (question, short) => {
  expect(getSubStr(question, 8, 8)).toBe(short)
})

// "12+34=" needs 6 × 24 = 144 pixels. In the second row 50 / 264 is below 0.29, so the question is
// shortened. Without a width, up to 16 characters count as fitting.
it.each([
  [500, '12+34=', 500 / 144, '12+34='],
  [50, '1+2+3+4+56', 1, '1+2+3+4+···+3+4+56='],
  [0, '', 0, ''],
  [undefined, '1234567+12345678', 0.3, '1234567+12345678='],
  [undefined, '1234567+123456789-1', 1, '1234567+···-1='],
])('fits into a width of %s the question %s', (width, question, scaleRatio, val) => {
  expect(calcTextRatio(width, question, 48)).toEqual({ scaleRatio, val })
})

it('takes the width of a box', () => {
  const box = document.createElement('div')
  vi.spyOn(box, 'offsetWidth', 'get').mockReturnValue(144)
  expect(calcTextRatio(box, '12+34', 48).scaleRatio).toBe(1)
})
