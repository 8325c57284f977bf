import { randomUUID } from 'node:crypto'
import type {
  AreaConfig,
  CosCredentials,
  Id,
  TtsItem,
  UserInfo,
} from '../src/api/competition/types'
import { contestEvents, type ContestEvent } from './contest/events'
import { createContests, type Contests } from './contest/record'
import type { School } from './school/school'
import { createTerm } from './school/term'

interface Organiser {
  id: Id
  /** Name of its logo in `files/`. */
  picture: string
}

/** One contest account: a person who takes part in one organiser's contest. */
export interface Player {
  id: Id
  loginName: string
  committeeId: Id
  contest: string
  areaId: Id
  /** Name of the player's picture in `files/`. */
  picture?: string
  disabled?: boolean
  age: number
  teamName: string
  groupName: string
  /** The contest day that a sign-in opens; without one there are trainings. */
  today?: readonly ContestEvent[]
  info: Omit<UserInfo, 'id'>
}

export interface Person {
  /** What this person is there to show. */
  shows: string
  phone: string
  password: string
  hasInitialPassword?: boolean
  players: Player[]
}

/** Everything that the servers know. It lives as long as the service. */
export interface World {
  organisers: Organiser[]
  areas: AreaConfig[]
  people: Person[]
  contests: Contests
  school: School
  /** Opens the previews of events. */
  previewToken: string
  /** Who holds which token. */
  tokens: Map<string, Player>
  /** Who sits at which device, by device code. */
  seats: Map<string, Player>
  /** The last verification code sent to each phone. */
  smsCodes: Map<string, { code: string; committeeId: string }>
  /** What is read aloud, by schedule id; that of the trainings stands under `TRAINING`. */
  speech: Map<string, TtsItem[]>
  /** The keys to the object storage that were handed out, by their id. */
  storageKeys: Map<string, CosCredentials>
  /** How long new ones will be valid, in seconds. */
  storageKeyLifetime: number
}

export const TRAINING = 'training'

const child = (userName: string, age: number): Pick<Player, 'age' | 'info'> => ({
  age,
  info: { userName, readPlus: 1, readTen: 1, language: 'zh_CN', keyboardLayout: 1 },
})

const HAITANG = {
  committeeId: 21,
  areaId: 31,
  contest: '第六届海棠杯少儿珠心算大赛',
  teamName: '海棠小学一队',
  groupName: '儿童组',
  today: contestEvents,
}
const QINGHE = {
  committeeId: 22,
  areaId: 32,
  contest: '青禾珠心算城市联赛·春季站',
  teamName: '青禾少年宫',
  groupName: '少年组',
}

const people = (): Person[] => [
  {
    shows: 'two contest accounts: a contest day with one organiser, trainings with the other',
    phone: '13800000001',
    password: '123456',
    players: [
      { ...HAITANG, id: 1001, loginName: 'HT1001', picture: 'lin.svg', ...child('林小满', 9) },
      { ...QINGHE, id: 1002, loginName: 'QH1002', picture: 'lin.svg', ...child('林小满', 9) },
    ],
  },
  {
    shows: 'the trainings, in a single contest account: signed in without a tap',
    phone: '13800000002',
    password: '123456',
    players: [
      { ...QINGHE, id: 1003, loginName: 'QH1003', picture: 'zhou.svg', ...child('周子航', 10) },
    ],
  },
  {
    shows: 'initial password: asks for a new one and a code, which is printed here',
    phone: '13800000003',
    password: '123456',
    hasInitialPassword: true,
    players: [
      { ...HAITANG, id: 1004, loginName: 'HT1004', ...child('许知夏', 8) },
      { ...QINGHE, id: 1005, loginName: 'QH1005', ...child('许知夏', 8) },
    ],
  },
  {
    shows: 'a disabled account, refused after the account lookup',
    phone: '13800000004',
    password: '123456',
    players: [
      { ...HAITANG, id: 1006, loginName: 'HT1006', disabled: true, ...child('陈一诺', 11) },
    ],
  },
  {
    shows: 'a contest day: the first countdown begins 20 seconds after the sign-in',
    phone: '13800000005',
    password: '123456',
    players: [{ ...HAITANG, id: 1007, loginName: 'HT1007', ...child('沈嘉禾', 9) }],
  },
]

type ContestOptions = Parameters<typeof createContests>[0]

export const createWorld = (options: ContestOptions & { school?: School } = {}): World => ({
  organisers: [
    { id: HAITANG.committeeId, picture: 'haitang.svg' },
    { id: QINGHE.committeeId, picture: 'qinghe.svg' },
  ],
  areas: [
    { id: HAITANG.areaId, soundPlatform: 'sandbox', soundRole: 'xiaotang' },
    { id: QINGHE.areaId, soundPlatform: 'sandbox', soundRole: 'xiaohe' },
  ],
  people: people(),
  contests: createContests(options),
  school: options.school ?? createTerm(options.seed),
  previewToken: randomUUID(),
  tokens: new Map(),
  seats: new Map(),
  smsCodes: new Map(),
  speech: new Map(),
  storageKeys: new Map(),
  storageKeyLifetime: 15 * 60,
})

/** What to type on the sign-in screen, and what it leads to. */
export const accounts = people().map(({ phone, password, shows }) => ({
  loginName: phone,
  password,
  shows,
}))
