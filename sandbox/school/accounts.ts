/*
 * Gives an app its login, logout, user record and password calls, all under the prefix it is made
 * with. Login finds the user in the group's `accounts` and files a new token for them in `tokens`,
 * through which signed-in calls later get their user. Changes are written straight to that user.
 */
import { randomBytes } from 'node:crypto'
import { textsOf } from '../rest/call'
import { Refusal } from '../web/http'
import type { GroupCalls } from './calls'
import { DAY, timeOf } from './dates'
import { CONTACT, type Group } from './school'

const isName = (value: unknown) => typeof value === 'string' && value.trim() !== ''
const isOption = (value: unknown) => value === 0 || value === 1

/** The fields that users change themselves, and what is taken for each. */
const ownFields = new Map<string, (value: unknown) => boolean>([
  ['name', isName],
  ['avatar', (value) => typeof value === 'string' && value.startsWith('/files/')],
  ['read_plus', isOption],
  ['read_ten', isOption],
  ['action', isName],
  ['action_order', (value) => /^[1-9]\d*$/.test(String(value))],
])

/**
 * What everybody does with an account. The apps differ in the prefix, in the field that brings the token
 * (without one the header does), and in the method that fetches the record.
 */
export const accountCalls = (
  { accounts, tokens }: Group,
  prefix: string,
  tokenField?: string,
  recordMethod: 'GET' | 'POST' = 'GET',
): GroupCalls => ({
  open: {
    [`POST ${prefix}/login/login`]: ({ body, sendToken }) => {
      const { account, password } = textsOf(body, 'account', 'password')
      const user = accounts.find((one) => one.account === account)
      if (user?.password !== password) throw new Refusal('1', '账号或密码错误')
      const token = randomBytes(24).toString('base64url')
      tokens.set(token, user)
      // The token travels either in the body under the app's own field or in the header, not both.
      if (tokenField) return { [tokenField]: token }
      sendToken(token)
    },
  },
  signedIn: {
    [`POST ${prefix}/login/logout`]: ({ token }) => void tokens.delete(token),

    // `password: undefined` comes after the spread and so overrides the real one; JSON then leaves
    // it out. `surplus_time` may be a fraction and turns negative once the expiry has passed.
    [`${recordMethod} ${prefix}/user/getInfo`]: ({ user }) => ({
      userInfo: {
        ...user,
        password: undefined,
        ...(user.expire_time && { surplus_time: (timeOf(user.expire_time) - Date.now()) / DAY }),
      },
      setting: { contact_mobile: CONTACT, qrcode: '/files/qrcode.svg' },
    }),

    [`PUT ${prefix}/user/save`]: ({ user, body }) => {
      const changes = Object.entries(body ?? {})
      // A name missing from `ownFields` fails like a bad value, and a single failure refuses the
      // whole form before anything is written. An empty body passes and changes nothing.
      if (!changes.every(([name, value]) => ownFields.get(name)?.(value))) {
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
