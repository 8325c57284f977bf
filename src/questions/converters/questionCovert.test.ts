/*
 * Checks how rows of a contest paper become exercises, and that every answer still finds its row.
 * The generated items carry their row's id as first number, so a test can read from a converted
 * question where it came from. Most tests then compare these origins with `ids` and `obj`, written
 * as places in the paper from 1. Broken content is put into single rows to see which questions
 * vanish with it.
 */
import { expect, it } from 'vitest'
import type { Question } from '@/api/competition/types'
import type { ExerciseConfig } from '../types/exerciseConfig'
import { questionCovert } from './questionCovert'

/**
 * Runs on through all tests, so no two rows share an id. Rows made by one call have consecutive
 * ids, which is why subtracting the first row's id and adding 1 gives a place.
 */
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
const pair = (id: number) => ({ list: [id, 5], difficult: [id, 50] })
const product = (id: number) => ({ multiplier: id, multiplicand: 2, product: 0, answer: 0 })
const quotient = (id: number) => ({ dividend: id, divisor: 2, quotient: 0 })
const flash = { exerciseMode: 'plminus', calcType: 'lightningcal' } as const
/**
 * An even count has the rows asked two at once; tests that want single questions override it with
 * an odd count or none.
 */
const twins = { ...flash, options: { twins: true }, numberOfQuestion: 4 }

it('plays a flash paper of ten rows as two streams, or as one where the count is odd', () => {
  const rows = rowsOf(1, flash, sum, 10)
  const play = (numberOfQuestion: number) => {
    // Changing the first row is enough: the exercise takes its settings from the first row with a
    // known one.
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
  // The total counts the first stream only, so ten rows dealt into two streams make 5, while the
  // undivided stream makes 10.
  expect(play(10)).toEqual({ places: [odd, even], totalQuNumber: 5 })
  expect(play(9)).toEqual({ places: [[1, 2, 3, 4, 5, 6, 7, 8, 9, 10], []], totalQuNumber: 10 })
})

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

  // Merges the two streams back into playing order: first stream, second stream, next place.
  // `filter` drops the missing partner where there is no second stream.
  const played = array.map(({ qa: { questions, questions1 } }) =>
    questions.flatMap((question, place) =>
      [question, questions1[place]].filter(Boolean).map(([id]) => id),
    ),
  )
  expect(ids).toEqual(played)
  // Types 1 to 8 in order, though the rows came in descending order; type 0 has an unknown source
  // and drops out. A listened pair gives one question, hence 2 for type 3. In types 4 and 5, two
  // pairs and two single sums give 2 x 2 + 2 = 6.
  expect(ids.map(({ length }) => length)).toEqual([2, 2, 2, 6, 6, 8, 6, 2])
  for (const { questionId, questionTypeId } of rows.slice(0, -2)) {
    const [id, exercise] = [String(questionId), Number(questionTypeId) - 1]
    // `indexOf` finds the first of a pair's two places, which is where play has to resume.
    expect(obj.get(id)).toEqual([exercise, ids[exercise].indexOf(id)])
  }
})

it('orders the exercises by whole-number type ids, then as they come', () => {
  // 10 occurs twice and must form one exercise of two questions. '007' and '-1' do not count as
  // whole-number ids, so they keep their order of arrival among the letters.
  const types = ['b', 10, '007', 2, 'a', '1', '-1', 10]
  const { array } = questionCovert(types.flatMap((type) => rowsOf(type, flash, sum, 1)))
  const titles = ['1', '2', '10', 'b', '007', 'a', '-1'].map((type) => `type ${type}`)
  expect(array.map(({ title }) => title)).toEqual(titles)
  expect(array[2].qa.questions).toHaveLength(2)
})

/** The places in the paper, from 1, of the rows that answers go to. */
function placesOf(rows: Question[]) {
  const { ids, obj } = questionCovert(rows)
  // Each row with a question has exactly one place to resume at, in playing order, even if its id
  // is listed twice for a pair.
  expect([...obj.keys()]).toEqual([...new Set(ids.flat())])
  return ids.flat().map((id) => Number(id) - Number(rows[0].questionId) + 1)
}

