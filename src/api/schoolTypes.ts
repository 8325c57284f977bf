import type { SavedExercise } from '@/questions/savedExercise'
import type { Qa } from '@/questions/types/qa'
import type { Source } from '@/questions/types/sources'

/** Records that both the students' and the teachers' app exchange with their server. */

/** Most are numbers. One that a number can't hold comes and goes as a text. */
export type Id = string | number

/** One page of a list. `total` counts the rows of all pages. */
export interface Page<Row = unknown> {
  data: Row[]
  total: number
  per_page?: number
  current_page?: number
  last_page?: number
}

/**
 * The tab on which a task was made, but for the one of tasks that are only spoken about. All but the
 * three oldest bear the name of their questions' source.
 */
export type DrillTaskMode = 'zzct' | 'kjct' | 'jbct' | Source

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
export interface SubHomework<PartId = Id> {
  id: PartId
  homework_content: SelectedTaskRow
}

/** The answers to one exercise. */
export type AnswerLists = Pick<Qa, 'userAnswers' | 'userAnswers1'>

/** What a student has handed in for one part; there may be several, the oldest first. */
export interface StudentSubHomework {
  sub_homework_id: Id
  correct_count: number
  incorrect_count: number
  /** Seconds. */
  duration: number | string
  student_homework_content: AnswerLists
}

/** A homework as it is published. */
export interface AddTaskPayload {
  title: string
  target_student: { classId: Id; student: Id[] }
  /** "YYYY-MM-DD HH:mm:ss" on the clocks of UTC+8. */
  start_time: string
  end_time: string
  ruls: 'once'
  /** The ticked weekdays; 0 is Sunday. */
  arrange_week: number[]
  selected_task_list: SelectedTaskRow[]
}

/** A task that its teacher can use again. */
export interface UserTaskRecord {
  id: Id
  user_id: Id
  is_lock: boolean
  content: SelectedTaskRow
}

/** The class of a homework, with the count of its students. */
export interface HomeworkClass {
  classes_name: string
  studen_count: number
}

/** A published homework, as its teacher sees it. */
export interface TeacherHomeworkDetail {
  id: Id
  title: string
  start_time: string
  end_time: string
  status: number
  ruls: string
  classes_id: Id
  /** None when the class has been deleted. */
  classes: HomeworkClass | null
  subHomework: SubHomework[]
}

/** How one student got on with a homework. */
export interface HomeworkStudentRow {
  /** Of this student's share of the homework. */
  id: Id
  student_id: Id
  nickname: string
  /** Empty or "-" until then. */
  done_time: string
  incorrectTotalCount: number
  /** With its percent sign. */
  correctRate: string
  /** Empty without one. */
  comment: string
}

/** A student's figures over a range of days. */
export interface StudentStatisticalRecord {
  nickname: string
  classes_name: string
  /** Homework given, and how much of it is not finished. */
  totalCount: number
  notCount: number
  /** Questions done. */
  totalSmallCount: number
  correctRate: string
  /** Of what was handed in first for each part. */
  firstCorrectRate: string
}

export type StudentOverviewRow = StudentStatisticalRecord & { id: Id }

/** One homework among those of a student. */
export interface StudentSituationRow {
  /** Of this student's share of the homework. */
  id: Id
  student_id: Id
  nickname: string
  title: string
  /** Questions done. */
  totalSmallCount: number
  incorrectTotalCount: number
  /** Only the number 1 means done. */
  done: number
  /** Empty or "-" until then. */
  done_time: string
  /** Seconds. */
  firstTotalTime: number
  totalTime: number
  firstCorrectRate: string
  comment: string
}

/** A teaching order of the bead formulas. */
export interface ActionOrderItem {
  id: Id
  name: string
}

/** The newest version of an app and its address, by platform. */
export type UpgradeInfo = Partial<Record<'android' | 'ios', { version: string; url: string }>>
