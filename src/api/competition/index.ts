import { settings } from '@/config/settings'
import { host } from '@/utils/host'
import type { ServerCall } from '@/utils/httpClient'
import { guestRequest3, request3 } from '@/utils/request3'
import { patiently } from './patience'
import type * as Server from './types'
import { whole, withBody } from './whole'

export { isSlow } from './patience'

type Fields = Record<string, unknown>

/**
 * Quiet calls are made again in any case, or their callers tell why they failed: no message of theirs
 * may cover a question. They give up early, for a call that hangs would hold up all that follows. What
 * is large may take longer on a crowded network.
 */
const QUIET_TIMEOUT = 10_000
const LARGE_TIMEOUT = 30_000
/** Whoever signs in has nothing else to do. */
const SIGN_IN_TIMEOUT = 300_000

/** A call to the contest server that is chosen when the call is made. */
const call = <Body>(
  method: 'get' | 'post',
  path: string,
  fields: Pick<ServerCall, 'params' | 'data' | 'timeout' | 'isQuiet' | 'isSignIn' | 'signal'>,
  request = request3,
) =>
  request<Server.CompetitionReply<Body>>({
    baseURL: host().store.domain ?? settings.competitionDomain,
    url: settings.competitionApi + path,
    method,
    ...fields,
  })

/** The same with more time where the server has needed it. */
const patientCall = <Body>(
  method: 'get' | 'post',
  path: string,
  fields: Parameters<typeof call>[2] & { timeout: number },
) =>
  patiently(method, path, fields.timeout, (timeout) =>
    call<Body>(method, path, { ...fields, timeout }),
  )

const get = <Body>(path: string, params?: Fields) =>
  patientCall<Body>('get', path, { params, timeout: LARGE_TIMEOUT })
const post = <Body = unknown>(path: string, data?: unknown) =>
  patientCall<Body>('post', path, { data, timeout: LARGE_TIMEOUT })

const getQuietly = <Body>(path: string, params?: Fields, timeout = QUIET_TIMEOUT) =>
  patientCall<Body>('get', path, { params, timeout, isQuiet: true })
const postQuietly = <Body = unknown>(path: string, data?: unknown, timeout = QUIET_TIMEOUT) =>
  patientCall<Body>('post', path, { data, timeout, isQuiet: true })

const signIn = (path: string, data: Fields, timeout: number, signal?: AbortSignal) =>
  whole(patientCall<Server.SignInBody>('post', path, { data, timeout, signal, isSignIn: true }), {
    others: {},
  })

/** What belongs to the player: `signal`, which ends it, tells that a sign-in waits for it. */
const getOwn = <Body extends object>(path: string, signal?: AbortSignal) => {
  const timeout = signal ? SIGN_IN_TIMEOUT : QUIET_TIMEOUT
  return whole(patientCall<Partial<Body>>('get', path, { timeout, signal, isQuiet: true }), {})
}

/** An id as a step of a path. The browser would take dots for a way up, however they are written. */
function segment(id: Server.Id): string {
  const step = encodeURIComponent(String(id))
  if (/^\.{1,2}$/.test(step)) throw new Error(`No such id: ${step}`)
  return step
}

// Accounts and sign-in. Passwords come enciphered for transport.

export const login = (
  { loginName, password }: { loginName: string; password: string },
  signal?: AbortSignal,
) =>
  whole(
    call<Server.CompetitionAccount[]>('post', '/user/getAccountByLoginNameAndPassword/open', {
      data: { loginName, password },
      timeout: SIGN_IN_TIMEOUT,
      signal,
    }),
    [],
  )

/** The second step, with one contest account. */
export const login2 = (
  { loginName, password, deviceCode }: { loginName: string; password: string; deviceCode: string },
  signal?: AbortSignal,
) => {
  const others = { roleId: 6, deviceCode }
  return signIn('/auth/app/login', { loginName, password, others }, SIGN_IN_TIMEOUT, signal)
}

export const loginByDeviceCode = (device: { deviceCode: string }) =>
  signIn('/auth/localDevice/login', device, LARGE_TIMEOUT)

/** Nobody waits long for a server that does not answer: the device signs out by itself. */
export const logout = () => call('post', '/auth/logout', { timeout: 5000, isQuiet: true })

export const getUserInfo = (signal?: AbortSignal) =>
  getOwn<Server.UserInfo>('/user/getInfo', signal)

export const changeUserInfo = (form: Server.SettingsForm) => post('/tqaUser/updateSetting', form)

export const sendSms = (query: { committeeId: Server.Id; phone: string }) =>
  get('/sms/sendSms/open', query)

export const changeInitialPassword = (form: Server.InitialPasswordForm) =>
  post('/tqaUser/changeInitialPassword/open', form)

export const getCompetitionArea = (id: Server.Id, signal?: AbortSignal) =>
  getOwn<Server.AreaConfig>(`/competitionArea/${segment(id)}`, signal)

export const getVersion = (query: Fields) =>
  getQuietly<{ configValue?: string }>('/config/findByKey/competition_app_version/open', query)

export const getDicts = () => get('/adapter/dict/item/query', { orgCode: '-1' })

// Files

/** Where a file list stands on the server, below the prefix of the REST calls. */
const fileList = (id: Server.Id) => `/file/local/${segment(id)}/open`

