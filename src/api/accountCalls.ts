import type { ServerCall } from '@/utils/httpClient'
import { request, type ApiReply } from '@/utils/request'

/** What every account record has; its other parts differ from server to server. */
export interface AccountRecord {
  userInfo?: {
    account?: string
    name?: string
    /** A path on the server. */
    avatar?: string | null
    /** The teaching order of the bead formulas, counted from 1. */
    action_order?: number | string
    read_plus?: number | string
    read_ten?: number | string
  }
}

export interface SignInForm {
  account: string
  password: string
  device_code?: string
}

interface PasswordForm {
  old_password: string
  password: string
  repassword: string
}

export type CallOptions = Pick<ServerCall, 'isQuiet' | 'isSignIn' | 'ownToken' | 'signal'>

/**
 * Makes the calls of one app: to its server, under its prefix. What a GET is given travels in the
 * address, an empty text included; anything else in the body.
 */
export const callsTo =
  (server: () => string, prefix: string) =>
  <Data = unknown>(
    method: 'GET' | 'POST' | 'PUT' | 'DELETE',
    path: string,
    data?: object,
    options?: CallOptions,
  ) =>
    request<ApiReply<Data>>({
      ...options,
      url: server() + prefix + path,
      method,
      ...(method === 'GET' ? { params: data } : { data }),
    })

/**
 * The account calls of the student, teacher, classroom and question-setting servers. They are alike,
 * but for the method by which two of them hand out the user's record.
 */
export const accountCalls = <User extends AccountRecord>(
  call: ReturnType<typeof callsTo>,
  recordMethod: 'GET' | 'POST' = 'GET',
) => ({
  login: (form: SignInForm, signal?: AbortSignal) =>
    call<Record<string, unknown> | null>('POST', '/login/login', form, {
      isSignIn: true,
      isQuiet: true,
      signal,
    }),
  logout: () => call('POST', '/login/logout', undefined, { isQuiet: true }),
  getUserInfo: (options?: CallOptions) =>
    call<User | null>(recordMethod, '/user/getInfo', undefined, options),
  /** Takes the one field that has changed. */
  updateUserInfo: (field: Record<string, unknown>) => call('PUT', '/user/save', field),
  setPwd: (form: PasswordForm) => call('PUT', '/user/resetPassword', form),
})

export type AccountCalls<User extends AccountRecord> = ReturnType<typeof accountCalls<User>>
