import type { AudioCtrl } from './audio/audioCtrl'
import type { StorageKeys } from './presign'

/** What the device bridge tells of the device; `device_code` is the device identifier. */
export interface DeviceInfo {
  device_code?: string
  system?: { brand?: string }
  [field: string]: unknown
}

/** How numbers are read aloud. Only the number 0 switches an option off. */
export interface ReadingOptions {
  readPlus?: unknown
  readTen?: unknown
}

/** A remembered account: name and password, both enciphered with the account key. */
export interface SavedAccount {
  value: string
  password: string
}

/** A change of password, in the clear; `confirmPwd` repeats the new one. */
export interface PasswordChange {
  oldPwd: string
  newPwd: string
  confirmPwd: string
}

/** The user's own settings of the demonstration abacus. */
export interface AbacusSettings {
  readonly abacusFinger: string
  readonly abacusStyle: string
  readonly abacusSpeed: string
  readonly abacusMulti: string
  setAbacusFinger(finger: string): void
  setAbacusStyle(style: string): void
  setAbacusSpeed(speed: string): void
  setAbacusMulti(order: string): void
}

/** The contest paper in progress; only the contest client has one. */
export interface ContestRecord {
  /** Empty while a training runs. */
  readonly scheduleId: string | number
  readonly currentRound: string | number
  /** 1 time limit, 2 fixed number of questions, 3 elimination round by round. */
  readonly pattern: number
  /** Minutes left of a time-limited paper. */
  readonly remainDuration: number
  /** Seconds that the paper has taken. */
  readonly gameTime: number
  /** Number of the question being answered, from 1. */
  readonly currentQuNumber: number
  readonly totalQuNumber: number
  readonly competitionName: string
  readonly lives?: ExerciseLives
}

/** The lives left in an exercise of the paper in which some were lost. Without any, it is over. */
export interface ExerciseLives {
  exercise: string
  left: number
}

/** Seconds that a paper has taken, and those for which its open question has been open. */
export interface PaperTime {
  gameTime: number
  questionTime: number
}

/** What the student and the teacher app know of their user. */
interface UserFields {
  name?: string
  /** The teaching order of the bead formulas, counted from 1. */
  action_order?: unknown
  read_plus?: unknown
  read_ten?: unknown
}

/** What the floors below the store, and the parts that all front ends share, know of the store. */
export interface AppStore extends Partial<AbacusSettings> {
  readonly scaleNum: string
  readonly isLoading: boolean
  /** It has been loading for too long: the user may go elsewhere. */
  readonly isSlow: boolean
  readonly token: string
  readonly deviceInfo: DeviceInfo
  readonly accountList: readonly SavedAccount[]
  readonly readingOptions?: ReadingOptions
  readonly AC: AudioCtrl
  /** Which of the two tables of teaching orders the formula drills use. */
  readonly formulaType?: 'new' | 'old'
  /** The contest server's base address; only the contest client has one that can change. */
  readonly domain?: string
  /** The voice of the recorded questions. They, too, exist in the contest client only. */
  readonly areaConfig?: { soundPlatform?: string; soundRole?: string }
  /** Where the recordings lie. */
  readonly cosCredentials?: { bucket: string; region: string }
  readonly hasNetwork?: boolean
  /** The language of its texts, where it can be chosen. */
  readonly locale?: string
  readonly isMainZoom?: boolean
  /** The player; `keyboardLayout` is 1 for the large answer keypad, 2 for the small one. */
  readonly userInfo?: { keyboardLayout?: number; userInfo?: UserFields }
  /** The address of the user's picture. */
  readonly avatar?: string
  /** Whether the route and the screen leave room for the side menu. */
  readonly rtCtlVisibleAside?: boolean
  readonly visibleAside?: boolean
  readonly competitionStatus?: ContestRecord
  setScaleNum(scale: string): void
  SET_ISLOADING(loading: boolean): void
  SET_TOKEN(token: string): void
  SET_DEVICE_INFO(device: DeviceInfo): void
  SET_RT_CTL_VISIBLE_ASIDE?(visible: boolean): void
  SET_VISIBLE_ASIDE?(visible: boolean): void
  getCosCredentials?(): Promise<{ body?: StorageKeys }>
  SET_HASNETWORK?(online: boolean): void
  SET_KEYBOARDHEIGHT?(height: number): void
  KEEP_TIME?(time: PaperTime): void
  KEEP_LIVES?(lives: ExerciseLives, unasked: number): void
  NOTE_SIGHT?(isHidden: boolean): void
  /** An exercise is being played, or that is over. */
  NOTE_PLAY?(isPlaying: boolean): void
  SET_CURRENTQUNUMBER?(number: number): void
  LOGOUT(): void
  SET_ACCOUNTLIST(account: { account: string; password: string }): void
  delAccount(account: { account: string; password: string }): void
  /** Asks again for the user's record, where the server has left it out. */
  completeSignIn?(): Promise<unknown>
  /** Changes one field of the user's record, here alone. */
  UPDATE_USERINFO?(change: { key: string; value: unknown }): void
  /** Changes one field of the user's record, on the server first. */
  updateUserInfo?(change: { key: string; value: unknown }): Promise<unknown>
  /** Of the front ends that change passwords. Rejects with the reason of a refusal. */
  setPwd?(change: PasswordChange): Promise<unknown>
}

/** In which points front ends differ for what all of them share. */
export interface FrontEndTraits {
  /** The name under which the question servers know it. */
  readonly terminal: 'ketang' | 'chuti' | 'student' | 'teacher'
  /** Whether exercises are parts of a paper, of which the store holds the contest record. */
  readonly isContest: boolean
  /** Whether questions are recorded. Else the built-in words say them. */
  readonly downloadsSpeech: boolean
  /** The colour of written sums: white for dark pages, or that of the text around them. */
  readonly sumColour: 'default' | 'auto'
}

/** The running app, as everything below its start may use it. */
export interface Host {
  readonly store: AppStore
  readonly frontEnd: FrontEndTraits
  /** Replaces the current screen by the sign-in screen. */
  showLogin(): void
}

let current: Host | undefined

/** Called once at the start of the page, before the first screen, request or sound. */
export function provideHost(host: Host) {
  current = host
}

export function host(): Host {
  if (!current) throw new Error('provideHost has not been called')
  return current
}

export const useAppStore = () => host().store
