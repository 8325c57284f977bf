/*
 * Holds the calls of the students' app, each a thin function that fixes method, path and reply
 * type over one shared `call`. Replies with lists go through `lists` or `pages`, which put an
 * empty list or page where the server wrote null; the others come as `call` gives them. A
 * homework's detail passes through `withWholeParts` as well, so that its parts and answers can be
 * read without checks for null.
 */
import { schoolApi } from '@/config/settings'
import { accountCalls, callsTo, type CallOptions } from '../accountCalls'
import { withWholeParts } from '../homeworkParts'
import { listCalls } from '../lists'
import type { ActionOrderItem, Id, UpgradeInfo } from '../schoolTypes'
import type * as Server from './types'

const call = callsTo(schoolApi, '/student')
/**
 * Both are built on the `call` above, so lists go to the same server and prefix as the rest.
 */
const { lists, pages } = listCalls(call)

export const { login, logout, getUserInfo, updateUserInfo, setPwd } =
  accountCalls<Server.StudentUserInfo>(call)

/** Takes a picture, and gives the path under which the server keeps it. */
export function uploadFile({ file }: { file: File }) {
  // The form is handed to `call` as it is, with the picture in the field `file`.
  const form = new FormData()
  form.append('file', file)
  return call<{ file_url: string }>('POST', '/file/put', form)
}

/** The student's institution. */
export const getPersonal = (options?: CallOptions) =>
  call<Server.InstitutionInfo | null>('GET', '/setting/getPersonal', undefined, options)

/**
 * No empty value is put in here: when the data is null, the caller gets null and has to check for
 * it.
 */
export const getVersion = () => call<UpgradeInfo | null>('GET', '/upgrade/getVersion')

export const getActionLists = () =>
  lists<{ list: ActionOrderItem[] }>('/actionOrder/list', { list: [] })

/** The cards of the practice menu that the institution shows. */
export const getApplicationModular = (options?: CallOptions) =>
  lists<{ list: Server.ModularItem[] }>('/modular/list', { list: [] }, undefined, options)

// Homework.

/** `expired`: 0 current homework, 1 past homework. */
export const getStudentHomeworks = (
  query: { expired: 0 | 1; page: number; limit: number },
  options?: CallOptions,
) => pages<Server.StudentHomeworkItem>('/homework/list', query, options)

/**
 * The order matters: `lists` first turns a null `subHomework` into an empty list, then
 * `withWholeParts` goes through the parts. `studentSubHomework` needs no entry here, since
 * `withWholeParts` fills that one itself.
 */
export const getStudentHomework = (query: { id: Id }, options?: CallOptions) =>
  withWholeParts(
    lists<Server.StudentHomeworkDetail>('/homework/detail', { subHomework: [] }, query, options),
  )

/** `done` is true, 1 or "1" when this was the last part. */
export const postStudentHomework = (record: Server.HomeworkSaveRecord, options?: CallOptions) =>
  call<{ done?: unknown } | null>('POST', '/homework/save', record, options)

// Awards.

export const awardList = (options?: CallOptions) =>
  lists<Server.StudentAwardSummary>('/user/awardList', { awardList: [] }, undefined, options)

/**
 * Just `rewardList` is filled. A null in `totalCount` or `day` would reach the caller as null.
 */
export const getUserData = (options?: CallOptions) =>
  lists<Server.StudentUserData>('/user/getUserData', { rewardList: [] }, undefined, options)

// The level challenge.

export const studentThrough = (options?: CallOptions) =>
  pages<Server.ThroughStage>('/through/list', undefined, options)

/**
 * Here the counts travel as numbers, unlike those of `postStudentHomework`, which are texts. The
 * answers are a list too, with one `AnswerLists` for each exercise.
 */
export const sumbitStudentThrough = (record: Server.ThroughSaveRecord, options?: CallOptions) =>
  call('POST', '/studentThrough/save', record, options)

export const getStarRange = (options?: CallOptions) =>
  lists<{ through_star: Server.StarRange[] }>(
    '/setting/getThrough',
    { through_star: [] },
    undefined,
    options,
  )
