/*
 * Builds training records from small question lists, scores answers against them and checks the
 * round that follows. `calc` changes the record it was given, so the tests read the result either
 * from the status or through `getNextRound`.
 */
import { describe, expect, it } from 'vitest'
import type { AnswerSubmit, Question, TrainingEvent } from '@/api/competition/types'
import { newTrainStatus, training } from './trainStatus'

/**
 * The right answer is ten times the id, so '20' is right for question 2 and '0' is wrong
 * everywhere.
 */
const row = (questionId: number, round: number, extra: Partial<Question> = {}): Question => ({
  questionId,
  round,
  score: 5,
  playerAnswer: questionId * 10,
  ...extra,
})
const twin = { metadata: { data: { calcType: 'lightningcal', options: { twins: 1 } } } } as const
const given = (questionId: number, answer: string): AnswerSubmit => ({
  questionId: String(questionId),
  answer,
  start: '',
  end: '',
  scheduleId: '',
})

/**
 * Deliberately unsorted: round 1 holds questions 2 and 5, round 2 holds 1 and 3, round 3 only 4.
 */
const rounds = [row(1, 2), row(2, 1), row(3, 2), row(4, 3), row(5, 1)]

describe('a training event round by round', () => {
  it('hands out the questions of the lowest round first', () => {
    const status = newTrainStatus({ id: 1, pattern: 3 }, rounds)
    expect(status.rounds).toEqual([1, 2, 3])
    expect(training(status).getQuestions()).toEqual([rounds[1], rounds[4]])
  })

  // One right answer of two gives score 5 and one fault. The last column is the next round: 2 to
  // go on, 0 for out, and 1 when no rule applies and the round stays.
  it.each<[string, Partial<TrainingEvent>, string[], number]>([
    ['as many faults as allowed go on', { knockoutRule: 1, wrongLimit: 1 }, ['20', '0'], 2],
    ['one fault too many is out', { knockoutRule: 1, wrongLimit: 1 }, ['0', '0'], 0],
    ['without a limit nobody is out', { knockoutRule: 1, wrongLimit: 0 }, ['0', '0'], 2],
    ['exactly the asked score goes on', { knockoutRule: 2, scoreOffline: 5 }, ['20', '0'], 2],
    ['a lower score is out', { knockoutRule: 2, scoreOffline: 6 }, ['20', '0'], 0],
    ['no rule moves nothing', {}, ['20', '0'], 1],
  ])('%s', (_, rule, answers, next) => {
    const status = newTrainStatus({ id: 1, pattern: 3, ...rule }, rounds)
    // A trip through JSON, as through storage: the operations must work on the plain record.
    const event = training(JSON.parse(JSON.stringify(status)))
    event.calc([given(2, answers[0]), given(5, answers[1])])
    expect(event.getNextRound()).toBe(next)
  })

  it('ends after the last round, whatever was answered in earlier ones', () => {
    const status = newTrainStatus({ id: 1, pattern: 3, knockoutRule: 1, wrongLimit: 1 }, rounds)
    status.round = 3
    // Only question 4 belongs to round 3, so the two wrong answers count for nothing.
    training(status).calc([given(2, '0'), given(5, '0'), given(4, '40')])
    expect(status).toMatchObject({ round: -1, score: 5, wrongNum: 0, rightNum: 1 })
  })

  // Answers are matched by id, so their order is free, and '7.50' equals 7.5. A right pair earns
  // the 5 of its first part, not 10.
  it.each<[string, AnswerSubmit[], object]>([
    ['both are right', [given(2, '12'), given(1, '7.50')], { score: 5, wrongNum: 0, rightNum: 1 }],
    ['one is wrong', [given(1, '7.5'), given(2, '13')], { score: 0, wrongNum: 1, rightNum: 0 }],
    ['one is missing', [given(2, '12')], { score: 0, wrongNum: 1, rightNum: 0 }],
    ['both are missing', [], { score: 0, wrongNum: 0, rightNum: 0 }],
  ])('judges a two-at-once pair as a whole: %s', (_, answers, figures) => {
    const pair = [row(1, 1, { ...twin, answer: '7.5' }), row(2, 1, { ...twin, answer: 12 })]
    const status = newTrainStatus({ id: 1, pattern: 3 }, pair)
    training(status).calc(answers)
    expect(status).toMatchObject(figures)
  })

  it('finds no fault where nobody knows the answer', () => {
    // With neither `playerAnswer` nor `answer` there is nothing to judge by.
    const status = newTrainStatus({ id: 1, pattern: 3 }, [row(1, 1, { playerAnswer: undefined })])
    training(status).calc([given(1, '7')])
    expect(status).toMatchObject({ wrongNum: 0, rightNum: 0 })
  })
})

it('plays all questions at once in the other formats', () => {
  const status = newTrainStatus({ id: 1, pattern: 2 }, rounds)
  const event = training(status)
  event.calc([given(2, '0')])
  expect(event.getQuestions()).toEqual(rounds)
  expect(event.getNextRound()).toBe(-1)
  expect(status.wrongNum).toBe(0)
})
