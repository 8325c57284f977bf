import type { AccountRecord } from '../accountCalls'
import type { HomeworkClass, Id, StudentSubHomework, SubHomework } from '../schoolTypes'

/** The signed-in teacher. */
export interface TeacherUserInfo extends AccountRecord {
  userInfo?: AccountRecord['userInfo'] & {
    /** Name of the chosen teaching order. */
    action?: string
  }
}

export interface InstitutionInfo {
  /** As certificates print it. */
  personal_name?: string
  personal_contact?: string
}

export interface TeacherClassRecord {
  id: Id
  name: string
  studentCount: number
}

export interface ClassStudentRecord {
  id: Id
  nickname: string
  account: string
  /** Path of the picture; empty without one. */
  avatar: string
}

export interface TeacherHomeworkItem {
  id: Id
  title: string
  start_time: string
  end_time: string
  /** None when the class has been deleted. */
  classes: HomeworkClass | null
  /** Students who have not finished it. */
  notCount: number
  /** Students whose work awaits a comment. */
  notCommentCount: number
}

export interface HomeworkQuery {
  page: number
  limit: number
  /** 0 all, 1 in progress, 2 to come, 3 expired. */
  status?: number
  /** Part of the name of a class or student. */
  key?: string
}

/** One student's work on one homework. */
export interface StudentHomeworkReview {
  homework: { title: string }
  subHomework: SubHomework[]
  studentSubHomework: StudentSubHomework[]
  /** Seconds. */
  totalTime: number
}

/** The two days as "YYYY-MM-DD". */
export interface DateRange {
  start_time: string
  end_time: string
}

export interface StudentSituationQuery extends DateRange {
  student_id: Id
  page: string
  limit: number
  /** Empty: all. */
  is_comment: '' | '0' | '1'
}

/** The texts of a certificate. */
export interface RewardTexts {
  title: string
  description: string
  conclusion: string
}

export type CustomReward = RewardTexts & { id: Id }
