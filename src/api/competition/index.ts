import { settings } from '@/config/settings'
import { host } from '@/utils/host'
import { guestRequest3, request3 } from '@/utils/request3'
import type * as Server from './types'

type Fields = Record<string, unknown>

/**
 * What is asked or posted again in any case gives up early: a call that hangs would hold up all that
 * follow. A whole paper may take longer on a crowded network.
 */
const AGAIN_TIMEOUT = 10_000
const PAPER_TIMEOUT = 30_000

/** A call to the contest server that is chosen when the call is made. */
const call = <Body>(
  method: 'get' | 'post',
  path: string,
  fields: { params?: Fields; data?: unknown; timeout?: number },
  request = request3,
) =>
  request<Server.CompetitionReply<Body>>({
    baseURL: host().store.domain ?? settings.competitionDomain,
    url: settings.competitionApi + path,
    method,
    ...fields,
  })

const get = <Body>(path: string, params?: Fields) => call<Body>('get', path, { params })
const post = <Body = unknown>(path: string, data?: unknown) => call<Body>('post', path, { data })

const getAgain = <Body>(path: string, params?: Fields, timeout = AGAIN_TIMEOUT) =>
  call<Body>('get', path, { params, timeout })
const postAgain = (path: string, data: unknown) =>
  call('post', path, { data, timeout: AGAIN_TIMEOUT })

/** An id as a step of a path. The browser would take dots for a way up, however they are written. */
function segment(id: Server.Id): string {
  const step = encodeURIComponent(String(id))
  if (/^\.{1,2}$/.test(step)) throw new Error(`No such id: ${step}`)
  return step
}

// Accounts and sign-in. Passwords come enciphered for transport.

export const login = ({ loginName, password }: { loginName: string; password: string }) =>
  post<Server.CompetitionAccount[] | undefined>('/user/getAccountByLoginNameAndPassword/open', {
    loginName,
    password,
  })

/** The second step, with one contest account. The token arrives in the reply's header. */
export const login2 = (account: { loginName: string; password: string; deviceCode: string }) =>
  post<Server.SignInBody>('/auth/app/login', {
    loginName: account.loginName,
    password: account.password,
    others: { roleId: 6, deviceCode: account.deviceCode },
  })

export const loginByDeviceCode = (device: { deviceCode: string }) =>
  post<Server.SignInBody>('/auth/localDevice/login', device)

/** Nobody waits long for a server that does not answer: the device signs out by itself. */
export const logout = () => call('post', '/auth/logout', { timeout: 5000 })

export const getUserInfo = () => get<Server.UserInfo>('/user/getInfo')

export const changeUserInfo = (form: Server.SettingsForm) => post('/tqaUser/updateSetting', form)

export const sendSms = (query: { committeeId: Server.Id; phone: string }) =>
  get('/sms/sendSms/open', query)

export const changeInitialPassword = (form: Server.InitialPasswordForm) =>
  post('/tqaUser/changeInitialPassword/open', form)

export const getCompetitionArea = (id: Server.Id) =>
  get<Server.AreaConfig>(`/competitionArea/${segment(id)}`)

export const getVersion = (query: Fields) =>
  get<{ configValue?: string }>('/config/findByKey/competition_app_version/open', query)

export const getDicts = () => get('/adapter/dict/item/query', { orgCode: '-1' })

// Files

/** Where a file list stands on the server, below the prefix of the REST calls. */
const fileList = (id: Server.Id) => `/file/local/${segment(id)}/open`

export const getFile = ({ id, objectType }: Server.FileQuery) =>
  get<Server.FileRecord[] | undefined>(fileList(id), { orgCode: '-1', objectType })

/** Several calls in one exchange. */
export const merge = <Body>(requests: Server.MergeRequest[]) =>
  post<Record<string, Server.CompetitionReply<Body>> | undefined>('/common/merge/open', requests)

/** The addresses of several file lists, by owner. Without a usable reply there are none. */
export async function getFiles(queries: Server.FileQuery[]): Promise<Record<string, string[]>> {
  try {
    const { body } = await merge<Server.FileRecord[] | undefined>(
      queries.map(({ id, objectType }) => ({
        url: fileList(id),
        key: id,
        params: { orgCode: '-1', objectType },
      })),
    )
    return Object.fromEntries(
      Object.entries(body ?? {}).map(([id, files]) => [
        id,
        (files.body ?? []).map(({ uri }) => uri),
      ]),
    )
  } catch (error) {
    console.error('The file lists cannot be fetched:', String(error))
    return {}
  }
}

// Contest

export const recycleApi = () => getAgain<Server.RecycleInfo>('/competitionPlayer/poll')

export const getCompetitionInfo = (query?: Fields) =>
  getAgain<Server.CompetitionInfo>('/competitionPlayer/info', query)

export const getPlayerQuestions = (
  scheduleId: Server.Id,
  round: number | string,
  includeResults = false,
) =>
  getAgain<Server.PlayerQuestions>(
    '/competitionPlayer/questions',
    { scheduleId, round, includeResults },
    PAPER_TIMEOUT,
  )

export const competitionSign = (schedule: { scheduleId: Server.Id }) =>
  post('/competitionPlayer/signIn', schedule)

export const soundTested = () => post('/competitionPlayer/soundTested')

export const getAudiosInfo = (scheduleIds: Server.Id[]) =>
  get<Server.TtsCacheInfo>(
    '/competitionPlayer/tts/cacheForCurrentDate',
    scheduleIds.length > 0 ? { scheduleIds: scheduleIds.join(',') } : undefined,
  )

export const soundDownloaded = () => post('/competitionPlayer/soundDownloaded')

export const getCosCredentials = () =>
  get<Server.CosCredentials>('/competitionPlayer/tts/credentials')

export const startAnswering = (schedule: { scheduleId: Server.Id }) =>
  postAgain('/competitionPlayer/startAnswering', schedule)

export const submitAnswer = (answer: Server.AnswerSubmit) =>
  postAgain('/competitionPlayer/answer', answer)

export const finishAnswering = (schedule: { scheduleId: Server.Id }) =>
  postAgain('/competitionPlayer/finishAnswering', schedule)

export const competitionPlayerResult = (paper: { scheduleId: Server.Id; round: number | string }) =>
  get<{ score?: number } | undefined>('/competitionPlayer/result', paper)

export const eventResult = (
  query: { scheduleId: Server.Id } | { competitionType: Server.Id; eventId: Server.Id },
) => get<Server.EventResult>('/competitionPlayer/eventResult', query)

/** For whoever holds a link to an event's preview, with the link's own token. */
export const getEventQuestions = (
  query: {
    pageNum: number
    pageSize: number
    eventId?: Server.Id
    competitionType?: Server.Id
  },
  token: string,
) => call<{ data?: Server.Question[] }>('get', '/question', { params: query }, guestRequest3(token))

// Training

export const eventsForToday = () => get<Server.EventOfToday[]>('/competitionPlayer/eventsForToday')

export const getTrainQuestions = (eventId: Server.Id) =>
  post<Server.Question[]>(`/competitionPlayer/training/start/${segment(eventId)}`)

export const getTrainAudios = () =>
  get<{ ttsList: Server.TtsItem[] }>('/competitionPlayer/tts/training')

export const saveTrainAnswers = (answers: Server.AnswerSubmit[]) =>
  post<Server.TrainResult>('/competitionPlayer/training/save', answers)

export const getTrainResults = (eventId: Server.Id) =>
  get<Server.TrainResult>(`/competitionPlayer/training/result/${segment(eventId)}`)
