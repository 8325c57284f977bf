import { schoolApi } from '@/config/settings'
import { accountCalls, callsTo } from '../accountCalls'
import type * as Server from './types'

const call = callsTo(schoolApi, '/teacher')

export const { login, logout, getUserInfo, updateUserInfo, setPwd } =
  accountCalls<Server.TeacherUserInfo>(call)

/** The teacher's organisation. */
export const getPersonal = () => call<Server.InstitutionInfo | null>('GET', '/setting/getPersonal')
