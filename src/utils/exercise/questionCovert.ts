import { sumBy } from 'es-toolkit'
import type { CalcOptions } from './calcOptions'
import { questionSet, questionsOf } from './convert/questionsOf'
import type { ExerciseConfig } from './exerciseConfig'
import { sliceQa } from './qa'
import { rowsByExercise } from './rowsByExercise'
import { isTwinFlash } from './twins'

/** What the conversion reads of a row of a contest paper. */
export interface QuestionRow {
  questionId: string | number
  /** Rows of one type form one exercise. */
  questionTypeId?: string | number
  /** The generated item. */
  content?: unknown
  /** The exercise; that of a type's first row counts. */
  metadata?: { title?: string; data?: object }
}

export interface QuestionCovertResult {
  /** The exercises of the paper. */
  array: CalcOptions[]
  /** Where play resumes at a row: its exercise, and the place of its first question there. */
  obj: Map<string, [exercise: number, question: number]>
  /**
   * The row that an answer belongs to: for each exercise the question ids by place, as the modes
   * count them (`questionIndex` of an answer).
   */
  ids: string[][]
  /** Questions of the paper; a two-at-once pair counts once. */
  totalQuNumber: number
}

/** Turns the rows of a contest paper into exercises, one for each question type. */
export function questionCovert(rows: readonly QuestionRow[]): QuestionCovertResult {
  const obj: QuestionCovertResult['obj'] = new Map()
  const ids: string[][] = []

  const array = rowsByExercise(rows).map((group, exercise): CalcOptions => {
    const { title = '', data } = group[0].metadata ?? {}
    if (!data) throw new Error(`Question ${group[0].questionId} says nothing of its exercise`)
    const config = data as ExerciseConfig

    const places: string[] = []
    const made = group.flatMap(({ questionId, content }) => {
      const id = String(questionId)
      const questions = questionsOf(content, config)
      obj.set(id, [exercise, places.length])
      places.push(...questions.map(() => id))
      return questions
    })
    ids.push(places)
    const qa = sliceQa(questionSet(made), config.numberOfQuestion ?? 0, isTwinFlash(config))
    return { qa, title, data: config }
  })
  return { array, obj, ids, totalQuNumber: sumBy(array, ({ qa }) => qa.questions.length) }
}
