/*
 * Builds homeworks and submissions by hand and passes them to the functions that make review
 * sections and counts; no server is involved. The builders fill in just enough of each record, and
 * the sections are then flattened to short strings, so that one comparison covers titles, order,
 * status and count together.
 */
import { expect, it, vi } from 'vitest'
import type { SubHomework } from '@/api/schoolTypes'
import type { StudentHomeworkReview } from '@/api/teacher/types'
import { newQa, type Qa } from '@/questions/types/qa'
import {
  answerSections,
  doneCount,
  questionCount,
  questionSections,
  type ReviewFilter,
} from './sections'

/**
 * Lays the given fields over an empty question set, so a test names only what matters to it.
 * `calc` becomes the task's data, which decides whether a second stream of questions is shown.
 */
const part = (id: unknown, title: string, exercise: Partial<Qa>, calc: object = {}) =>
  ({
    id,
    homework_content: { title, mode: 'zzct', data: calc, exercise: { ...newQa(), ...exercise } },
  }) as SubHomework

const oral: SubHomework = {
  id: 13,
  homework_content: {
    title: '口述',
    mode: 'kszy',
    data: { options: { text: '打百子' } },
    status: 'normal',
  },
}

const sums = { questions: [['5', '+7'], ['1000', '+234'], ['1']], answers: ['12', '1234', '1'] }

const submission = (id: unknown, userAnswers: unknown[], userAnswers1: unknown[] = []) =>
  ({
    sub_homework_id: id,
    student_homework_content: { userAnswers, userAnswers1 },
  }) as StudentHomeworkReview['studentSubHomework'][number]

const work = (
  subHomework: SubHomework[],
  ...studentSubHomework: ReturnType<typeof submission>[]
) => ({
  subHomework,
  studentSubHomework,
})

/**
 * '2 error 2' reads: question 2, answered wrongly in the submission that counts, answered in two
 * submissions.
 */
const shown = (given: ReturnType<typeof work>, filter: ReviewFilter) =>
  answerSections(given, filter).map(({ title, cards }) => [
    title,
    ...cards.map(({ tags, status, redoCount }) => `${tags} ${status} ${redoCount}`),
  ])

it('judges the first submission or the last one, and keeps the title of a part without cards', () => {
  const done = work(
    [part(12, '加减', sums), oral],
    submission('12', ['12', '12--1233', '1']),
    submission(112, ['0', '0', '0']),
    submission(12, ['12', '1234', '1']),
  )
  // The last submission is all right, so the filter leaves no card but the section stays. The oral
  // part yields no section here.
  expect(shown(done, { counts: 'last', keeps: 'error' })).toEqual([['加减']])
  expect(shown(done, { counts: 'first', keeps: 'error' })).toEqual([['加减', '2 error 2']])
  expect(shown(done, { counts: 'last' })).toEqual([
    ['加减', '1 correct 2', '2 correct 2', '3 correct 2'],
  ])
})

it('tells what was not answered from what was answered with nothing', () => {
  // Null is a gap and '' an answer. The list ends before the third question, which therefore
  // counts as a gap too.
  const gaps = work([part(12, '加减', sums)], submission(12, [null, '']))
  const all = ['加减', '1 unsolved 0', '2 error 1', '3 unsolved 0']
  expect(shown(gaps, { counts: 'first' })).toEqual([all])
  expect(shown(gaps, { counts: 'last', keeps: 'error' })).toEqual([['加减', '2 error 1']])
  expect(shown(work([part(12, '加减', sums)]), { counts: 'last', keeps: 'unsolved' })).toEqual([
    ['加减', '1 unsolved 0', '2 unsolved 0', '3 unsolved 0'],
  ])
})

it('shows the other parts beside one that came broken', () => {
  // Reading the mode of a null task throws, and so does making a card from a null question. Each
  // error is caught for its own part.
  const noTask = { id: 1, homework_content: null } as unknown as SubHomework
  const noQuestion = part(2, '乘法', { questions: [null as never], answers: ['1'] })
  const parts = [noTask, noQuestion, part(3, '加减', { questions: [['1']], answers: ['1'] })]
  const log = vi.spyOn(console, 'error').mockReturnValue()
  expect(shown(work(parts), { counts: 'first' })).toEqual([['加减', '1 unsolved 0']])
  expect(questionSections(parts).map(({ title }) => title)).toEqual(['加减'])
  // Counting looks only at the length of the question lists, so the part with the null question
  // still adds 1. Only the part without a task drops out.
  expect(questionCount(parts)).toBe(2)
  log.mockRestore()
})

it('counts both streams of questions that come two at once, and an oral part as one', () => {
  const streams = { questions: [['1']], answers: ['1'], questions1: [['2']], answers1: ['2'] }
  const twins = { exerciseMode: 'settopic', calcType: 'lightningcal', options: { twins: true } }
  const parts = [part(1, '一脑双算', streams, twins), oral]
  const spokenOf = { ...submission(13, []), correct_count: 1, incorrect_count: 0 }
  const counted = { ...submission(1, ['1'], ['3']), correct_count: 1, incorrect_count: 1 }
  const done = work(parts, submission(1, ['1']), counted, spokenOf)
  // The first stream was answered in both submissions, the second only in the later one, hence 2
  // and 1. Each stream numbers its cards from 1.
  expect(shown(done, { counts: 'last' })).toEqual([['一脑双算', '1 correct 2', '1 error 1']])
  // Asked: one question in each stream and 1 for the oral part. Done: 1 + 1 from the later
  // submission and 1 + 0 from the spoken one.
  expect([questionCount(parts), doneCount(done)]).toEqual([3, 3])

  const [both, spoken] = questionSections(parts)
  expect(both.cards.map(({ qa }) => qa.answers)).toEqual(['1', '2'])
  expect([spoken.text, spoken.cards]).toEqual(['打百子', []])
  // With another exerciseMode the same data shows its first stream alone.
  const basic = { ...twins, exerciseMode: 'basic' }
  const [single] = questionSections([part(1, '基本功', streams, basic)])
  expect(single.cards).toHaveLength(1)
})
