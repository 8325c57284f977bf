/*
 * Checks how stored answers are read, judged and written for display. The tables cover the three
 * stored forms, which are plain values, chains of attempts and judged lists, first in the single
 * parsers, then in the verdicts and at last in the whole record of a question.
 */
import { describe, expect, it } from 'vitest'
import {
  answerParser1,
  answerParser2,
  getFormatUserAnswer,
  getLastUserAnswer,
  isRight,
  isWrong,
  parseQaData,
  type Answer,
} from './answerText'
import type { QaInfo } from './types/qaInfo'

// The first wrong value stands for the answer, so 30 is taken although 45 follows. Text without a
// mark gives `undefined`, which lets the caller try another form.
it.each([
  ['t_1234__f_30__f_45', { status: 0, answer: '30', data: 't_1,234__f_30__f_45' }],
  ['t_12__t_1234', { status: 1, answer: '1,234', data: 't_12__t_1,234' }],
  ['1234', undefined],
  [undefined, undefined],
])('reads the judged answer %s', (answer, parsed) => {
  expect(answerParser1(answer)).toEqual(parsed)
})

// Splitting "12---7" uses up the first two dashes and leaves `-7`. Attempts before the last are
// marked `t_` whatever their value; only the last one is compared.
it.each([
  ['12--1234', '1234', { status: 1, answer: '1,234', data: 't_12__t_1,234' }],
  ['12--1234', '1,234', { status: 1, answer: '1,234', data: 't_12__t_1,234' }],
  ['7--12', '7', { status: 0, answer: '12', data: 't_7__f_12' }],
  ['12---7', '7', { status: 0, answer: '-7', data: 't_12__f_-7' }],
  ['12---7', '-7', { status: 1, answer: '-7', data: 't_12__t_-7' }],
  ['1234', '1234', undefined],
])('judges the attempts %s by the last one against %s', (attempts, answer, parsed) => {
  expect(answerParser2(attempts, answer)).toEqual(parsed)
})

// Right answers given as text compare with all their digits, those given as numbers only as
// exactly as a number can hold. A judged list goes by its marks, so "t_12__t_40" is right even
// against 7. A remainder counts as a second value, hence "8余3" does not match 8.
it.each<[Answer, Answer, boolean]>([
  ['7.50', '7.5', true],
  ['7.50', 7.5, true],
  ['7.5', '7', false],
  ['1234', '1,234.00', true],
  ['07', '7.', true],
  ['0', '-0', true],
  ['1000000000000000000001', '1000000000000000000000', false],
  ['152415787531905209728476', Number('152415787531905209728476'), true],
  ['', '0', false],
  ['', 0, false],
  [undefined, '0', false],
  ['8余3', '8......3', true],
  ['8余3.0', '8余3', true],
  ['8余', '8余0', false],
  ['8', '8余3', false],
  ['8余3', 8, false],
  ['t_12__t_40', '7', true],
  ['t_12__f_40', '40', false],
  ['12--7.0', '7', true],
  ['7--12', 7, false],
])('finds the answer %j to %j right: %s', (given, right, verdict) => {
  expect([isRight(given, right), isWrong(given, right)]).toEqual([verdict, !verdict])
})

// With no right answer known, both verdicts are false, so `isWrong` can't be replaced by the
// negation of `isRight`.
it.each([undefined, null, ''])('knows no mistake where the right answer is %j', (right) => {
  expect([isRight('7', right), isRight('', right), isWrong('7', right)]).toEqual([
    false,
    false,
    false,
  ])
})

// The single value follows the judgement, here the first wrong one, while the line keeps all
// values and drops their marks.
it.each([
  ['t_12__f_30__t_45', '30', '12 , 30 , 45'],
  ['12---7', '-7', '12 , -7'],
  ['1234', '1234', '1234'],
])('shows of the answer %s the value %s and the line %s', (answer, value, line) => {
  expect(getLastUserAnswer(answer)).toBe(value)
  expect(getFormatUserAnswer(answer)).toBe(line)
})

describe('the display record of a question', () => {
  it('joins the rows with their operators', () => {
    expect(parseQaData(['1234', '-56', '78'], '1256', '1256')).toEqual({
      question: ['1,234', '-56', '78'],
      text: '1,234-56+78=',
      answer: '1,256',
      userAnswer: '1,256',
      status: 'correct',
    })
    expect(parseQaData(['-5'], '5').text).toBe('-5')
    // The plus is gone from the shown row and comes back in the line, where a later row without an
    // operator gets one.
    expect(parseQaData(['1200', '+5', 'x3', '÷1000'], '5')).toMatchObject({
      question: ['1,200', '5', 'x3', '÷1,000'],
      text: '1,200+5x3÷1,000=',
    })
  })

  // Only `undefined` means unsolved; `null` and an empty text count as errors. In "1234--12" the
  // right first attempt doesn't help, since the last one is wrong.
  it.each([
    ['1234', '12--1234', 't_12__t_1,234', 'correct'],
    ['1234', '1234--12', 't_1,234__f_12', 'error'],
    ['45', 't_12__f_30__t_45', 't_12__f_30__t_45', 'error'],
    [1234, '1234', '1,234', 'correct'],
    ['2.50', '2.5', '2.5', 'correct'],
    ['5', '', '', 'error'],
    ['5', null, '', 'error'],
    ['5', undefined, '', 'unsolved'],
  ])('judges against %s the answer %s', (answer, given, userAnswer, status) => {
    expect(parseQaData(['1', '4'], answer, given)).toMatchObject({ userAnswer, status })
  })

  // 59 ÷ 7 is 8 with remainder 3. `key` names the column that the blank replaces, so `t` hides the
  // 7.
  const fillCol = { key: 't', o: '59', t: '7', tt: '8', f: '3', fs: '( )' } as const
  // The last two kinds have no line of their own, so their `format` is passed over and the rows
  // are joined to "59÷7=".
  it.each<[Partial<QaInfo>, string]>([
    [{ type: 'divis', isFill: true, symbol: '÷', fillCol }, '59÷( )=8......3'],
    [{ type: 'divis', isFill: true, symbol: '÷', fillCol: { ...fillCol, f: '' } }, '59÷( )=8'],
    [{ type: 'multi', isFill: true, symbol: 'x', fillCol: { ...fillCol, key: 'o' } }, '( )x7=8'],
    [{ type: 'multi', isFill: true, symbol: 'x', fillCol: { ...fillCol, key: 'tt' } }, '59x7=( )'],
    [{ type: 'multi', isDislocation: true, format: '1,200x3=' }, '1,200x3='],
    [{ type: 'divis', isRemainderBtn: true, format: '59÷7=' }, '59÷7='],
    [{ type: 'multi', isRemainderBtn: true, format: 'unused' }, '59÷7='],
    [{ type: 'plminus', isFill: true, format: 'unused' }, '59÷7='],
  ])('takes the line from %j', (qaInfo, text) => {
    expect(parseQaData(['59', '÷7'], '8余3', '8余3', qaInfo)).toMatchObject({
      text,
      userAnswer: '8余3',
      status: 'correct',
    })
  })
})
