/*
 * Checks the totals that stand beside the rows of a question, first as plain arithmetic, then with
 * the stored answer in the last place. The two belong together: a total may be rounded on the way,
 * and the last one must still agree with the answer of the question.
 */
import { expect, it } from 'vitest'
import { isRight } from '@/questions/answerText'
import { craft } from '@/questions/levels/expertLevels'
import { genQGroup } from '@/questions/levels/levelPapers'
import { newQa } from '@/questions/types/qa'
import { runningTotals, shownTotals } from './runningTotals'

// A rounded total feeds the next row: 10 ÷3 gives 3.3, and x3 then gives 9.9, not 10. 1 ÷8 ends,
// so it stays 0.125, while 1 ÷30 takes a second decimal because one would leave 0.
it.each([
  [['1.5', '-0.25', '+2'], undefined, ['1.5', '1.25', '3.25']],
  [['10', '÷3', 'x3'], undefined, ['10', '3.3', '9.9']],
  [['1', '÷8'], undefined, ['1', '0.125']],
  [['1', '÷30'], undefined, ['1', '0.03']],
  [['12.345', '7.682'], undefined, ['12.345', '20.027']],
  [['1.62', 'x2.31'], undefined, ['1.62', '3.7422']],
  [['1.62', 'x2.31'], 2, ['1.62', '3.74']],
  [['0.50', 'x3'], undefined, ['0.50', '1.5']],
  [['10', '÷3'], 2, ['10', '3.33']],
  [['35'], undefined, ['35']],
])('the totals of %j with %s decimals', (rows, places, totals) => {
  expect(runningTotals(rows, places)).toEqual(totals)
})

// In the last row the answer has a remainder, so it does not replace the total, which stays at
// 8.4.
it.each([
  ['1.62 x2.31', '3.74'],
  ['59 ÷7', '8.43'],
  ['5 x0.5', '2.5'],
  ['59 ÷7', '8......3', '8.4'],
])('the last total of %s is its answer %s', (question, answer, total = answer) => {
  const rows = question.split(' ')
  const qa = { ...newQa(), questions: [[], rows], answers: ['', answer] }
  expect(shownTotals(qa, 1)).toEqual([rows[0], total])
})

it.each(craft)('the questions of the experts’ level $level end with their answers', ({ level }) => {
  const paper = genQGroup({ standard: '新少儿能手鉴定', mode: '能手鉴定', level })
  const qa = { ...newQa(), ...paper }
  const totals = qa.questions.map((_, index) => shownTotals(qa, index).at(-1))
  // Comparing the leftovers with an empty list makes a failure print the totals that are off.
  expect(totals.filter((total, index) => !isRight(total, qa.answers[index]))).toEqual([])
})
