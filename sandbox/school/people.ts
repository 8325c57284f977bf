import type { ActionOrderItem, UpgradeInfo } from '../../src/api/schoolTypes'
import manifest from '../../package.json' with { type: 'json' }

/** A student or a teacher. */
export interface Account {
  id: number
  account: string
  password: string
  name: string
  /** Path of the picture on this server; empty without one. */
  avatar: string
  read_plus: number
  read_ten: number
  action?: string
  action_order: number | string
}

/** All who sign in at the same place. */
export interface Group {
  accounts: Account[]
  /** Who holds which token. */
  tokens: Map<string, Account>
}

export interface SchoolClass {
  id: number
  name: string
  teacher: Account
  students: Account[]
}

/** What the students' and teachers' server knows. */
export interface School {
  /** Each app reads the names it knows. */
  institution: { name: string; personal_name: string; personal_contact: string }
  students: Group
  teachers: Group
  classes: SchoolClass[]
  teachingOrders: ActionOrderItem[]
  /** Of both apps. */
  versions: UpgradeInfo
}

const NAME = '青禾珠心算学校'
export const CONTACT = '400-000-0000'

const person = (id: number, account: string, name: string, avatar = ''): Account => ({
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

export function createSchool(): School {
  const students = group(
    person(1001, 's1001', '林小满', '/files/lin.svg'),
    person(1002, 's1002', '周子航'),
  )
  const teachers = group(person(1, 't01', '沈青'))
  const offer = { version: manifest.version, url: 'https://example.com/download' }
  return {
    institution: { name: NAME, personal_name: NAME, personal_contact: CONTACT },
    students,
    teachers,
    classes: [
      { id: 1, name: '启蒙一班', teacher: teachers.accounts[0], students: students.accounts },
    ],
    teachingOrders: ['一', '二', '三', '四', '五', '六'].map((number, index) => ({
      id: index + 11,
      name: `口诀顺序${number}`,
    })),
    versions: { android: offer, ios: offer },
  }
}
