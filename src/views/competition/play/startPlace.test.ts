/*
 * Converts seven rows into a paper and checks the place at which play begins for a given row, or
 * for none.
 */
import { expect, it } from 'vitest'
import { questionCovert } from '@/questions/converters/questionCovert'
import { startPlace } from './startPlace'

const timer = { exerciseMode: 'basic', calcType: 'timer' }
const twins = {
  exerciseMode: 'plminus',
  calcType: 'lightningcal',
  options: { twins: true },
  numberOfQuestion: 4,
}
/**
 * Each id equals the row's index; rows 2 to 5 form two paired questions, with single ones around
 * them.
 */
const rows = [timer, timer, twins, twins, twins, twins, timer].map((data, index) => ({
  questionId: index,
  questionTypeId: index === 6 ? 3 : data === timer ? 1 : 2,
  content: data === timer ? { number: 7 } : { list: [1, 2] },
  metadata: { data },
}))

it.each([
  ['the first question', undefined, 0, 0, 1],
  ['a later one', 1, 0, 1, 2],
  ['the first half of a pair', 4, 1, 1, 4],
  ['its second half', 5, 1, 1, 4, '4'],
  ['the next exercise: a pair has counted once', 6, 2, 0, 5],
])('begins with %s', (_, row, exerciseIndex, questionIndex, number, halfId?: string) => {
  // Row 5 has place 3 in its exercise: halved and truncated that is question 1, its number is 2 +
  // 1 + 1 = 4, and row 4 is its other half.
  const next = row === undefined ? undefined : rows[row]
  const place = { exerciseIndex, questionIndex, number, halfId }
  expect(startPlace(questionCovert(rows), next)).toEqual(place)
})
