import { groupBy } from 'es-toolkit'

/** What the rows of one exercise have in common. */
export const exerciseOf = (row: { questionTypeId?: string | number }) => String(row.questionTypeId)

/**
 * The rows of a contest paper by exercise, one for each question type, in the order of play. That
 * is the order of an object's keys: whole numbers ascending, then the others as they come.
 */
export const rowsByExercise = <Row extends { questionTypeId?: string | number }>(
  rows: readonly Row[],
): Row[][] => Object.values(groupBy(rows, exerciseOf))
