import { randomBytes } from 'node:crypto'
import { textsOf } from '../rest/call'
import { Refusal } from '../web/http'
import type { Account, Group } from './people'

export interface SchoolCall {
  body: unknown
  token: string
}

/** The calls of one group, each under its method and path. What a function returns is the reply's `data`. */
export interface GroupCalls {
  open: Record<string, (call: SchoolCall) => unknown>
  /** Calls that need a token of the group. */
  signedIn: Record<string, (call: SchoolCall & { user: Account }) => unknown>
}

const OWN_FIELDS = ['name', 'avatar', 'read_plus', 'read_ten', 'action_order']

/** What everybody does with an account. The groups differ in the prefix and the token's name. */
export const accountCalls = (
  { accounts, tokens }: Group,
  prefix: string,
  tokenField: string,
): GroupCalls => ({
  open: {
    [`POST ${prefix}/login/login`]: ({ body }) => {
      const { account, password } = textsOf(body, 'account', 'password')
      const user = accounts.find((one) => one.account === account)
      if (user?.password !== password) throw new Refusal('1', '账号或密码错误')
      const token = randomBytes(24).toString('base64url')
      tokens.set(token, user)
      return { [tokenField]: token }
    },
  },
  signedIn: {
    [`POST ${prefix}/login/logout`]: ({ token }) => void tokens.delete(token),

    [`GET ${prefix}/user/getInfo`]: ({ user }) => ({
      userInfo: { ...user, password: undefined },
      setting: { contact_mobile: '400-000-0000', qrcode: '' },
    }),

    [`PUT ${prefix}/user/save`]: ({ user, body }) => {
      const changes = Object.entries(body ?? {})
      if (!changes.every(([name]) => OWN_FIELDS.includes(name))) {
        throw new Refusal('1', '该信息不能修改')
      }
      Object.assign(user, Object.fromEntries(changes))
    },

    [`PUT ${prefix}/user/resetPassword`]: ({ user, body }) => {
      const form = textsOf(body, 'old_password', 'password', 'repassword')
      if (form.old_password !== user.password) throw new Refusal('1', '原密码错误')
      if (form.password !== form.repassword) throw new Refusal('1', '两次密码输入不一致')
      if (!form.password) throw new Refusal('1', '密码不能为空')
      user.password = form.password
    },
  },
})
