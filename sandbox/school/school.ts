import type {
  ActionOrderItem,
  Id,
  StudentSubHomework,
  SubHomework,
  UpgradeInfo,
  UserTaskRecord,
} from '../../src/api/schoolTypes'
import type { ThroughSaveRecord } from '../../src/api/student/types'
import type { RewardTexts } from '../../src/api/teacher/types'
import manifest from '../../package.json' with { type: 'json' }
import { clockText, daysLater } from './dates'
import { createCourse, type Stage } from './stages'

/** A student or a teacher. */
export interface Account {
  id: Id
  account: string
  password: string
  name: string
  /** Path of the picture on this server; empty without one. */
  avatar: string
  read_plus: number
  read_ten: number
  action?: string
  action_order: number | string
  /** Until when a student may practise. */
  expire_time?: string
}

/** All who sign in at the same place. */
export interface Group {
  accounts: Account[]
  /** Who holds which token. */
  tokens: Map<string, Account>
}

export interface SchoolClass {
  id: Id
  name: string
  teacher: Account
  students: Account[]
}

/** What a student has handed in for one part, and when. */
export type Submission = StudentSubHomework & { create_time: string }

/** One student's share of a homework. */
export interface StudentWork {
  id: Id
  student: Account
  /** The oldest first. */
  submissions: Submission[]
  /** The teacher's; empty without one. */
  comment: string
}

export interface Homework {
  id: Id
  title: string
  teacher: Account
  schoolClass: SchoolClass
  /** On the clocks of UTC+8. */
  start: string
  end: string
  parts: SubHomework[]
  works: StudentWork[]
}

/** A certificate that a teacher has designed. */
export type Reward = RewardTexts & { id: Id; teacher: Account; create_time: string }

/** One that was given to a student. It stays when its design is deleted. */
export type Diploma = RewardTexts & { id: Id; student: Account; create_time: string }

export type StageResult = ThroughSaveRecord & { student: Account; create_time: string }

/** What the students' and teachers' server knows. Lists begin with what was made last. */
export interface School {
  now(): number
  nextId(): Id
  /** Each app reads the names it knows. */
  institution: { name: string; personal_name: string; personal_contact: string }
  students: Group
  teachers: Group
  classes: SchoolClass[]
  teachingOrders: ActionOrderItem[]
  /** Of both apps. */
  versions: UpgradeInfo
  homework: Homework[]
  savedTasks: UserTaskRecord[]
  rewards: Reward[]
  diplomas: Diploma[]
  stages: Stage[]
  stageResults: StageResult[]
  /** The days on which students were signed in. */
  visits: Map<Account, Set<string>>
  /** By their path. */
  uploads: Map<string, File>
}

const NAME = '青禾珠心算学校'
export const CONTACT = '400-000-0000'

export const person = (id: Id, account: string, name: string, avatar = ''): Account => ({
  id,
  account,
  password: '123456',
  name,
  avatar,
  read_plus: 1,
  read_ten: 1,
  action_order: 1,
})

const group = (...accounts: Account[]): Group => ({ accounts, tokens: new Map() })

/** As some servers count their records: a number can't hold it, and the apps have it as a text. */
export const longId = (count: number): Id => `17${String(count).padStart(17, '0')}`

/** A school with one class, before anything has happened. Its clock and its ids may be any. */
export function createSchool(
  now: School['now'] = Date.now,
  idOf: (count: number) => Id = (count) => count,
): School {
  const students = group(
    person(idOf(1001), 's1001', '林小满', '/files/lin.svg'),
    person(idOf(1002), 's1002', '周子航'),
  )
  for (const [index, student] of students.accounts.entries()) {
    student.expire_time = daysLater(clockText(now()), 20 + index * 180)
  }
  const teachers = group(person(idOf(1), 't01', '沈青'))
  const offer = { version: manifest.version, url: 'https://example.com/download' }
  let lastId = 2000
  return {
    now,
    nextId: () => idOf((lastId += 1)),
    institution: { name: NAME, personal_name: NAME, personal_contact: CONTACT },
    students,
    teachers,
    classes: [
      {
        id: idOf(1),
        name: '启蒙一班',
        teacher: teachers.accounts[0],
        students: [...students.accounts],
      },
    ],
    teachingOrders: ['一', '二', '三', '四', '五', '六'].map((number, index) => ({
      id: idOf(index + 11),
      name: `口诀顺序${number}`,
    })),
    versions: { android: offer, ios: offer },
    homework: [],
    savedTasks: [],
    rewards: [],
    diplomas: [],
    stages: createCourse(idOf),
    stageResults: [],
    visits: new Map(),
    uploads: new Map(),
  }
}
