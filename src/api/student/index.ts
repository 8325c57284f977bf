import { schoolApi } from '@/config/settings'
import { accountCalls, callsTo } from '../accountCalls'
import type * as Server from './types'

const call = callsTo(schoolApi, '/student')

export const { login, logout, getUserInfo, updateUserInfo, setPwd } =
  accountCalls<Server.StudentUserInfo>(call)

/** The student's institution. */
export const getPersonal = () => call<Server.InstitutionInfo | null>('GET', '/setting/getPersonal')
