import { cloneDeep } from 'es-toolkit'
import type { SelectedTaskRow } from '@/api/schoolTypes'
import { getExerciseTitle } from '@/questions/types/exerciseTitle'
import type { ExerciseConfig } from '@/questions/types/exerciseConfig'
import { newQa } from '@/questions/types/qa'
import type { TabContract } from './openDrill'
import type { TaskKind } from './taskKinds'

/**
 * A new task as its tab is set, or nothing after a warning. It keeps what a teacher has written as
 * the title of the task that was loaded into the tab last.
 */
export function taskOf({ type, title }: TaskKind, tab: TabContract): SelectedTaskRow | undefined {
  const loadedTitle = tab.getTaskTitle()
  const data = cloneDeep(tab.getConfigData())
  if (!data) return undefined
  const ownTitle = data.exerciseMode ? getExerciseTitle(data as ExerciseConfig) : title
  return {
    title: loadedTitle || ownTitle,
    mode: type,
    data,
    status: 'normal',
    exercise: newQa(),
  } as SelectedTaskRow
}
