import type { AccountRecord } from '../accountCalls'
import type {
  AnswerLists,
  Id,
  SelectedTaskRow,
  StudentSubHomework,
  SubHomework,
} from '../schoolTypes'

/** The signed-in student. */
export interface StudentUserInfo extends AccountRecord {
  userInfo?: AccountRecord['userInfo'] & {
    /** The date on which the account expires. */
    expire_time?: string
    /** Days until then. */
    surplus_time?: number
  }
  /** Of the student's institution. */
  setting?: {
    contact_mobile?: string | number
    /** Path of a picture for the share poster; empty without one. */
    qrcode?: string
  }
}

export interface InstitutionInfo {
  name?: string
}

export interface StudentHomeworkItem {
  id: Id
  title: string
  start_time: string
  end_time: string
  /** Only the number 1 means done. */
  done: number
  /** Empty or "-" until then. */
  done_time: string
  /** With its percent sign. */
  correctRate: string
  /** The teacher's remark; empty without one. */
  comment: string
}

export interface StudentHomeworkDetail {
  homework: { title: string; end_time: string }
  subHomework: SubHomework[]
  studentSubHomework: StudentSubHomework[]
  done: number
  done_time: string
  comment: string
  /** Seconds. */
  totalTime: number | string
  correctRate: string
}

/** One part of a homework, played. Its numbers travel as texts, but for the seconds that it took. */
export interface HomeworkSaveRecord {
  duration: number
  sub_homework_id: string
  student_homework_id: string
  correct_count: string
  incorrect_count: string
  student_homework_content: AnswerLists
}

/** A card of the practice menu. */
export interface ModularItem {
  name: string
  is_show: unknown
}

export interface StudentAwardSummary {
  loginDays: number
  /** Questions done. */
  totalCount: number
  /** Seconds. */
  totalTime: number
  totalAwardCount: number
  awardList: {
    id: Id
    name: string
    /** Earned. */
    active: unknown
    date: string
    condition_day: number
  }[]
}

export interface StudentUserData {
  /** What teachers have awarded. */
  rewardList: {
    id: Id
    title: string
    description: string
    conclusion: string
    create_time: string
  }[]
  /** Days with practice, and how many of them the last ones in a row are. */
  totalCount: number
  day: number
}

/** A stage of the level challenge, with the student's results. */
export interface ThroughStage {
  id: Id
  title: string
  subThroughCount: number
  subThrough: {
    id: Id
    through_id: Id
    title: string
    /** The questions are made on the device. */
    taskitem: Pick<SelectedTaskRow, 'mode' | 'data'>[]
  }[]
  studentThrough: { through_id: Id; sub_through_id: Id; star: number }[]
}

export interface ThroughSaveRecord {
  through_id: Id
  sub_through_id: Id
  correct_count: number
  incorrect_count: number
  duration: number
  star: number
  student_through_content: AnswerLists[]
}

/** The stars for a percentage of right answers, from the lowest one up. */
export interface StarRange {
  rate: number
  star: number
}
