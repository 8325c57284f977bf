import { schoolApi } from '@/config/settings'
import { request, type ApiReply } from '@/utils/request'
import { accountCalls } from '../accountCalls'
import type { StudentUserInfo } from './types'

const PREFIX = '/student'

export const account = accountCalls<StudentUserInfo>(schoolApi(), PREFIX)

/** The student's institution. */
export const getPersonal = () =>
  request<ApiReply<{ name?: string } | null>>({
    url: `${schoolApi()}${PREFIX}/setting/getPersonal`,
  })
