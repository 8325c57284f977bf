/*
 * Builds contest papers from generated rows, converts them and checks the order of the exercises,
 * the split into streams and the way from an answer back to its row. A row's id doubles as the
 * first number of its item, so a question met in the result names its own row. The ids grow
 * through the whole file, which keeps the rows of different papers apart.
 */
import { expect, it } from 'vitest'
import type { Question } from '@/api/competition/types'
import type { ExerciseConfig } from './exerciseConfig'
import { questionCovert } from './questionCovert'

let lastId = 100

/** Rows of one question type. Each item begins with the id of its row, to tell where it went. */
const rowsOf = (
  questionTypeId: string | number,
  data: Partial<ExerciseConfig>,
  itemOf: (id: number) => object,
  count = 2,
): Question[] =>
  Array.from({ length: count }, () => {
    lastId += 1
    const metadata = { title: `type ${questionTypeId}`, data: { ...data } }
    return { questionId: lastId, questionTypeId, content: itemOf(lastId), metadata }
  })

const sum = (id: number) => ({ list: [id, 5] })
/**
 * Both lists start with the id, so either question made from them leads to the same row.
 */
const pair = (id: number) => ({ list: [id, 5], difficult: [id, 50] })
const product = (id: number) => ({ multiplier: id, multiplicand: 2, product: 0, answer: 0 })
const quotient = (id: number) => ({ dividend: id, divisor: 2, quotient: 0 })
const flash = { exerciseMode: 'plminus', calcType: 'lightningcal' } as const
const twins = { ...flash, options: { twins: true }, numberOfQuestion: 4 }

it('plays a flash paper of ten rows as two streams, or as one where the count is odd', () => {
  const rows = rowsOf(1, flash, sum, 10)
  const play = (numberOfQuestion: number) => {
    // The first row's data counts for the whole exercise, so changing it alone is enough.
    rows[0].metadata!.data = { ...twins, numberOfQuestion }
    const { array, totalQuNumber } = questionCovert(rows)
    const { questions, questions1 } = array[0].qa
    const places = [questions, questions1].map((stream) =>
      stream.map(([id]) => Number(id) - Number(rows[0].questionId) + 1),
    )
    return { places, totalQuNumber }
  }
  const odd = [1, 3, 5, 7, 9]
  const even = [2, 4, 6, 8, 10]
  expect(play(10)).toEqual({ places: [odd, even], totalQuNumber: 5 })
  expect(play(9)).toEqual({ places: [[1, 2, 3, 4, 5, 6, 7, 8, 9, 10], []], totalQuNumber: 10 })
})

// The types come in falling order, 8 to 0, yet each exercise must end up at the index equal to its
// type.
it('leads every answer of a mixed paper to the row that it came from', () => {
  const rows = [
    ...rowsOf(8, { exerciseMode: 'basic', calcType: 'timer' }, (number) => ({ number })),
    ...rowsOf(7, { ...twins, numberOfQuestion: 3 }, pair, 3),
    ...rowsOf(6, twins, pair, 4),
    ...rowsOf(5, twins, (id) => (id % 2 ? pair(id) : sum(id)), 4),
    ...rowsOf(4, flash, (id) => (id % 2 ? pair(id) : sum(id)), 4),
    ...rowsOf(3, { ...flash, calcType: 'listenheartcal' }, pair),
    ...rowsOf(2, { exerciseMode: 'multidrill', calcType: 'marathon' }, product),
    ...rowsOf(1, { exerciseMode: 'dividedrill', calcType: 'marathon' }, quotient),
    ...rowsOf(0, { exerciseMode: 'unknown' as never, calcType: 'marathon' }, sum),
  ]
  const { array, ids, obj } = questionCovert(rows)

  // Two streams are read in turns, a question from each; where the second has none, `filter` drops
  // the gap.
  const played = array.map(({ qa: { questions, questions1 } }) =>
    questions.flatMap((question, place) =>
      [question, questions1[place]].filter(Boolean).map(([id]) => id),
    ),
  )
  expect(ids).toEqual(played)
  // Types 4 and 5 mix two pairs with two single lists: 2 × 2 + 2 = 6. The unknown mode of type 0
  // makes no question.
  expect(ids.map(({ length }) => length)).toEqual([0, 2, 2, 2, 6, 6, 8, 6, 2])
  // The last two rows made no questions, so `indexOf` would give -1 for them.
  for (const { questionId, questionTypeId } of rows.slice(0, -2)) {
    const id = String(questionId)
    expect(obj.get(id)).toEqual([questionTypeId, ids[Number(questionTypeId)].indexOf(id)])
  }
})

it('orders the exercises by whole-number type ids, then as they come', () => {
  const types = ['b', 10, '007', 2, 'a', '1', '-1', 10]
  const { array } = questionCovert(types.flatMap((type) => rowsOf(type, flash, sum, 1)))
  const titles = ['1', '2', '10', 'b', '007', 'a', '-1'].map((type) => `type ${type}`)
  expect(array.map(({ title }) => title)).toEqual(titles)
  // The two rows of type 10 join into one exercise, though others stand between them.
  expect(array[2].qa.questions).toHaveLength(2)
})

it('refuses rows that name no exercise', () => {
  expect(() => questionCovert([{ questionId: 5, content: sum(5) }])).toThrow('Question 5')
  expect(questionCovert([])).toEqual({ array: [], obj: new Map(), ids: [], totalQuNumber: 0 })
})
