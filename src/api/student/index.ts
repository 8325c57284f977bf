import { schoolApi } from '@/config/settings'
import { accountCalls, callsTo, type CallOptions } from '../accountCalls'
import { withWholeParts } from '../homeworkParts'
import type { ActionOrderItem, Id, Page, UpgradeInfo } from '../schoolTypes'
import type * as Server from './types'

const call = callsTo(schoolApi, '/student')

export const { login, logout, getUserInfo, updateUserInfo, setPwd } =
  accountCalls<Server.StudentUserInfo>(call)

/** Takes a picture, and gives the path under which the server keeps it. */
export function uploadFile({ file }: { file: File }) {
  const form = new FormData()
  form.append('file', file)
  return call<{ file_url: string }>('POST', '/file/put', form)
}

/** The student's institution. */
export const getPersonal = (options?: CallOptions) =>
  call<Server.InstitutionInfo | null>('GET', '/setting/getPersonal', undefined, options)

export const getVersion = () => call<UpgradeInfo | null>('GET', '/upgrade/getVersion')

export const getActionLists = () => call<{ list: ActionOrderItem[] }>('GET', '/actionOrder/list')

/** The cards of the practice menu that the institution shows. */
export const getApplicationModular = (options?: CallOptions) =>
  call<{ list: Server.ModularItem[] }>('GET', '/modular/list', undefined, options)

// Homework.

/** `expired`: 0 current homework, 1 past homework. */
export const getStudentHomeworks = (
  query: { expired: 0 | 1; page: number; limit: number },
  options?: CallOptions,
) => call<{ list: Page<Server.StudentHomeworkItem> }>('GET', '/homework/list', query, options)

export const getStudentHomework = (query: { id: Id }) =>
  withWholeParts(call<Server.StudentHomeworkDetail>('GET', '/homework/detail', query))

/** `done` is true, 1 or "1" when this was the last part. */
export const postStudentHomework = (record: Server.HomeworkSaveRecord, options?: CallOptions) =>
  call<{ done?: unknown } | null>('POST', '/homework/save', record, options)

// Awards.

export const awardList = (options?: CallOptions) =>
  call<Server.StudentAwardSummary>('GET', '/user/awardList', undefined, options)

export const getUserData = (options?: CallOptions) =>
  call<Server.StudentUserData>('GET', '/user/getUserData', undefined, options)

// The level challenge.

export const studentThrough = (options?: CallOptions) =>
  call<{ list: Page<Server.ThroughStage> }>('GET', '/through/list', undefined, options)

export const sumbitStudentThrough = (record: Server.ThroughSaveRecord, options?: CallOptions) =>
  call('POST', '/studentThrough/save', record, options)

export const getStarRange = (options?: CallOptions) =>
  call<{ through_star: Server.StarRange[] }>('GET', '/setting/getThrough', undefined, options)
