import { answerNotes } from '@/questions/answerNotes'
import { parseQaData, type QaData } from '@/questions/answerText'
import type { CalcOptions } from '@/questions/types/calcOptions'
import type { ExerciseConfig } from '@/questions/types/exerciseConfig'
import type { QaInfo } from '@/questions/types/qaInfo'
import { percent } from '@/utils/results'

/** One judged question, with its texts as the result views show them. */
export interface QaResultRow {
  /** Its place in its stream, from 1. */
  tags: string
  status: QaData['status']
  qa: { text: string; questions: string[]; answers: string; userAnswers: string }
  /** What stood beside the answer while it was typed. */
  note?: string
}

/** The result of one exercise. An unanswered question counts in the total only. */
export interface HomeworkSetData {
  title: string
  calcCfg: ExerciseConfig
  incorrectCount: number
  correctCount: number
  totalCount: number
  correctRate: string
  incorrectRate: string
  data: QaResultRow[]
}

/** The result of a list of exercises. */
export interface HomeworksData {
  incorrectTotalCount: number
  correctTotalCount: number
  totalSmallCount: number
  correctRate: string
  incorrectRate: string
  data: HomeworkSetData[]
}

/** Judges and formats every question of one stream; stored exercises may lack the second one. */
export const genData = (
  questions: readonly string[][] = [],
  answers: readonly string[] = [],
  userAnswers: readonly string[] = [],
  qaInfo?: readonly QaInfo[],
  notes?: readonly string[],
): QaResultRow[] =>
  questions.map((rows, index) => {
    // A gap in a list of answers comes back from storage as null.
    const given = userAnswers[index] ?? undefined
    const parsed = parseQaData(rows, answers[index] ?? '', given, qaInfo?.[index])
    const { text, question, answer, userAnswer, status } = parsed
    return {
      tags: String(index + 1),
      status,
      qa: { text, questions: question, answers: String(answer), userAnswers: userAnswer },
      note: notes?.[index],
    }
  })

/** 0% of nothing. */
const rate = (count: number, total: number) => `${percent(count, total) || 0}%`

function judgeSet(exercise: CalcOptions): HomeworkSetData {
  const { title, data: calcCfg, qa } = exercise
  const [notes, notes1] = answerNotes(exercise)
  const data = [
    ...genData(qa.questions, qa.answers, qa.userAnswers, qa.qaInfo, notes),
    ...genData(qa.questions1, qa.answers1, qa.userAnswers1, qa.qaInfo1, notes1),
  ]
  const count = (status: QaData['status']) => data.filter((row) => row.status === status).length
  const correctCount = count('correct')
  const incorrectCount = count('error')
  return {
    title,
    calcCfg,
    incorrectCount,
    correctCount,
    totalCount: data.length,
    correctRate: rate(correctCount, data.length),
    incorrectRate: rate(incorrectCount, data.length),
    data,
  }
}

/** Judges a list of exercises, both streams of each. Its rates come from the sums. */
export function calcHomeworksData(list: readonly CalcOptions[]): HomeworksData {
  const data = list.map(judgeSet)
  const sum = (field: 'incorrectCount' | 'correctCount' | 'totalCount') =>
    data.reduce((total, set) => total + set[field], 0)
  const correctTotalCount = sum('correctCount')
  const incorrectTotalCount = sum('incorrectCount')
  const totalSmallCount = sum('totalCount')
  return {
    incorrectTotalCount,
    correctTotalCount,
    totalSmallCount,
    correctRate: rate(correctTotalCount, totalSmallCount),
    incorrectRate: rate(incorrectTotalCount, totalSmallCount),
    data,
  }
}
