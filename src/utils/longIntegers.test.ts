import { expect, it } from 'vitest'
import { quoteLongIntegers } from './longIntegers'

it.each([
  // Ids beside each other, at the end of a list, and below zero.
  ['[1234567890123456781,1234567890123456782]', ['1234567890123456781', '1234567890123456782']],
  ['{"id": -1234567890123456781}', { id: '-1234567890123456781' }],
  // The first integer that a number may have been rounded to, and the last that it holds.
  ['[9007199254740992,9007199254740991]', ['9007199254740992', 9007199254740991]],
  [
    '[0.12345678901234567,12345678901234567.5,1e21]',
    [0.12345678901234567, 12345678901234567.5, 1e21],
  ],
  [
    '[1.2345678901234567e+30,-1234567890123456789E-3]',
    [1.2345678901234567e30, -1234567890123456789e-3],
  ],
])('reads %s without loss', (json, value) => {
  expect(JSON.parse(quoteLongIntegers(json))).toEqual(value)
})

it('leaves texts as they are', () => {
  const texts = [
    '1234567890123456781',
    'x", 1234567890123456781,"\\',
    '\\"[1234567890123456781]',
    '',
  ]
  const json = JSON.stringify([texts, { 'a:1234567890123456781': null }])
  const withId = `[1234567890123456781,${json},1234567890123456782]`
  expect(JSON.parse(quoteLongIntegers(withId))).toEqual([
    '1234567890123456781',
    JSON.parse(json),
    '1234567890123456782',
  ])
})
