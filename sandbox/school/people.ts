/** A student or a teacher. */
export interface Account {
  account: string
  password: string
  name: string
  /** Path of the picture on this server; empty without one. */
  avatar: string
  read_plus: number
  read_ten: number
  action_order: number
}

/** All who sign in at the same place. */
export interface Group {
  accounts: Account[]
  /** Who holds which token. */
  tokens: Map<string, Account>
}

/** What the students' and teachers' server knows. */
export interface School {
  institution: { name: string }
  students: Group
  teachers: Group
}

const person = (account: string, name: string, avatar = ''): Account => ({
  account,
  password: '123456',
  name,
  avatar,
  read_plus: 1,
  read_ten: 1,
  action_order: 1,
})

const group = (...accounts: Account[]): Group => ({ accounts, tokens: new Map() })

export const createSchool = (): School => ({
  institution: { name: '青禾珠心算学校' },
  students: group(person('s1001', '林小满', '/files/lin.svg'), person('s1002', '周子航')),
  teachers: group(person('t01', '沈老师')),
})
