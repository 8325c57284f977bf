import axios, { AxiosError, type AxiosRequestConfig, type AxiosResponse } from 'axios'
import { ask } from './dialogs'
import { host } from './host'
import { countLeavings } from './leavings'
import { quoteLongIntegers } from './longIntegers'
import { reloadPage } from './page'
import { ServerFailure, SIGNED_OUT_CODES } from './serverFailure'
import { toast } from './toast'

const TOAST_TIME = 5000
/** What a server, or a machine before it, answers when too much comes at once. */
const OVERRUN = [408, 429]
const NO_CONNECTION = '网络连接失败，请稍后再试'

/** In what the clients of the two kinds of servers differ. */
export interface ClientRules {
  timeout: number
  /** The envelope's `code` on success. */
  successCode: number | string
  /** What is said of an HTTP error status other than 400 and 403; empty: nothing. */
  describeStatus(status: number, serverText?: string): string
  /** A lost connection is shown at once; else it is the caller's to tell. */
  showsLostConnection: boolean
}

/**
 * For a quiet call nothing is shown: its caller tells of a failure, or makes up for it. So it is with
 * refusals that give no reason.
 */
export type ServerCall = AxiosRequestConfig & {
  isQuiet?: boolean
  /** The token in the reply's header goes to the caller, as the envelope's `token`. */
  isSignIn?: boolean
  /** Signs this call alone, in place of the user's token. The sign-in is left as it is. */
  ownToken?: string
  /** How many waits had been given up when it was made. */
  leavings?: number
}

interface Envelope {
  code?: unknown
  msg?: unknown
  message?: unknown
}

const withoutBearer = (token: string) => token.replace('Bearer ', '')

const textOf = (value: unknown) => (typeof value === 'string' && value ? value : undefined)

/**
 * A call does not know who waits for it. Once somebody has left, the callers tell of what fails: those that
 * go on.
 */
const isUnheard = ({ isQuiet = false, leavings }: ServerCall = {}) =>
  isQuiet || leavings !== countLeavings()

/** Before the reply is parsed; a file or an empty reply comes as it is. */
const readReply = [
  (data: unknown) => (typeof data === 'string' ? quoteLongIntegers(data) : data),
  ...[axios.defaults.transformResponse ?? []].flat(),
]

const show = (text: string) => toast('error', text, { duration: TOAST_TIME })

let asking = false
/** The sign-in whose user has chosen to stay on the page. */
let declined = ''

async function askToSignInAgain(signIn: string, isQuiet = false) {
  if (asking || (isQuiet && signIn === declined)) return
  asking = true
  const isWanted = await ask('你已被登出，可以取消继续留在该页面，或者重新登录', {
    title: '确定登出',
    confirmButtonText: '重新登录',
    type: 'warning',
  })
  asking = false
  if (!isWanted) {
    declined = signIn
    return
  }
  // With the refused token the app would end here again.
  host().store.LOGOUT()
  reloadPage()
}

const isGet = ({ method = 'get' }: ServerCall) => method.toLowerCase() === 'get'

/** The addresses of GETs that have no reply yet. */
const awaited = new Set<string>()

/**
 * Browsers hold a GET back while another one to the same address has no reply: beside that one it has a
 * number, and so an address of its own. Only then, for a browser that finds a new address on another
 * server asks first whether it may call it.
 */
function atFreeAddress(call: ServerCall, number = 0): ServerCall {
  const params: unknown = number ? { ...(call.params as object), _: number } : call.params
  const own = { ...call, params }
  return awaited.has(axios.getUri(own)) ? atFreeAddress(call, number + 1) : own
}

async function sendGet<Reply>(call: ServerCall, send: (call: ServerCall) => Promise<Reply>) {
  const own = atFreeAddress(call)
  const address = axios.getUri(own)
  awaited.add(address)
  return send(own).finally(() => awaited.delete(address))
}

