/*
 * Signs players in, by password or by device, and replaces initial passwords after a texted code.
 * A password login seats the player at the device in `world.seats`, which the device login later
 * reads, so that one must come first unless the seat is already filled. Codes wait in
 * `world.smsCodes` under the phone number until they are used or replaced. Passwords are
 * deciphered before they are compared.
 */
import { randomInt } from 'node:crypto'
import type { CompetitionAccount, SignInBody } from '../../src/api/competition/types'
import { greet } from '../contest/conductor'
import { Refusal } from '../web/http'
import { sameId } from '../sameId'
import type { Person, Player, World } from '../world'
import { textsOf, type Area, type Call } from './call'
import { decipher } from './passwords'

const PLAYER_ROLE = 6

/**
 * An unknown account and a wrong password get the same refusal, so the reply doesn't tell which it
 * was.
 */
const wrongPassword = () => new Refusal('100101', '账号或密码错误')

const accountOf =
  (person: Person) =>
  (player: Player): CompetitionAccount => ({
    id: player.id,
    committeeId: player.committeeId,
    loginName: player.loginName,
    changeInitialPassword: Boolean(person.hasInitialPassword),
    name: player.contest,
  })

/** From a phone number and a password to a token. */
export function signInCalls(world: World): Area {
  const byPhone = (phone: string) => world.people.find((person) => person.phone === phone)

  function enter(player: Player, signIn: Call['signIn']): SignInBody {
    // Checked before a token is given, for both ways of signing in.
    if (player.disabled) throw new Refusal('100102', '账号已停用')
    signIn(player)
    greet(world.contests, player.id, player.today)
    return {
      userNo: player.id,
      others: { areaId: player.areaId, committeeId: player.committeeId },
    }
  }

  return {
    open: {
      'POST /user/getAccountByLoginNameAndPassword/open': ({ body }) => {
        const { loginName, password } = textsOf(body, 'loginName', 'password')
        const person = byPhone(loginName)
        // An unknown phone number leaves `person` undefined, which differs from any deciphered
        // text and so ends in the same refusal.
        if (person?.password !== decipher(password)) throw wrongPassword()
        return person.players.map(accountOf(person))
      },

      'POST /auth/app/login': ({ body, signIn }) => {
        const { loginName, password } = textsOf(body, 'loginName', 'password')
        const { others } = body as { others?: unknown }
        // `others` is a record within the body; if it is missing, `textsOf` refuses the call for
        // want of `roleId`.
        const { roleId, deviceCode } = textsOf(others, 'roleId', 'deviceCode')
        if (!sameId(roleId, PLAYER_ROLE)) throw new Refusal('100103', '该账号不是选手账号')

        const isPlayer = (player: Player) => player.loginName === loginName
        // The login name belongs to a player but the password to the person, so both are needed.
        const person = world.people.find(({ players }) => players.some(isPlayer))
        const player = person?.players.find(isPlayer)
        if (!player || person?.password !== decipher(password)) throw wrongPassword()

        // Reached only with the right password. It replaces whoever sat at this device before.
        world.seats.set(deviceCode, player)
        return enter(player, signIn)
      },

      'POST /auth/localDevice/login': ({ body, signIn }) => {
        const player = world.seats.get(textsOf(body, 'deviceCode').deviceCode)
        if (!player) throw new Refusal('100104', '该设备尚未分配选手')
        return enter(player, signIn)
      },

      'POST /auth/logout': ({ token }) => void world.tokens.delete(token),

      'GET /sms/sendSms/open': ({ query }) => {
        const { phone, committeeId } = textsOf(query, 'phone', 'committeeId')
        const isKnown = byPhone(phone)?.players.some((one) => sameId(one.committeeId, committeeId))
        if (!isKnown) throw new Refusal('100201', '该手机号未报名')

        // The number runs from 0 to 999999 and is padded to six digits: 427 becomes 000427.
        const code = String(randomInt(1_000_000)).padStart(6, '0')
        // A phone has one code at a time, so a new request overrides the last. The committee is
        // kept with it because the code counts only for that one.
        world.smsCodes.set(phone, { code, committeeId })
        console.info(`Verification code for ${phone}: ${code}`)
      },

      'POST /tqaUser/changeInitialPassword/open': ({ body }) => {
        const form = textsOf(
          body,
          'id',
          'phone',
          'committeeId',
          'smsCode',
          'password',
          'newPassword',
        )
        const person = byPhone(form.phone)
        const isEntered = person?.players.some(
          ({ id, committeeId }) => sameId(id, form.id) && sameId(committeeId, form.committeeId),
        )
        if (!person || !isEntered) throw new Refusal('100202', '账号与手机号不符')
        if (!person.hasInitialPassword) throw new Refusal('100203', '初始密码已修改，请直接登录')

        const sent = world.smsCodes.get(form.phone)
        // If no code was sent, `sent?.code` is undefined and can't equal the form's text.
        if (sent?.code !== form.smsCode || sent.committeeId !== form.committeeId) {
          throw new Refusal('100204', '验证码错误')
        }
        // This may throw, and does so before anything has changed, so the code can be used for
        // another try. Once the password is set, the code is deleted and can't serve twice.
        person.password = newPassword(form)
        person.hasInitialPassword = false
        world.smsCodes.delete(form.phone)
      },
    },
  }
}

/** The password that a form sets, typed twice. */
export function newPassword(form: { password: string; newPassword: string }): string {
  // The two are compared as plain text, and emptiness is tested only after deciphering.
  const password = decipher(form.password)
  if (password !== decipher(form.newPassword)) throw new Refusal('100205', '两次密码输入不一致')
  if (!password) throw new Refusal('100206', '密码不能为空')
  return password
}
