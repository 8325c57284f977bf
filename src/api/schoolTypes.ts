import type { Qa } from '@/questions/types/qa'
import type { SavedExercise } from '@/questions/types/savedExercise'

/** Records that both the students' and the teachers' app exchange with their server. */

/** Numbers are ids in most places; some come and go as texts. */
export type Id = string | number

/** One page of a list. `total` counts the rows of all pages. */
export interface Page<Row = unknown> {
  data: Row[]
  total: number
  per_page?: number
  current_page?: number
  last_page?: number
}

/** The tabs on which tasks are made, but for the one of tasks that are only spoken about. */
export type DrillTaskMode =
  | 'zzct'
  | 'kjct'
  | 'jbct'
  | 'formulasV2'
  | 'plminusV2'
  | 'multidrillV2'
  | 'dividedrillV2'
  | 'leveldrillV2'
  | 'basic'
  | 'dsjj'
  | 'dbz'
  | 'drawbead'

interface TaskRow<Mode, Data> {
  title: string
  mode: Mode
  data: Data
  /** Whether its questions could be made. */
  status: 'normal' | 'error'
}

/** A task to play: everything that the practice frame needs. */
export type DrillTask = TaskRow<DrillTaskMode, SavedExercise> & { exercise: Qa }

/** A task away from the app; all that it says is its text. */
export type OralTask = TaskRow<'kszy', { options: { text: string } }> & { exercise?: Qa }

/** One task of a homework: as the teacher has published it, and as the student plays it. */
export type SelectedTaskRow = DrillTask | OralTask

/** One part of a published homework. */
export interface SubHomework {
  id: number
  homework_content: SelectedTaskRow
}

/** The answers to one exercise. */
export type AnswerLists = Pick<Qa, 'userAnswers' | 'userAnswers1'>

/** What a student has handed in for one part; there may be several, the oldest first. */
export interface StudentSubHomework {
  sub_homework_id: number
  correct_count: number
  incorrect_count: number
  /** Seconds. */
  duration: number | string
  student_homework_content: AnswerLists
}

/** A teaching order of the bead formulas. */
export interface ActionOrderItem {
  id: Id
  name: string
}

/** The newest version of an app and its address, by platform. */
export type UpgradeInfo = Partial<Record<'android' | 'ios', { version: string; url: string }>>
