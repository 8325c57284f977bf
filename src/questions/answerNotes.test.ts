/*
 * Checks the rounding notes of `answerNotes` on exercises that `notesOf` builds from short
 * strings, including the cases where there is nothing to note.
 */
import { expect, it } from 'vitest'
import { answerNotes } from './answerNotes'
import type { ExerciseParams } from './types/exerciseConfig'
import { newQa, type Qa } from './types/qa'
import { newQaInfo, type QaInfo } from './types/qaInfo'

/** Questions are written as "799 ÷6 133": their rows, then the answer. */
function notesOf(questions: string[], params: object = {}, more: Partial<Qa> = {}) {
  const rows = questions.map((question) => question.split(' '))
  // `pop` also takes the answer out of `rows`: "799 ÷6 133" leaves the rows `799` and `÷6` and the
  // answer `133`.
  const answers = rows.map((row) => row.pop()!)
  return answerNotes({
    title: '',
    qa: { ...newQa(), questions: rows, answers, ...more },
    data: { exerciseMode: 'settopic', calcType: 'watchheartcal', params: params as ExerciseParams },
  })
}

// The longest answer sets the places where the error allows it: 0.4 x 0.249 is 0.0996, and 0.1 is
// within 0.005 of that, so it counts as two places. 799 ÷ 6 misses 133 by about 0.17 and keeps its
// own rule.
it.each([
  ['whole numbers', ['799 ÷6 133', '18 ÷6 3', '7 ÷2 4'], ['保留整数', '', '保留整数']],
  [
    'the last zeros are gone',
    ['0.04 x0.24 0.01', '0.4 x0.249 0.1', '1.999 x1 2', '0.5 x0.5 0.25'],
    ['保留2位小数', '保留2位小数', '保留2位小数', ''],
  ],
  ['many factors', ['5.83 x2.45 x1.15 x9.51 156.2'], ['保留1位小数']],
  ['separated thousands', ['9,999 ÷7 1,428.4286'], ['保留4位小数']],
  ['a rule of its own', ['799 ÷6 133', '10 ÷3 3.33'], ['保留整数', '保留2位小数']],
])('says how answers are rounded: %s', (_, questions, notes) => {
  expect(notesOf(questions)[0]).toEqual(notes)
})

// Alone, 0.1 would be noted with one place; 3.33 in the second stream raises both to two.
it('says so for both streams alike', () => {
  const second = { questions1: [['10', '÷3']], answers1: ['3.33'] }
  expect(notesOf(['0.4 x0.249 0.1'], {}, second)).toEqual([['保留2位小数'], ['保留2位小数']])
})

// Some of these would pass as rounded but for their flag: 59 ÷ 7 is about 8.43, within 0.5 of 8,
// and only `isFill` keeps the note away.
it.each<[string, string, Partial<QaInfo>?]>([
  ['an exact answer', '12.5 x0.4 5'],
  ['a sum', '1.25 -0.5 0.7'],
  ['a remainder', '7 ÷2 3余1'],
  ['a quotient with its remainder', '556 ÷30 18......16', { isRemainderBtn: true }],
  ['a blank beside a remainder', '59 ÷7 8', { isFill: true }],
  ['what is left of written working', '98 ÷10 10', { isDislocation: true }],
  ['a number to write down', '35 35'],
  ['an answer that is none', '7 ÷0 x'],
])('says nothing about %s', (_, question, info) => {
  expect(notesOf([question], {}, { qaInfo: [{ ...newQaInfo('÷'), ...info }] })).toEqual([])
})

// Either setting is enough. The note goes to answers of exactly one digit, so 18 gets an empty
// text.
it.each([{ calc: '除算', divis: { mode: 'guessfisrtquotient' } }, { calsName: '估商训练' }])(
  'asks for a first digit, which is no rounded quotient: %j',
  (params) => {
    expect(notesOf(['50676 ÷99 5', '50 ÷9 5', '556 ÷30 18'], params)[0]).toEqual([
      '只写商的首位',
      '只写商的首位',
      '',
    ])
  },
)
