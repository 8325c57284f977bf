/*
 * The settings of a build, and the front ends that take each one. The build reads this table: a bundle holds
 * what its front end takes here, its content policy allows the servers among it, and where something is
 * needed and missing there is no build.
 */

type FrontEndName = 'competition' | 'student' | 'teacher' | 'classroom' | 'testpaper'

interface BuildSetting {
  neededBy?: readonly FrontEndName[]
  /** What is wrong with an app that needs it and has none. */
  without?: string
  /** What a value that is there has to be like, and what is wrong with any other. */
  form?: RegExp
  otherwise?: string
  /** These have a default. */
  takenBy?: readonly FrontEndName[]
  /** It holds the address of a server that the app calls, a list of servers, or the address of a page. */
  leadsTo?: 'server' | 'servers' | 'page'
}

const CONTEST = ['competition'] as const
const SCHOOL = ['student', 'teacher'] as const
const CLASSROOM = ['classroom', 'testpaper'] as const
const ALL = [...CONTEST, ...SCHOOL, ...CLASSROOM]

const table = {
  APP_TITLE: { neededBy: ALL, without: 'the sign-in screen has no title' },
  APP_SHORT_NAME: { neededBy: ALL, without: 'page title and terms lack the name' },
  APP_ACCOUNT_KEY: { neededBy: ALL, without: 'the app does not open' },

  APP_SM4_KEY: {
    neededBy: CONTEST,
    without: 'nobody can sign in',
    form: /^[ -~]{16}$/,
    otherwise: 'is not 16 ASCII characters: one with # stands in quotes, and $ is written \\$',
  },
  APP_OPERATOR: { neededBy: CONTEST, without: 'the terms name no operator' },
  APP_OPERATOR_PHONE: { neededBy: CONTEST, without: 'nobody knows where to call' },
  APP_OPERATOR_EMAIL: { neededBy: CONTEST, without: 'nobody knows where to write' },
  APP_OPERATOR_ADDRESS: { neededBy: CONTEST, without: 'the terms lack the postal address' },
  APP_PRIVACY_UPDATED: { neededBy: CONTEST, without: 'the privacy policy has no date' },
  APP_PRIVACY_EFFECTIVE: { neededBy: CONTEST, without: 'the privacy policy begins on no day' },
  APP_COMPETITION_DOMAIN: { takenBy: CONTEST, leadsTo: 'server' },
  APP_API_COMPETITION: { takenBy: CONTEST },
  APP_WEBSOCKET_URL: { takenBy: CONTEST },
  APP_SERVERS: { takenBy: CONTEST, leadsTo: 'servers' },
  APP_COS_DOMAIN: { takenBy: CONTEST, leadsTo: 'server' },
  APP_AGREEMENT_URL: { takenBy: CONTEST, leadsTo: 'page' },
  APP_FONT: { takenBy: CONTEST },

  APP_TERMS_URL: {
    takenBy: CONTEST,
    neededBy: SCHOOL,
    without: 'the links to the terms lead nowhere',
    leadsTo: 'page',
  },
  APP_BASE_API_STUD_TCR: { neededBy: SCHOOL, without: 'nobody can sign in', leadsTo: 'server' },
  APP_BASE_API_3: { neededBy: SCHOOL, without: 'most drills have no questions', leadsTo: 'server' },
  APP_BASE_API_4: {
    neededBy: SCHOOL,
    without: 'level drills have no questions',
    leadsTo: 'server',
  },

  APP_BASE_API: { neededBy: CLASSROOM, without: 'nobody can sign in', leadsTo: 'server' },
  APP_BASE_API_1: { neededBy: ['testpaper'], without: 'no question is taken', leadsTo: 'server' },
} satisfies Record<string, BuildSetting>

export type SettingName = keyof typeof table

export const buildSettings: Record<SettingName, BuildSetting> = table
