import { modeLabel } from '@/questions/types/calcTypes'
import { gameTypeFormal } from '@/questions/types/gameTypes'
import { ownEntry } from '@/utils/ownEntry'
import type { ExerciseRecord } from './drill'

/** The settings that a drill's request carries beside the generator's fields. */
export const requestSettings = <Settings>({ params }: ExerciseRecord) =>
  (params?.apiParams as { params?: Settings } | undefined)?.params

const isText = (text?: string) => text !== undefined

export { modeLabel }
export const gameLabel = ({ gameType }: ExerciseRecord) => ownEntry(gameTypeFormal, gameType)?.label

/** The lines under the title of a task with display modes; the first tell what it asks. */
export const taskLines = (data: ExerciseRecord, ...first: (string | undefined)[]) =>
  [...first, modeLabel(data), gameLabel(data)].filter(isText)
