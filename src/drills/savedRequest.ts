import { modeLabel } from '@/questions/types/calcTypes'
import { gameTypeFormal } from '@/questions/types/gameTypes'
import { ownEntry } from '@/utils/ownEntry'
import type { ExerciseRecord } from './drill'

/** The settings that a drill's request carries beside the generator's fields. */
export const requestSettings = <Settings>({ params }: ExerciseRecord) =>
  (params?.apiParams as { params?: Settings } | undefined)?.params

export { modeLabel }
export const gameLabel = ({ gameType }: ExerciseRecord) => ownEntry(gameTypeFormal, gameType)?.label

type Line = string | undefined

/** The lines under the title of a task. What its record has lost leaves none. */
export const linesOf = (...lines: Line[]) => lines.filter((line) => Boolean(line)) as string[]

/** Those of a task with display modes; the first tell what it asks. */
export const taskLines = (data: ExerciseRecord, ...first: Line[]) =>
  linesOf(...first, modeLabel(data), gameLabel(data))
