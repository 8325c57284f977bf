/*
 * Checks how answers are judged and counted, first for one stream of questions, then for whole
 * exercises and lists of them. The `exercise` helper builds questions that all have the answer 1,
 * so the tests steer the result by the answers given. Unanswered questions count in the totals but
 * as neither right nor wrong.
 */
import { describe, expect, it } from 'vitest'
import type { CalcOptions } from '@/questions/types/calcOptions'
import { newQa, type Qa } from '@/questions/types/qa'
import { calcHomeworksData, genData } from './resultData'

/** An exercise whose right answers are all 1. */
const exercise = (userAnswers: string[], total: number, more: Partial<Qa> = {}): CalcOptions => ({
  title: '口诀训练',
  data: { exerciseMode: 'basic', calcType: 'timer' },
  qa: {
    ...newQa(),
    questions: Array(total).fill(['1']),
    answers: Array(total).fill('1'),
    userAnswers,
    ...more,
  },
})
const times = (count: number, answer: string) => Array<string>(count).fill(answer)

describe('genData', () => {
  it('judges and formats every question of a stream', () => {
    const rows = genData(
      [['1234', '-3', '5'], ['8'], ['9'], ['7']],
      ['1236', '8', '9', '7'],
      // Storage turns the gap of an unanswered question into null.
      JSON.parse('["1236", null, "12--9"]') as string[],
    )
    // The null and the answer missing at the end are both unsolved. `12--9` passes for 9.
    expect(rows.map(({ tags, status }) => [tags, status])).toEqual([
      ['1', 'correct'],
      ['2', 'unsolved'],
      ['3', 'correct'],
      ['4', 'unsolved'],
    ])
    // The text gains a plus sign before 5, while the list of rows keeps it bare.
    expect(rows[0].qa).toEqual({
      text: '1,234-3+5=',
      questions: ['1,234', '-3', '5'],
      answers: '1,236',
      userAnswers: '1,236',
    })
  })
})

describe('calcHomeworksData', () => {
  // Halves round up, so 12.5 and 87.5 become 13 and 88, and two rates may add up to more than 100.
  // The last case divides 0 by 0 and must still give 0%.
  it.each([
    [6, 3, 10, '60%', '30%'],
    [1, 7, 8, '13%', '88%'],
    [57, 0, 200, '29%', '0%'],
    [199, 1, 200, '100%', '1%'],
    [0, 0, 0, '0%', '0%'],
  ])('%i right and %i wrong of %i make %s and %s', (right, wrong, total, ...rates) => {
    const answers = [...times(right, '1'), ...times(wrong, '2')]
    const [set] = calcHomeworksData([exercise(answers, total)]).data
    expect([set.correctCount, set.incorrectCount, set.totalCount]).toEqual([right, wrong, total])
    expect([set.correctRate, set.incorrectRate]).toEqual(rates)
  })

  // The first exercise has 3 right and 1 wrong of 4, the second one unanswered question. The sums
  // give 3 / 5 = 60%, where a mean of the two rates would give 37.5%. Numbering restarts with the
  // second stream.
  it('takes the rates of a list from its sums, with both streams', () => {
    const second = { questions1: [['2'], ['2']], answers1: ['2', '2'], userAnswers1: ['2', '3'] }
    const stored = exercise([], 1, { questions1: undefined })
    const result = calcHomeworksData([exercise(['1', '1'], 2, second), stored])
    expect(result.data[0].data.map(({ tags }) => tags)).toEqual(['1', '2', '1', '2'])
    expect(result).toMatchObject({
      correctTotalCount: 3,
      incorrectTotalCount: 1,
      totalSmallCount: 5,
      correctRate: '60%',
      incorrectRate: '20%',
    })
  })
})
