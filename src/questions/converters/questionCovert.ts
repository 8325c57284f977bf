import { chunk, compact, sumBy } from 'es-toolkit'
import { ownEntry } from '@/utils/ownEntry'
import type { CalcOptions } from '../types/calcOptions'
import { calcTypeFormal } from '../types/calcTypes'
import { askable } from './canBeAsked'
import { isKnownSource, questionSet, questionsOf } from './questionsOf'
import type { ExerciseConfig } from '../types/exerciseConfig'
import { isDealt, sliceQa } from '../types/qa'
import { exerciseOf, rowsByExercise } from './rowsByExercise'
import { isTwinFlash } from '../types/twins'

/** What the conversion reads of a row of a contest paper. */
export interface QuestionRow {
  questionId: string | number
  /** Rows of one type form one exercise. */
  questionTypeId?: string | number
  /** The generated item. */
  content?: unknown
  /** The exercise; that of a type's first row counts, if this version knows it. */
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

function isKnown({ metadata }: QuestionRow) {
  const { calcType, exerciseMode } = (metadata?.data ?? {}) as Partial<ExerciseConfig>
  return ownEntry(calcTypeFormal, calcType) !== undefined && isKnownSource(exerciseMode)
}

/** The questions of a row; none when any of them can't be asked. */
function readRow({ questionId, content }: QuestionRow, config: ExerciseConfig) {
  const id = String(questionId ?? '')
  if (!id) return []
  return askable(() => questionsOf(content, config)).map((question) => ({ id, question }))
}

/** The exercise that rows of one type form, and the id of each of its questions. */
function readExercise(rows: readonly QuestionRow[]) {
  const { title = '', data } = rows.find(isKnown)?.metadata ?? {}
  if (!data) return []
  const config = data as ExerciseConfig
  const isTwins = isTwinFlash(config)
  const count = config.numberOfQuestion ?? 0

  const read = rows.map((row) => readRow(row, config))
  // A broken row keeps its places until the pairs are made: nobody gets another one's partner.
  const broken = read.find(({ length }) => length > 0)?.map(() => undefined) ?? []
  const places = read.flatMap((row) => (row.length > 0 ? row : broken))
  const asked = chunk(places, isDealt(count, isTwins) ? 2 : 1).flatMap((together) =>
    together.includes(undefined) ? [] : compact(together),
  )
  if (asked.length === 0) return []

  const qa = sliceQa(questionSet(asked.map(({ question }) => question)), count, isTwins)
  const exercise = { id: exerciseOf(rows[0]), qa, title, data: config }
  return { exercise, ids: asked.map(({ id }) => id) }
}

/**
 * Turns the rows of a contest paper into exercises, one for each question type. A row that can't be
 * read gives no question, and neither does the one that would be asked together with it.
 */
export function questionCovert(rows: readonly QuestionRow[]): QuestionCovertResult {
  const exercises = rowsByExercise(rows).flatMap(readExercise)
  const array = exercises.map(({ exercise }) => exercise)
  const ids = exercises.map((one) => one.ids)
  const places = ids.flatMap((list, exercise) =>
    list.flatMap((id, place): [string, [number, number]][] =>
      // The first question of each row.
      id === list[place - 1] ? [] : [[id, [exercise, place]]],
    ),
  )
  return {
    array,
    obj: new Map(places),
    ids,
    totalQuNumber: sumBy(array, ({ qa }) => qa.questions.length),
  }
}
