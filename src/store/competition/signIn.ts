import { delay } from 'es-toolkit'
import type { Ref } from 'vue'
import * as api from '@/api/competition'
import type { Id } from '@/api/competition/types'
import { clock } from '@/utils/hiddenTime'
import { isStumble, ServerFailure } from '@/utils/serverFailure'
import { encryptECB } from '@/utils/sm4'
import { joinSignIns } from '../base/joinSignIns'
import type { Persistence } from '../base/persistence'
import type { ContestProgress } from './progress'
import type { Session } from './session'

const AVATAR = 11
/** Milliseconds that a sign-in waits for what may also come later. */
const PATIENCE = 20_000
/** Milliseconds until the server is asked once more to let in whom the organisers have chosen. */
const PAUSE = 3000

/** What a person types. */
interface Person {
  loginName: string
  password: string
}

interface Parts {
  token: Ref<string>
  /** The name typed at the last sign-in. */
  accountName: Ref<string>
  session: Session
  progress: ContestProgress
  /** What else ends with a player's visit. */
  endVisit: () => void
}

/** The player's way in, and out. */
export function useSignIn(
  { mutation, setter }: Persistence,
  { token, accountName, session, progress, endVisit }: Parts,
) {
  const SET_TOKEN = setter(token)
  /** Counts sign-ins and sign-outs. */
  let visit = 0
  /** What comes after the next one of them must not reach the next player. */
  function whileHere<Reply>(reply: Promise<Reply>): Promise<Reply> {
    const own = visit
    return reply.finally(() => {
      if (own !== visit) throw new ServerFailure('The player has left', { told: true })
    })
  }

  /** The account that somebody has chosen here, once the server has let them in. */
  let accepted: string | undefined

  function leave() {
    visit += 1
    signIns.forget()
    accepted = undefined
    // An open paper goes on.
    progress.countAbsence()
    session.userInfo.value = {}
    session.avatar.value = ''
    token.value = ''
  }

  /** The server has ended the sign-in, if there was one. */
  const LOGOUT = mutation(() => {
    const hasExpired = token.value !== ''
    leave()
    if (hasExpired) progress.EXCUSE_SIGN_IN()
  })

  /** Whoever has left misses nothing. */
  const noteMissing = (what: string) => (error: unknown) => {
    if (error instanceof ServerFailure && error.told) return
    console.error(`The player's ${what} does not come:`, String(error))
  }

  async function getUserAvater(signal?: AbortSignal) {
    const { id = '' } = session.userInfo.value
    const { body } = await whileHere(api.getFile({ id, objectType: AVATAR }, signal))
    session.SET_AVATAR(body[0]?.uri)
  }

  async function getUserInfo(signal?: AbortSignal) {
    const { body } = await whileHere(api.getUserInfo(signal))
    session.SET_USERINFO(body)
    // There is a picture that fits everybody: nobody stays outside for want of their own.
    await getUserAvater(signal).catch(noteMissing('picture'))
    return true
  }

  /** The same for whoever can go on without it. */
  const askForPlayer = () => getUserInfo().catch(noteMissing('record'))

  async function getAreaConfig(areaId: Id, signal?: AbortSignal) {
    const { body } = await whileHere(api.getCompetitionArea(areaId, signal))
    // A reply that lacks something takes no voice away.
    session.SET_AREACONFIG({ ...session.areaConfig.value, ...body })
  }
  const getOwnArea = (signal?: AbortSignal) =>
    getAreaConfig(session.areaConfig.value.id ?? '', signal)

  /** Lets a player in. Of two sign-ins that cross, the later one counts. */
  async function enter(call: ReturnType<typeof api.login2>) {
    visit += 1
    const reply = await whileHere(call)
    SET_TOKEN(reply.token ?? '')
    session.ENTER_AREA(reply.body.others.areaId)
    return reply
  }

  let waits = 0
  let waitingSince = 0
  /** Whom the server has sent back to the form pays for nothing while it lets them wait there. */
  async function excuseWait<Reply>(reply: Promise<Reply>): Promise<Reply> {
    const own = (waits += 1)
    waitingSince ||= clock()
    const end = (error?: unknown) => {
      if (own !== waits) return
      const isLost = error instanceof ServerFailure && error.isLost
      progress.EXTEND_EXCUSE(clock() - waitingSince, isLost)
      waitingSince = 0
    }
    reply.then(() => end(), end)
    return reply
  }

  const lookUps = joinSignIns(({ loginName, password }: Person, whileCurrent, signal) =>
    whileCurrent(api.login({ loginName, password: encryptECB(password) }, signal)),
  )

  /** The contest accounts of a person. */
  async function findAccounts(person: Person) {
    const { body } = await excuseWait(lookUps.press(person))
    // They may be others by the next time.
    lookUps.forget()
    return body
  }

  /** How the last press was made. */
  let pressed: { deviceCode: string; leaving?: AbortSignal }
  const signIns = joinSignIns(async ({ loginName, password }: Person, whileCurrent, signal) => {
    const { deviceCode } = pressed
    const call = api.login2({ loginName, password: encryptECB(password, ''), deviceCode }, signal)
    const reply = await whileCurrent(enter(call))
    if (pressed.leaving?.aborted) {
      // The device's back key has led to the sign-in form: the next one stands there.
      void logout()
      throw new ServerFailure('', { told: true })
    }
    accepted = loginName
    const patience = delay(PATIENCE)
    for (const load of [getUserInfo, getOwnArea]) {
      await whileCurrent(Promise.race<unknown>([load(signal), patience]))
    }
    return reply
  })

  /** Asks once more for what has not come; the player goes on whatever the outcome. */
  async function completeSignIn() {
    const hasPlayer = session.userInfo.value.id !== undefined
    for (const outcome of await Promise.allSettled([getOwnArea(), hasPlayer || getUserInfo()])) {
      if (outcome.status === 'rejected') {
        console.error('The sign-in is not complete:', String(outcome.reason))
      }
    }
  }

  /**
   * Signs in to one contest account; resolves once what belongs to the player is here. The server may let
   * them in and then fail to send the rest. `leaving` tells whether somebody still waits for it.
   */
  async function login(
    { loginName, password, deviceCode }: Person & { deviceCode: string },
    leaving?: AbortSignal,
  ) {
    pressed = { deviceCode, leaving }
    const person = { loginName, password }
    if (token.value && !signIns.isUnderWay(person)) {
      // The organisers have signed somebody in meanwhile.
      if (accepted === undefined) return
      if (accepted === loginName) return excuseWait(completeSignIn())
      await logout()
    }
    return excuseWait(signIns.press(person))
  }

  /**
   * The player may not know any password: a server that is away or stumbles is asked again, until somebody
   * signs in or out.
   */
  async function enterByDevice(device: { deviceCode: string }): ReturnType<typeof api.login2> {
    try {
      return await enter(api.loginByDeviceCode(device))
    } catch (error) {
      const isDown = error instanceof ServerFailure && (error.isLost || isStumble(error))
      if (!isDown) throw error
      await whileHere(delay(PAUSE))
      return enterByDevice(device)
    }
  }

  /** The organisers sign a player in. Without the player's record they are in all the same. */
  async function loginByDeviceCode(device: { deviceCode: string }) {
    const reply = await enterByDevice(device)
    accountName.value = ''
    await whileHere(askForPlayer())
    return reply
  }

  const signOut = mutation(() => {
    leave()
    progress.competitionStatus.value.freeUntil = 0
  })

  /** Signs out here at once, whatever the server answers. Resolves when it has been told. */
  async function logout() {
    const told = token.value && api.logout()
    endVisit()
    signOut()
    try {
      await told
    } catch (error) {
      console.error('The server did not take the sign-out:', String(error))
    }
  }

  return {
    whileHere,
    askForPlayer,
    actions: {
      LOGOUT,
      getUserInfo,
      getUserAvater,
      getAreaConfig,
      findAccounts,
      login,
      loginByDeviceCode,
      logout,
    },
  }
}
