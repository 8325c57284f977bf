import { classroomApi } from '@/config/settings'
import { accountCalls, callsTo } from '../accountCalls'

const call = callsTo(classroomApi, '/classroom')

export const { login, logout, getUserInfo, updateUserInfo, setPwd } = accountCalls(call, 'POST')

/** Background music and pictures. */
export const getLists = () => call<{ lists?: unknown[] } | null>('GET', '/config/getLists')

/** The teaching orders of the bead formulas. */
export const getActionLists = () => call('GET', '/actionOrder/list')

export const getCourseLists = () => call('GET', '/courseStandard/list')

export const getCampusLists = () => call('GET', '/class_date/getCampusLists')

export const getClassDateLists = (query: object) => call('GET', '/class_date/getLists', query)

/** Who is expected on a class date. */
export const getStudentLists = (query: object) => call('GET', '/class_date/getStudentLists', query)

/** Signs a student in for a class date. */
export const signIn = (record: object) => call('POST', '/class_date/signIn', record)
