import { cloneDeep, range } from 'es-toolkit'
import { isRight } from '@/questions/answerText'
import type { CalcOptions } from '@/questions/types/calcOptions'
import { newQa, type Qa } from '@/questions/types/qa'

/** What is played of an exercise: all of its questions, or those that were not right. */
export interface PlayedPart {
  /** The place of the exercise in its list. */
  index: number
  /** The places of the questions in the exercise. */
  places: number[]
  exercise: CalcOptions
  /** Seconds that it took, once it has been played. */
  duration?: number
}

/** A list that belongs to the frame alone. Stored exercises may lack the second stream. */
export const ownList = (list: readonly CalcOptions[], keepsAnswers: boolean): CalcOptions[] =>
  cloneDeep(list).map(({ qa, ...exercise }) => ({
    ...exercise,
    qa: { ...newQa(), ...qa, ...(!keepsAnswers && { userAnswers: [], userAnswers1: [] }) },
  }))

/** Two questions that are asked at once are right, or wrong, together. */
function errorsOf(qa: Qa): number[] {
  const isError = (place: number) =>
    !isRight(qa.userAnswers[place], qa.answers[place]) ||
    (place < qa.questions1.length && !isRight(qa.userAnswers1[place], qa.answers1[place]))
  return range(qa.questions.length).filter(isError)
}

function partOf({ id, qa, data, title }: CalcOptions, places: readonly number[]): CalcOptions {
  const pick = <Item>(list: readonly Item[] = []) =>
    list.length > 0 ? places.map((place) => list[place]) : []
  return {
    id,
    title,
    // The speed bar writes into the options: the next run begins with the first ones again.
    data: cloneDeep(data),
    qa: {
      ...newQa(),
      questions: pick(qa.questions),
      answers: pick(qa.answers),
      qaInfo: pick(qa.qaInfo),
      questions1: pick(qa.questions1),
      answers1: pick(qa.answers1),
      qaInfo1: pick(qa.qaInfo1),
    },
  }
}

/** What there is to play of a list. Exercises without a question to play are left out. */
export function partsToPlay(list: readonly CalcOptions[], onlyErrors: boolean): PlayedPart[] {
  return list.flatMap((exercise, index) => {
    const { qa } = exercise
    const places = onlyErrors ? errorsOf(qa) : range(qa.questions.length)
    return places.length > 0 ? { index, places, exercise: partOf(exercise, places) } : []
  })
}

/** Writes the answers of a run into the list that it was played from. */
export function mergeAnswers(list: readonly CalcOptions[], parts: readonly PlayedPart[]) {
  for (const { index, places, exercise } of parts) {
    for (const stream of ['userAnswers', 'userAnswers1'] as const) {
      exercise.qa[stream].forEach((answer, place) => {
        list[index].qa[stream][places[place]] = answer
      })
    }
  }
}
