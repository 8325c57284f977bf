import { expect, it } from 'vitest'
import type { SelectedTaskRow } from '@/api/schoolTypes'
import type { StudentHomeworkDetail } from '@/api/student/types'
import { newQa } from '@/questions/types/qa'
import { figuresOf, isLate, labelOf, reviewOf } from './figures'

const partOf = (id: number, task: object) => ({ id, homework_content: task as SelectedTaskRow })

const oral = { mode: 'kszy', title: '口述作业', data: { options: { text: '' } } }
const drill = {
  mode: 'zzct',
  title: '基本功 · 看数写数',
  data: { exerciseMode: 'basic', calcType: 'timer' },
  exercise: { ...newQa(), questions: [['1']], answers: ['1'] },
}

it.each([
  ['综合出题\n加减算 · 听心算', 'settopic', 'listenheartcal', { calc: '加减算' }],
  ['级别出题\n3级 · 看心算', 'leveldrill', 'watchheartcal', { level: 3 }],
  ['级别出题 · 看心算', 'leveldrill', 'watchheartcal', { level: '3' }],
  ['能手出题\n2级', 'expertdrill', 'marathon', { level: 2 }],
  ['A\nB', 'plminusV2', 'watchheartcal', {}],
])('a part is called %j', (label, exerciseMode, calcType, params) => {
  const data = { exerciseMode, calcType, params }
  expect(labelOf(partOf(1, { ...drill, title: 'A · B · C', data }))).toBe(label)
})

it('counts what was handed in last, and reviews the parts that can be played', () => {
  const save = (part: number, right: number, wrong: number, answer: string) => ({
    sub_homework_id: part,
    correct_count: right,
    incorrect_count: wrong,
    duration: 9,
    student_homework_content: { userAnswers: [answer], userAnswers1: [] },
  })
  const detail = {
    subHomework: [partOf(1, drill), partOf(2, oral), partOf(3, drill)],
    studentSubHomework: [save(1, 9, 0, '9'), save(2, 1, 0, ''), save(1, 1, 7, '7')],
  } as unknown as StudentHomeworkDetail

  expect(figuresOf(detail)).toEqual({
    radarData: [
      { label: '基本功\n看数写数', value: '13' },
      { label: '口述作业', value: '100' },
    ],
    totalSmallCount: 9,
    incorrectTotalCount: 7,
    correctRate: '22%',
  })
  expect(reviewOf(detail).map(({ id, qa }) => [id, qa.userAnswers])).toEqual([
    ['1', ['7']],
    ['3', []],
  ])
  expect(figuresOf({ ...detail, studentSubHomework: [] }).correctRate).toBe('-')
})

it.each([
  ['2026-12-25 00:00:00', '2026-12-24 21:10:00', false],
  ['2026-12-25 00:00:00', '2026-12-25 08:00:00', true],
  ['2026-12-24', '2026-12-24 21:10:00', false],
  ['2026-12-24', '-', false],
  [undefined, '2026-12-24 21:10:00', false],
])('until %s, done %s: late %s', (end_time, done_time, late) => {
  expect(isLate({ homework: { end_time }, done_time } as StudentHomeworkDetail)).toBe(late)
})
