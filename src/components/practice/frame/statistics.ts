import { isRight } from '@/questions/answerText'
import type { CalcOptions } from '@/questions/types/calcOptions'
import type { CalcStatisticalRow } from '@/questions/types/calcStatisticalRow'
import type { PlayedPart } from './playedParts'

/** The statistics of one exercise; a question without an answer counts as wrong. */
function calcStatisticalFn({ qa }: CalcOptions, duration: number): CalcStatisticalRow {
  const { answers, answers1, userAnswers, userAnswers1 } = qa
  const judged = [
    ...answers.map((answer, index) => isRight(userAnswers[index], answer)),
    ...answers1.map((answer, index) => isRight(userAnswers1[index], answer)),
  ]
  const correct_count = judged.filter(Boolean).length
  return {
    duration,
    correct_count,
    incorrect_count: judged.length - correct_count,
    student_homework_content: { userAnswers, userAnswers1 },
  }
}

/** One row for each exercise of a list. What was not played took no time. */
export const statisticsOf = (list: readonly CalcOptions[], parts: readonly PlayedPart[]) =>
  list.map((exercise, place) => {
    const part = parts.find(({ index }) => index === place)
    return calcStatisticalFn(exercise, part?.duration ?? 0)
  })
