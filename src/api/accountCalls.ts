import { request, type ApiReply } from '@/utils/request'

/** What every account record has; its other parts differ from server to server. */
export interface AccountRecord {
  userInfo?: {
    account?: string
    /** A path on the server. */
    avatar?: string | null
    /** The teaching order of the bead formulas, counted from 1. */
    action_order?: number | string
    read_plus?: number
    read_ten?: number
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

/**
 * The account calls of the student, teacher, classroom and question-setting servers. They are alike
 * below a prefix, but for the method by which two of them hand out the user's record.
 */
export function accountCalls<User extends AccountRecord>(
  server: string,
  prefix: string,
  recordMethod: 'GET' | 'POST' = 'GET',
) {
  const call = <Data = unknown>(method: string, path: string, data?: unknown) =>
    request<ApiReply<Data>>({ url: server + prefix + path, method, data })

  return {
    login: (form: SignInForm) => call<Record<string, unknown> | null>('POST', '/login/login', form),
    logout: () => call('POST', '/login/logout'),
    getUserInfo: () => call<User | null>(recordMethod, '/user/getInfo'),
    /** Takes the one field that has changed. */
    updateUserInfo: (field: Record<string, unknown>) => call('PUT', '/user/save', field),
    setPwd: (form: PasswordForm) => call('PUT', '/user/resetPassword', form),
  }
}

export type AccountCalls<User extends AccountRecord> = ReturnType<typeof accountCalls<User>>
