/*
 * Checks that the starting settings are new objects at each call and that unknown modes fall back
 * to the first kind.
 */
import { expect, it } from 'vitest'
import { initDivis, initMulti, initPlminParams } from './freshParams'

it('makes records that share nothing', () => {
  const changed = initPlminParams()
  changed.digits.digit2 = 5
  changed.frac.mode = '2'
  expect(initPlminParams()).toMatchObject({ digits: { digit2: 0 }, frac: { mode: '0' } })
})

it('makes the first kind where it knows no other', () => {
  // Every plain object inherits `constructor`, so a bare lookup would find a function here.
  expect(initMulti('constructor')).toEqual(initMulti('diy'))
  expect(initDivis('')).toEqual(initDivis('diy1'))
  expect(initDivis('onetick')).toEqual({
    mode: 'onetick',
    onetick: { dividend: { digits: 0, frac: '0' }, divisor: 0 },
  })
})
