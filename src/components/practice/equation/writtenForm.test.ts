/*
 * Checks how rows and a question's record become one line of text, a column of numbers or a long
 * division. The record wins over the rows: a blank or a stored working replaces what the rows
 * alone would give. Since toEqual ignores keys set to undefined, an expected undefined also
 * matches a key that is absent.
 */
import { describe, expect, it } from 'vitest'
import { newQaInfo, type QaInfo } from '@/questions/types/qaInfo'
import { writtenForm } from './writtenForm'

/**
 * The remainder f picks the operation: '1' gives the record of 57÷7=8 with remainder 1, the
 * default gives 8x7=56. The part named by key is the one shown as fs.
 */
const fill = (key: 'o' | 't' | 'tt', f = ''): QaInfo => ({
  ...newQaInfo(f ? '÷' : 'x'),
  isFill: true,
  format: 'its own line',
  fillCol: {
    ...(f ? { o: '57', t: '7', tt: '8' } : { o: '8', t: '7', tt: '56' }),
    f,
    key,
    fs: '( )',
  },
})
const working = (...disCol: string[]): QaInfo => ({
  ...newQaInfo('÷'),
  isDislocation: true,
  format: 'its own line',
  disCol,
})

it.each([
  [['1234', 'x56'], '1,234x56='],
  [['144.50', '÷12'], '144.5÷12='],
  [['12', 'x3', 'x4'], '12x3x4='],
  [['12', '5', '-3'], '12+5-3='],
])('writes %j in one line', (rows, text) => {
  expect(writtenForm('MultiRow', rows)).toEqual({ text })
})

// The rows alone would give 8x7=, so the expected text can come from nowhere but the record's
// format.
it('takes the line of a question with a blank or with its working from its record', () => {
  for (const qaInfo of [fill('o'), working('1')]) {
    expect(writtenForm('DivisRow', ['8', 'x7'], qaInfo)).toEqual({ text: 'its own line' })
  }
})

describe('a multiplication in columns', () => {
  it('keeps every factor and its sign', () => {
    expect(writtenForm('MultiCol', ['1234', 'x56'])).toEqual({
      lines: [{ text: '1234' }, { text: '56', sign: 'x' }],
    })
  })

  it.each([
    ['o', '( )', '7', '56'],
    ['t', '8', '( )', '56'],
    ['tt', '8', '7', undefined],
  ] as const)('leaves the blank %s', (key, first, second, result) => {
    expect(writtenForm('MultiCol', ['8', 'x7'], fill(key))).toEqual({
      lines: [{ text: first }, { text: second, sign: 'x' }],
      result,
    })
  })

  it('moves each partial product one digit on', () => {
    const form = writtenForm('MultiCol', ['456', 'x7'], working('28', '35', '42'))
    expect(form).toMatchObject({ lines: [{ shift: 0 }, { shift: 1 }, { shift: 2 }] })
  })
})

describe('a division in columns', () => {
  it('puts the dividend under the bracket, and more divisors into a column', () => {
    expect(writtenForm('DivisCol', ['144', '÷12'])).toEqual({ divisor: '12', dividend: '144' })
    expect(writtenForm('DivisCol', ['144', '÷12', '÷3'])).toEqual({
      lines: [{ text: '144' }, { text: '12', sign: '÷' }, { text: '3', sign: '÷' }],
    })
  })

  // In the record the dividend 57 is o and the divisor 7 is t, while the form names the divisor
  // first, so the blanks seem to swap places.
  it.each([
    ['o', '7', '( )', '8'],
    ['t', '( )', '57', '8'],
    ['tt', '7', '57', undefined],
  ] as const)('leaves the blank %s', (key, divisor, dividend, quotient) => {
    expect(writtenForm('DivisCol', ['57', '÷7'], fill(key, '1'))).toEqual({
      divisor,
      dividend,
      quotient,
      remainder: '1',
    })
  })

  // The first line takes shift 1, or 2 when the line below it starts with 0: -12 gives 1, -08
  // gives 2. Later lines are shifted by their index.
  it.each([
    [
      ['156', '-12', '-36'],
      [1, 1, 2],
    ],
    [
      ['936', '-08', '-13'],
      [2, 1, 2],
    ],
  ])('sets the working %j in its places', (rows, shifts) => {
    expect(writtenForm('DivisCol', ['156', '÷12'], working(...rows))).toEqual({
      isStaggered: true,
      lines: rows.map((row, index) => ({
        text: row.replace('-', ''),
        sign: index ? '-' : undefined,
        shift: shifts[index],
      })),
    })
  })
})
