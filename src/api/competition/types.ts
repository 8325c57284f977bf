import type { Pattern } from '@/utils/contestFormat'
import type { ExerciseConfig } from '@/questions/types/exerciseConfig'
import type { QuestionRow } from '@/questions/converters/questionCovert'
import type { TtsItem } from '@/questions/types/ttsItem'

/** Records of the contest server, as it sends and takes them. */

export type Id = string | number

/** Reply envelope; `code` is the text "0" on success. */
export interface CompetitionReply<Body = unknown> {
  code: string
  body: Body
  msg?: string
  message?: string
  /** The one that a sign-in brings. */
  token?: string
}

/** One contest account of a person. */
export interface CompetitionAccount {
  id: Id
  /** The organiser, owner of the logo. */
  committeeId: Id
  loginName: string
  /** True while the account still has its initial password. */
  changeInitialPassword: boolean
  /** What the contestant knows the account by: the contest's name. */
  name?: string
}

export interface UserInfo {
  id: Id
  userName?: string
  readPlus?: number
  readTen?: number
  fontFamily?: string
  language?: string
  /** Answer keypad: 1 large, 2 small. */
  keyboardLayout?: number
}

/** Speech settings of a contest area; they are part of every speech key. */
export interface AreaConfig {
  id: Id
  soundPlatform: string
  soundRole: string
}

/** Result of the second sign-in step. */
export interface SignInBody {
  userNo?: Id
  others: { areaId?: Id; committeeId?: Id }
}

export interface SettingsForm {
  id: Id
  password: string
  newPassword: string
  language: string
  keyboardLayout: number
}

export interface InitialPasswordForm {
  id: Id
  phone: string
  committeeId: Id
  smsCode: string
  password: string
  newPassword: string
}

export interface FileRecord {
  uri: string
}

export interface FileQuery {
  id: Id
  /** 1 organiser's logo, 11 player's picture. */
  objectType: number
}

export interface MergeRequest {
  url: string
  key: Id
  params: Record<string, unknown>
}

/** The reply to the poll. Any field may be absent. */
export interface RecycleInfo {
  competitionStarted?: boolean
  /** The player's schedules of today. */
  scheduleIds?: Id[]
  scheduleInfo?: {
    lastUpdateTimestamp?: number | string
    lastSimpleUpdateTimestamp?: number | string
  }
  consoleInfo?: {
    /** "MONITORING" opens sign-in and answering. */
    stage?: string
    description?: { id?: Id }
    resultPublished?: boolean
  }
  roundInfo?: { currentRound?: number | string }
  playerInfo?: { soundTestState?: string; roundOut?: boolean }
  statistics?: {
    eventPlayersFinishedCount?: number
    eventPlayersTotalCount?: number
    schedulePlayersFinishedCount?: number
    schedulePlayersTotalCount?: number
  }
}

export type { Pattern, TtsItem }

export interface TrainingEvent {
  id: Id
  name?: string
  simpleName?: string
  /** Minutes. */
  duration?: number
  pattern?: Pattern
  /** 1 a ceiling on wrong answers in a round, 2 a floor on its score. */
  knockoutRule?: number
  wrongLimit?: number
  scoreOffline?: number
  /** The player's best score so far. */
  bestScore?: number
}

export interface CompetitionInfo {
  /** 2 on a contest day, else the list of trainings. */
  type: number
  payload: {
    eventName?: string
    scheduleId?: Id
    scheduleName?: string
    scheduleTime?: string
    round?: number | string
    eventMode?: number
    ended?: boolean
    paperState?: string
    events?: TrainingEvent[]
    /** The organiser. */
    committeeName?: string
    groupName?: string
    nextScheduleName?: string
    nextScheduleTime?: string
    /** Names of the contest's events. */
    items?: string[]
    /** Days until the next contest. */
    days?: number
  }
}

/** An event of the day's contest, for its report card. */
export interface EventOfToday {
  competitionType: Id
  eventId: Id
  eventName?: string
  scheduleName?: string
  score?: number
}

/** A question row of a paper. */
export interface Question extends QuestionRow {
  metadata?: { title?: string; data?: Partial<ExerciseConfig> }
  /** Noted when the row arrives: no question can be made of it. */
  isBroken?: boolean
  round?: number
  score?: number
  answer?: string | number
  playerAnswer?: string | number
}

export interface PlayerQuestions {
  questions: Question[]
  /** Minutes. */
  duration: number
  pattern: Pattern
  /** Seconds already used; with results only. */
  answerDuration?: number
  /** Null when none has been answered; with results only. */
  lastAnsweredIndex?: number | null
}

/** One answer, as it is queued on the device and posted. Times are "YYYY-MM-DD HH:mm:ss.SSS". */
export interface AnswerSubmit {
  answer: string
  start: string
  end: string
  questionId: string
  /** Empty in a training. */
  scheduleId: Id
}

export interface TtsCacheInfo {
  /** Events without speech have no list. */
  events: { ttsList?: TtsItem[] }[]
}

/** Temporary access to the object storage. Times are seconds since 1970. */
export interface CosCredentials {
  bucket: string
  region: string
  secretId: string
  secretKey: string
  token: string
  startTime: number
  expireTime: number
}

export interface EventResult {
  playerName?: string
  age?: number
  teamName?: string
  groupName?: string
  competitionDate?: string
  answerDurationInSeconds?: number
  doneQuestionsCount?: number
  rightQuestionCount?: number
  wrongQuestionCount?: number
  score?: number
  scheduleName?: string
  eventName?: string
  results?: {
    previewContent?: string
    questionAnswer?: string
    answer?: string
    result?: unknown
  }[]
}

export interface TrainResult {
  player?: { userName?: string; teamName?: string; num?: number; competitionName?: string }
  eventName?: string
  score?: number
  bestScore?: number
  avgScore?: number
  trainingTime?: string
  donNum?: number
  results?: {
    eventId?: Id
    finishTime?: string
    doneNum?: number
    rightNum?: number
    totalScore?: number
    duration?: number
    maxRound?: number
  }[]
}