/** A server call: resolves with the reply's envelope, rejects with a `ServerFailure`. */
export function createHttpClient(rules: ClientRules) {
  const service = axios.create({
    timeout: rules.timeout,
    withCredentials: true,
    transformResponse: readReply,
  })

  /** What calls are signed with now; empty while nobody is signed in. */
  const authorization = (token = host().store.token) => token && `Bearer ${withoutBearer(token)}`

  /** Such a call tells of the end of the user's sign-in. */
  const isOfUser = (call: ServerCall | undefined) => call?.ownToken === undefined && !call?.isSignIn

  /** Whether nobody has signed in or out since the call: a late reply says nothing of the next. */
  const isCurrent = (call: AxiosRequestConfig | undefined) =>
    String(call?.headers?.Authorization ?? '') === authorization()

  function openEnvelope(response: AxiosResponse<Envelope | undefined>) {
    const envelope = response.data
    const { isQuiet, isSignIn }: ServerCall = response.config
    if (envelope?.code !== rules.successCode) {
      const text = textOf(envelope?.msg) ?? textOf(envelope?.message)
      const isLost = envelope?.code === undefined
      const isShown = text !== undefined && envelope?.code === 1 && !isUnheard(response.config)
      // Who has signed out meanwhile knows.
      const isSignedOut =
        isOfUser(response.config) &&
        isCurrent(response.config) &&
        SIGNED_OUT_CODES.includes(envelope?.code)
      if (isShown) show(text)
      if (isSignedOut) void askToSignInAgain(authorization(), isQuiet)
      const told = isShown || isSignedOut
      throw new ServerFailure(text ?? (isLost ? NO_CONNECTION : ''), {
        code: envelope?.code,
        told,
        isLost,
      })
    }
    const { store } = host()
    const token = withoutBearer(textOf(response.headers.authorization) ?? '')
    if (isSignIn) return { ...response, data: { ...envelope, token } }
    const isWanted = isOfUser(response.config) && !store.token && isCurrent(response.config)
    if (token && isWanted) store.SET_TOKEN(token)
    return response
  }

  function describe({ status, data }: AxiosResponse<Envelope | undefined>) {
    const text = textOf(data?.msg)
    if (status === 400) return text ?? '400：请求的内容有误'
    if (status === 403) return '403：权限不足，无法使用该功能'
    return rules.describeStatus(status, text)
  }

  function fail(error: AxiosError<Envelope | undefined>): never {
    // Whoever ends a call waits for nothing.
    if (axios.isCancel(error)) throw new ServerFailure('', { told: true, isLost: true })
    const { response } = error
    const status = response?.status ?? 0
    const isLost = !response || status >= 500 || OVERRUN.includes(status)
    const isUnexplained = !isLost && ![401, 403].includes(status) && !textOf(response.data?.msg)
    const text = response ? describe(response) : NO_CONNECTION
    const isSignedOut = status === 401 && isOfUser(error.config)
    // Who has signed out meanwhile knows, though a screen that closes may still make calls.
    const isPast = isSignedOut && !(authorization() && isCurrent(error.config))
    const isLeft =
      isUnheard(error.config) || isUnexplained || isPast || !(response || rules.showsLostConnection)
    const isShown = text !== '' && !isLeft
    if (isShown) {
      console.error(text)
      show(text)
    }
    if (isSignedOut && !isPast) {
      host().store.LOGOUT()
      host().showLogin()
    }
    throw new ServerFailure(text, {
      response: response && { status, data: response.data },
      isLost,
      isLate: error.code === AxiosError.ECONNABORTED || status === 504,
      isUnexplained,
      told: isShown || isSignedOut,
    })
  }

  service.interceptors.response.use(openEnvelope, fail)

  return async <Reply>(request: ServerCall): Promise<Reply> => {
    // Read at once: a call belongs to the sign-in that made it, which may end with it.
    const token = authorization(request.ownToken)
    const headers = { ...request.headers, ...(token && { Authorization: token }) }
    const call: ServerCall = { ...request, headers, leavings: countLeavings() }
    const send = async (own: ServerCall) => (await service.request<Reply>(own)).data
    return isGet(call) ? sendGet(call, send) : send(call)
  }
}