// Each case gives a working item and contents that must drop the row whole. One unreadable half
// costs a pair both its questions, even in the listened mode, where only the harder half is asked.
it.each<[string, Partial<ExerciseConfig>, (id: number) => object, unknown[]]>([
  [
    'sum',
    flash,
    sum,
    [
      null,
      undefined,
      '系统繁忙',
      {},
      { list: null },
      { list: [] },
      { list: [5, 'x'] },
      { list: [5, null] },
    ],
  ],
  [
    'pair of sums',
    flash,
    pair,
    [
      { list: [1], difficult: ['x'] },
      { list: ['x'], difficult: [1] },
    ],
  ],
  [
    'listened pair',
    { ...flash, calcType: 'listenheartcal' },
    pair,
    [{ list: ['x'], difficult: [1] }],
  ],
  [
    'product',
    { exerciseMode: 'multidrill', calcType: 'marathon' },
    product,
    [{}, { ...product(1), multiplicand: null }, { ...product(1), answer: '' }],
  ],
  [
    'quotient',
    { exerciseMode: 'dividedrill', calcType: 'marathon', params: { calsName: '有余除算' } },
    quotient,
    [
      { ...quotient(1), divisor: '七' },
      { ...quotient(1), quotient: null, remainder: 3 },
    ],
  ],
  [
    'blank',
    { exerciseMode: 'dividedrill', calcType: 'marathon', params: { calsName: '九九填空' } },
    (id) => ({ ...quotient(id), type: 'cs' }),
    [{ ...quotient(1), quotient: null, type: 'cs' }],
  ],
  [
    'level',
    { exerciseMode: 'leveldrill', calcType: 'marathon', params: { data: { spacial: 2 } } },
    (id) => ({ list: [id, 3], product: 0, answer: 0 }),
    [{ list: [3], answer: 3 }, { answer: 3 }],
  ],
  [
    'number',
    { exerciseMode: 'basic', calcType: 'timer' },
    (number) => ({ number }),
    [{ number: null }, { number: '' }, {}],
  ],
])('leaves out a broken %s, and leads the other answers home', (_, config, itemOf, wrecks) => {
  for (const content of wrecks) {
    const rows = rowsOf(1, config, itemOf, 4)
    // Has to be read before the content is replaced, as the same rows are converted again.
    const before = placesOf(rows)
    rows[1].content = content
    expect(placesOf(rows)).toEqual(before.filter((place) => place !== 2))
  }
})

it.each([
  ['its partner goes too', 4, sum, [1, 2, 5, 6]],
  ['it may be a pair of its own', 4, pair, [1, 1, 2, 2, 4, 4, 5, 5, 6, 6]],
  ['none has a partner where the count is odd', 5, sum, [1, 2, 4, 5, 6]],
  ['none has a partner without a count', undefined, sum, [1, 2, 4, 5, 6]],
])('a row of two streams is broken: %s', (_, numberOfQuestion, itemOf, places) => {
  const rows = rowsOf(1, { ...twins, numberOfQuestion }, itemOf, 6)
  // Row 3 breaks. With single sums asked in twos, the couples are 1-2, 3-4 and 5-6, so row 4 goes
  // as well. With pairs, the broken row holds two places, as the readable rows do, and only its
  // own couple is lost.
  rows[2].content = null
  expect(placesOf(rows)).toEqual(places)
})

it('learns of an exercise from the first row that knows of one', () => {
  const rows = rowsOf(1, flash, sum, 6)
  rows[0].metadata = undefined
  rows[1].metadata = { data: { ...flash, calcType: 'new' as never } }
  rows[2].metadata = { data: { ...flash, exerciseMode: 'new' as never } }
  // The first three rows can't describe the exercise, but their content is still read with the
  // settings of the fourth.
  expect(placesOf(rows)).toEqual([1, 2, 3, 4, 5, 6])
  expect(questionCovert(rows).array[0]).toMatchObject({ title: 'type 1', data: flash })

  const nothing = { array: [], obj: new Map(), ids: [], totalQuNumber: 0 }
  expect(questionCovert(rows.slice(0, 3))).toEqual(nothing)
  expect(questionCovert([])).toEqual(nothing)
})
