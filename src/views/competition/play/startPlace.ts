import { sumBy } from 'es-toolkit'
import type { QuestionRow, QuestionCovertResult } from '@/questions/converters/questionCovert'

/** Where play begins with a row of the paper; `number` counts the questions up to it. */
export function startPlace({ array, obj, ids }: QuestionCovertResult, row?: QuestionRow) {
  const [exerciseIndex, place] = obj.get(String(row?.questionId)) ?? [0, 0]
  // Two rows are one question where two number streams run at once.
  const isPaired = array[exerciseIndex]?.qa.questions1.length > 0
  const questionIndex = isPaired ? Math.trunc(place / 2) : place
  const before = sumBy(array.slice(0, exerciseIndex), ({ qa }) => qa.questions.length)
  return {
    exerciseIndex,
    questionIndex,
    number: before + questionIndex + 1,
    /** The row before it, where that is the other half of its question. */
    halfId: isPaired && place % 2 === 1 ? ids[exerciseIndex][place - 1] : undefined,
  }
}
