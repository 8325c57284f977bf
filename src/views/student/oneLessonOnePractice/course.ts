import { isNotNil, partition, sortBy } from 'es-toolkit'
import type { StarRange, ThroughStage } from '@/api/student/types'
import { starsFor, type StageRun } from '@/store/student/saves'
import { readId } from '@/utils/longIntegers'
import { recordsOf } from '@/utils/recordsOf'

export type SubStage = ThroughStage['subThrough'][number]
type Result = ThroughStage['studentThrough'][number]

/** What has lost its id can't be passed, and must not bar the way to what follows. */
const passable = <Row extends { id: unknown }>(rows: readonly Row[]) =>
  recordsOf(rows).filter(({ id }) => isNotNil(id))

function readStage(stage: ThroughStage): ThroughStage {
  const listed = stage.subThrough ?? []
  const subThrough = passable(listed)
  return {
    ...stage,
    id: readId(stage.id),
    subThroughCount:
      Number(stage.subThroughCount ?? listed.length) - (listed.length - subThrough.length),
    subThrough: subThrough.map((subStage) => ({
      ...subStage,
      id: readId(subStage.id),
      through_id: readId(subStage.through_id),
      taskitem: recordsOf(subStage.taskitem ?? []),
    })),
    studentThrough: recordsOf(stage.studentThrough ?? []).map((result) => ({
      through_id: readId(result.through_id),
      sub_through_id: readId(result.sub_through_id),
      star: Number(result.star) || 0,
    })),
  }
}

/** The course as the screen needs it, by rising ids. Ids may arrive as texts, and lists be missing. */
export const readCourse = (stages: readonly ThroughStage[]): ThroughStage[] =>
  sortBy(passable(stages).map(readStage), [({ id }) => String(id).length, 'id'])

/** The course with what the student has played, though the server may not know yet. */
export const withRuns = (
  stages: readonly ThroughStage[],
  runs: readonly StageRun[],
  ranges: readonly StarRange[],
): ThroughStage[] =>
  stages.map((stage) => ({
    ...stage,
    studentThrough: [
      ...stage.studentThrough,
      ...runs
        .filter((run) => run.through_id === stage.id)
        .map((run) => ({ ...run, star: starsFor(run, ranges) })),
    ],
  }))

const resultsOf = ({ studentThrough }: ThroughStage, subStage: SubStage) =>
  studentThrough.filter(
    (result) => result.through_id === subStage.through_id && result.sub_through_id === subStage.id,
  )

/** It can't be passed here, and must not bar the way to what follows. */
const isOral = ({ taskitem }: SubStage) =>
  taskitem.length > 0 && taskitem.every(({ mode }) => mode === 'kszy')

/** How many sub-stages were played to their end, with or without a star. */
export const doneCount = (stage: ThroughStage) =>
  stage.subThrough.filter((subStage) => resultsOf(stage, subStage).length > 0).length

/** A stage without its oral parts, nor what they have brought before they were oral. */
function toPlay(stage: ThroughStage): ThroughStage {
  const [oral, subThrough] = partition(stage.subThrough, isOral)
  const isOfOral = (result: Result) => oral.some(({ id }) => id === result.sub_through_id)
  return {
    ...stage,
    subThrough,
    subThroughCount: stage.subThroughCount - oral.length,
    studentThrough: stage.studentThrough.filter((result) => !isOfOral(result)),
  }
}

export function isComplete(stage: ThroughStage) {
  const played = toPlay(stage)
  return doneCount(played) === played.subThroughCount
}

/** Counts the results' ids alone: they may name sub-stages that the stage has lost. */
export const progressOf = (stages: readonly ThroughStage[]) =>
  stages.map(toPlay).filter(({ studentThrough, subThroughCount }) => {
    const played = new Set(studentThrough.map(({ sub_through_id }) => sub_through_id))
    return played.size === subThroughCount
  }).length

export const bestStar = (stage: ThroughStage, subStage: SubStage) =>
  Math.max(0, ...resultsOf(stage, subStage).map(({ star }) => star))

export const isStageLocked = (stages: readonly ThroughStage[], place: number) =>
  place > 0 && !isComplete(stages[place - 1])

export const isSubStageLocked = (stage: ThroughStage, place: number) => {
  const before = stage.subThrough
    .slice(0, place)
    .filter((one) => !isOral(one))
    .at(-1)
  return before !== undefined && bestStar(stage, before) < 1
}
