import { classroomApi, questionApi } from '@/config/settings'
import { accountCalls, callsTo } from '../accountCalls'

export const { login, logout, getUserInfo, updateUserInfo, setPwd } = accountCalls(
  callsTo(classroomApi, '/topic'),
  'POST',
)

/** Hands in a question that was set. */
export const submitQa = (question: object) => callsTo(questionApi, '')('PUT', '/qa', question)