export const getFile = ({ id, objectType }: Server.FileQuery, signal?: AbortSignal) =>
  whole(
    patientCall<Server.FileRecord[]>('get', fileList(id), {
      params: { orgCode: '-1', objectType },
      timeout: QUIET_TIMEOUT,
      isQuiet: true,
      signal,
    }),
    [],
  )

/** Several calls in one exchange. */
export const merge = <Body>(requests: Server.MergeRequest[]) =>
  whole(
    postQuietly<Record<string, Partial<Server.CompetitionReply<Body>>>>(
      '/common/merge/open',
      requests,
    ),
    {},
  )

/** The addresses of several file lists, by owner. Without a usable reply there are none. */
export async function getFiles(queries: Server.FileQuery[]): Promise<Record<string, string[]>> {
  try {
    const { body } = await merge<Server.FileRecord[]>(
      queries.map(({ id, objectType }) => ({
        url: fileList(id),
        key: id,
        params: { orgCode: '-1', objectType },
      })),
    )
    return Object.fromEntries(
      Object.entries(body).map(([id, files]) => [id, (files.body ?? []).map(({ uri }) => uri)]),
    )
  } catch (error) {
    console.error('The file lists cannot be fetched:', String(error))
    return {}
  }
}

// Contest

/** A record in which nothing stands says that there is no contest. Only without one the poll has failed. */
export async function recycleApi() {
  const { body, ...envelope } = await getQuietly<Server.RecycleInfo | null>(
    '/competitionPlayer/poll',
  )
  if (!body) throw new Error('The poll brings no record')
  return whole(Promise.resolve({ ...envelope, body }), { scheduleIds: [] })
}

export const getCompetitionInfo = (query?: Fields) =>
  whole(getQuietly<Server.CompetitionInfo>('/competitionPlayer/info', query), {
    type: 1,
    payload: {},
  })

export const getPlayerQuestions = (
  scheduleId: Server.Id,
  round: number | string,
  includeResults = false,
) =>
  withBody(
    getQuietly<Server.PlayerQuestions>(
      '/competitionPlayer/questions',
      { scheduleId, round, includeResults },
      LARGE_TIMEOUT,
    ),
    { questions: [], duration: 0, pattern: 2 },
  )

export const competitionSign = (schedule: { scheduleId: Server.Id }) =>
  postQuietly('/competitionPlayer/signIn', schedule)

export const soundTested = () => postQuietly('/competitionPlayer/soundTested')

export const getAudiosInfo = (scheduleIds: Server.Id[]) =>
  whole(
    getQuietly<Server.TtsCacheInfo>(
      '/competitionPlayer/tts/cacheForCurrentDate',
      scheduleIds.length > 0 ? { scheduleIds: scheduleIds.join(',') } : undefined,
      LARGE_TIMEOUT,
    ),
    { events: [] },
  )

export const soundDownloaded = () => postQuietly('/competitionPlayer/soundDownloaded')

export const getCosCredentials = () =>
  getQuietly<Server.CosCredentials>('/competitionPlayer/tts/credentials')

export const startAnswering = (schedule: { scheduleId: Server.Id }) =>
  postQuietly('/competitionPlayer/startAnswering', schedule)

export const submitAnswer = (answer: Server.AnswerSubmit) =>
  postQuietly('/competitionPlayer/answer', answer)

export const finishAnswering = (schedule: { scheduleId: Server.Id }) =>
  postQuietly('/competitionPlayer/finishAnswering', schedule)

export const competitionPlayerResult = (paper: { scheduleId: Server.Id; round: number | string }) =>
  get<{ score?: number } | undefined>('/competitionPlayer/result', paper)

export const eventResult = (
  query: { scheduleId: Server.Id } | { competitionType: Server.Id; eventId: Server.Id },
) => whole(get<Server.EventResult>('/competitionPlayer/eventResult', query), {})

/** For whoever holds a link to an event's preview, with the link's own token. */
export const getEventQuestions = (
  query: {
    pageNum: number
    pageSize: number
    eventId?: Server.Id
    competitionType?: Server.Id
  },
  token: string,
) =>
  withBody(
    call<{ data?: Server.Question[] }>('get', '/question', { params: query }, guestRequest3(token)),
    {},
  )

// Training

export const eventsForToday = () =>
  whole(getQuietly<Server.EventOfToday[]>('/competitionPlayer/eventsForToday'), [])

export const getTrainQuestions = (eventId: Server.Id, signal: AbortSignal) =>
  patientCall<Server.Question[]>('post', `/competitionPlayer/training/start/${segment(eventId)}`, {
    timeout: LARGE_TIMEOUT,
    isQuiet: true,
    signal,
  })

export const getTrainAudios = () =>
  whole(getQuietly<{ ttsList: Server.TtsItem[] }>('/competitionPlayer/tts/training'), {
    ttsList: [],
  })

export const saveTrainAnswers = (answers: Server.AnswerSubmit[]) =>
  whole(
    postQuietly<Server.TrainResult>('/competitionPlayer/training/save', answers, LARGE_TIMEOUT),
    {},
  )

export const getTrainResults = (eventId: Server.Id) =>
  whole(
    getQuietly<Server.TrainResult>(
      `/competitionPlayer/training/result/${segment(eventId)}`,
      undefined,
      LARGE_TIMEOUT,
    ),
    {},
  )
